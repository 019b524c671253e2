namespace Shopvane;

/// <summary>
/// Close button of the first farm tutorial. A dialog that the tutorial has opened flies away instead, as the tutorial closes it itself. If a
/// purchase comes next, the button leads on to the store.
/// </summary>
public class WQButtonCloseDialogExtent : WQButtonCloseDialog
{
    private const float LeastDrag = 5f;
    private const string FirstQuest = "QST_FTUE_Rangeland_04", PurchaseQuest = "FTUE_PHASE2_01";

    private static readonly Vector3 FlightOffset = new(510f, 150f, 0f);

    private bool onDrag;

    [Callable]
    public override void OnClick()
    {
        if (Enabled && trigger == WQButtonTrigger.OnClick)
            ClosePerformAction();
    }

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        if (Enabled && trigger == WQButtonTrigger.OnDrag && delta.Length() > LeastDrag)
            onDrag = true;
    }

    [Callable]
    public override void OnPress(bool pressed)
    {
        if (pressed || !onDrag)
            return;
        onDrag = false;
        ClosePerformAction();
    }

    public void ClosePerformAction()
    {
        WQEngineNotifications.RaiseButtonAction(this);
        RaiseCloseButtonPressed();
        if (Target is not { } dialog)
            return;
        if (dialog.Get<WQToaster>() != null)
        {
            WQToaster.DismissAllToasters();
        }
        else if (ActiveQuest(FirstQuest) is { } first)
        {
            if (first.onStartActionSequence?.Actions.Exists(static a => a.Data.actionType == "OpenDialogActionExtent" && a.IsComplete()) == true)
                FlyAway(dialog);
        }
        else
        {
            WQUIManager.CloseDialog(dialog);
            if (ActiveQuest(PurchaseQuest)?.onStartActionSequence?.cur_Action?.Data.actionType == "MarketForceBuy"
                && dialog.Find("btn-continue")?.Get<WQButtonOpenDialog>() is { } next)
                WQUIManager.Instance?.QueueOrOpenDialog(next.dialogTemplate, next.isQueued);
        }
    }

    /// <summary>Shows an animation's first frame and leaves it there.</summary>
    public static void StopAnim(Animation animation)
    {
        animation.Rewind();
        animation.Sample();
        animation.Stop();
        animation.Enabled = false;
    }

    private static ProtoQuest? ActiveQuest(string id) =>
        WQQuestManager.Instance?.GetQuest(id) is { runtimeState: ProtoQuestState.Active } quest ? quest : null;

    private static void FlyAway(SceneObject dialog)
    {
        foreach (var name in new[] { "ShowArrow", "btn-continue" })
            if (dialog.Find(name) is { } part)
                Destroy(part);
        // The drawing stays in view as a reminder, without its frame.
        if (dialog.Find("Window") is { } frame)
            frame.Active = false;
        new Sequence(dialog, realTime: true)
            .Insert(0f, Tween.Position(dialog, dialog.LocalPosition + FlightOffset, 1f).With(Ease.InExpo))
            .Insert(0.1f, Tween.Scale(dialog, new Vector3(0.5f), 1f).With(Ease.InOutElastic));
    }
}
