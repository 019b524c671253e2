namespace Shopvane;

/// <summary>For the scrim behind a dialog: a tap there closes the dialog, which counts as a cancel.</summary>
public class WQDismissDialogOnTap : Component
{
    /// <summary>Seconds in which taps are ignored, because they were meant for what was there before.</summary>
    private const double DeafSeconds = 0.5;

    private double madeAt;

    public SceneObject? Dialog;
    public WQDialog? WQDialog;

    /// <summary>Whether the tap that ends a drag is ignored.</summary>
    public bool isStrict;

    /// <summary>Called once, at the next tap.</summary>
    public Action? OnClickCallback;

    public override void Awake() => madeAt = Clock.RealTime;

    [Callable]
    public void OnClick()
    {
        if (WQDialog.Alive() is { isMerchant: true } || Clock.RealTime - madeAt < DeafSeconds || WQTouchManager.IsForSpeaker)
            return;
        if (Dialog != null && Enabled && (!isStrict || Pointer.IsStill))
        {
            WQDialog.Alive()?.OnDismissOnTap();
            WQEngineNotifications.RaiseSound("sndUISidebarOut");
            WQUIManager.CloseDialog(Dialog, isCancel: true);
            // A touch that falls through to the world also reaches the signs that float over it.
            if (isStrict && Pointer.Behind(Owner) is { } sign && sign.Get<WQUIFollowTarget>() != null)
                sign.SendMessage("OnClick");
        }
        var once = OnClickCallback;
        OnClickCallback = null;
        once?.Invoke();
    }
}
