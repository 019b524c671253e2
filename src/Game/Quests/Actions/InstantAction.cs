namespace Shopvane;

/// <summary>A scripted action that is done as soon as it has begun. If the data names a condition that doesn't hold, it is left out.</summary>
public abstract class InstantAction(WQProtoAction data) : WQProtoActionController(data)
{
    public sealed override void Start()
    {
        _hasStarted = _isComplete = true;
        if (ConditionHolds)
            Perform();
    }

    protected abstract void Perform();

    /// <summary>Call this when the target doesn't exist yet. A blocking action is then started again later, any other is given up.</summary>
    protected void TryLater() => _hasStarted = _isComplete = !Blocking;
}
