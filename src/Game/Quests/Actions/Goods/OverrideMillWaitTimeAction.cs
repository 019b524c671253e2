namespace Shopvane;

/// <summary>Has the thing that a lesson is about ripen in param2 seconds, the next time it is sown.</summary>
public class OverrideMillWaitTimeAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        MillStage.ObjectWaitStarted -= OnWaitStarted;
        MillStage.ObjectWaitStarted += OnWaitStarted;
        ObjectWaitStage.ObjectWaitStarted -= OnStageStarted;
        ObjectWaitStage.ObjectWaitStarted += OnStageStarted;
        MillStage.WaitAsked -= OnWaitAsked;
        MillStage.WaitAsked += OnWaitAsked;
    }

    private void OnWaitStarted(MillStage stage, string itemId)
    {
        // The player may have drawn the seeds over other fields first.
        if (!LessonTarget.IsNamed(stage.Owner, Data.param1))
            return;
        StopListening();
        stage.WaitTimeOverride = GetInt(Data.param2);
    }

    private void OnWaitAsked(MillStage stage, ref int seconds)
    {
        if (LessonTarget.IsNamed(stage.Owner, Data.param1))
            seconds = GetInt(Data.param2);
    }

    private void OnStageStarted(ObjectWaitStage stage, string itemId)
    {
        if (stage.Owner.Parent is not { } producer || !LessonTarget.IsNamed(producer, Data.param1))
            return;
        StopListening();
        stage.WaitTimeOverride = GetInt(Data.param2);
    }

    private void StopListening()
    {
        MillStage.ObjectWaitStarted -= OnWaitStarted;
        ObjectWaitStage.ObjectWaitStarted -= OnStageStarted;
        MillStage.WaitAsked -= OnWaitAsked;
    }
}
