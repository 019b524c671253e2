namespace Shopvane;

/// <summary>Until nothing stands before the place, and nothing waits for its turn.</summary>
public class WaitForAllDialogsClosedAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = true;
        Update();
    }

    public override void Update() =>
        _isComplete = WQUIManager.Instance?.AnyOpenDialogs() != true && DialogManager.Instance.Alive()?.AnyQueuedDialogs() != true;
}
