namespace Shopvane;

/// <summary>The player ends a wait at once: the window that offers it opens, and its button is the only thing that can be touched.</summary>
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
        // Who was quicker, or waited long enough, has nothing left to end.
        if (waiting.GetSecondsLeft() <= 0)
        {
            _isComplete = true;
            return;
        }
        // First: such windows close when the player is taken out of the game.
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
