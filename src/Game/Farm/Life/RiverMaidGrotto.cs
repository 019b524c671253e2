namespace Shopvane;

/// <summary>The river maid at the shore, who invites to the games of the fair.</summary>
public sealed class RiverMaidGrotto : WQTouchBehavior
{
    public WQDialog? gamecenterDialog;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        if (PaymentSDK.IsNetworkOpen() && !GameCenter.isClear)
            WQUIManager.Instance?.OpenDialog(gamecenterDialog);
        return true;
    }
}
