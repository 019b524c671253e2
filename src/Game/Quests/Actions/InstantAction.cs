namespace Shopvane;

/// <summary>A scripted action that is done as soon as it has begun.</summary>
public abstract class InstantAction(WQProtoAction data) : WQProtoActionController(data)
{
    public sealed override void Start()
    {
        _hasStarted = _isComplete = true;
        Perform();
    }

    protected abstract void Perform();

    /// <summary>What it needs is not there yet: the runner asks again, unless the steps after it don't wait for this one.</summary>
    protected void TryLater() => _hasStarted = _isComplete = !Blocking;
}
