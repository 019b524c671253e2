namespace Shopvane;

/// <summary>The river maid at the shore, who invites to the games of the fair.</summary>
public sealed class RiverMaidGrotto : WQTouchBehavior
{
    public WQDialog? gamecenterDialog;

    public override bool OnTap()
    {
        if (PaymentSDK.IsNetworkOpen() && !GameCenter.isClear)
            WQUIManager.Instance?.OpenDialog(gamecenterDialog);
        return true;
    }
}
