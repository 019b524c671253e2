namespace Shopvane;

/// <summary>What the lesson speaks of ripens in so many seconds when it is sown next.</summary>
public class OverrideMillWaitTimeAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        MillStage.ObjectWaitStarted -= OnWaitStarted;
        MillStage.ObjectWaitStarted += OnWaitStarted;
    }

    private void OnWaitStarted(MillStage stage, string itemId)
    {
        // The hand with the seeds may have passed over other fields first.
        if (!LessonTarget.IsNamed(stage.Owner, Data.param1))
            return;
        MillStage.ObjectWaitStarted -= OnWaitStarted;
        stage.WaitTimeOverride = GetInt(Data.param2);
    }
}
