namespace Shopvane;

/// <summary>Has the player finish a wait at once: opens the window that offers it, where only its button can be touched.</summary>
public class ForceFastFinishAction(WQProtoAction data) : WQProtoActionController(data)
{
    private string Button => string.IsNullOrEmpty(Data.param2) ? "Finish" : Data.param2;

    public override void Start()
    {
        var thing = GameActionUtils.FindObjectByName(Data.param1 ?? "");
        var waiting = thing.Alive()?.GetInChildren<FastFinish>();
        _hasStarted = waiting != null;
        if (waiting == null)
            return;
        // The player was quicker, or has waited long enough, and there is nothing left to finish.
        if (waiting.GetSecondsLeft() <= 0)
        {
            _isComplete = true;
            return;
        }
        // This must come before the window opens: the change of state would close it.
        ForcedQuestFlowState.activateState();
        EntityTouchController.Instance.Alive()?.HandleGestureOnObject(new WQTapEvent(null), thing);
        if (PickWindowManager.Instance.Alive()?.currentWindow() is not { } window)
        {
            _hasStarted = false;
            return;
        }
        ForcedQuestFlowState.forcePhase("tap", Button, 0);
        ForcedQuestFlowState.callback = ForceComplete;
        window.DismissAction += ForcedQuestFlowState.ActionSatisfied;
        if (LessonTarget.Find(Button) is { } button)
            BouncyArrow.AttachArrow(button, ArrowDirection.Left, 0.1f, 0f);
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        BouncyArrow.RemoveArrow();
    }
}
