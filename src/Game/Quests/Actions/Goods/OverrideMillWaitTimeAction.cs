namespace Shopvane;

/// <summary>The next thing that is sown ripens in so many seconds, if it is the one that the lesson speaks of.</summary>
public class OverrideMillWaitTimeAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        MillStage.ObjectWaitStarted -= OnWaitStarted;
        MillStage.ObjectWaitStarted += OnWaitStarted;
    }

    private void OnWaitStarted(MillStage stage, string itemId)
    {
        MillStage.ObjectWaitStarted -= OnWaitStarted;
        if (LessonOverlay.IsNamed(stage.Owner, Data.param1))
            stage.WaitTimeOverride = GetInt(Data.param2);
    }
}
