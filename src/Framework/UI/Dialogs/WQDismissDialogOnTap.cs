using System.Numerics;

namespace Shopvane;

/// <summary>For the scrim behind a dialog: a tap there closes the dialog, which counts as a cancel.</summary>
public class WQDismissDialogOnTap : Component
{
    /// <summary>Seconds in which taps are ignored, because they were meant for what was there before.</summary>
    private const double DeafSeconds = 0.5;

    /// <summary>The same in the place where the pointer was when the dialog came: a slow second tap there was meant for what has opened it.</summary>
    private const double DeafSecondsInPlace = 1.0;

    /// <summary>How far a hand moves between two taps in one place, in UI units.</summary>
    private const float SamePlace = 40f;

    private double madeAt;
    private Vector2 pointer;

    public SceneObject? Dialog;
    public WQDialog? WQDialog;

    /// <summary>Whether the tap that ends a drag is ignored.</summary>
    public bool isStrict;

    /// <summary>Called once, at the next tap.</summary>
    public Action? OnClickCallback;

    private bool IsTooSoon =>
        Clock.RealTime - madeAt < (Vector2.Distance(Pointer.Position, pointer) < SamePlace * Screen.PixelsPerUnit ? DeafSecondsInPlace : DeafSeconds);

    public override void Awake() => (madeAt, pointer) = (Clock.RealTime, Pointer.Position);

    [Callable]
    public void OnClick()
    {
        if (WQDialog.Alive() is { isMerchant: true } || IsTooSoon || WQTouchManager.IsForSpeaker)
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
