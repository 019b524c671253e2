namespace Shopvane;

/// <summary>A place that makes nothing. A tap shows what it gives for what the player has won.</summary>
public class MyWorkshopCollect : WQTouchBehavior
{
    public WQDialog? myCraftingDialog;

    public string GetId() => Get<WQDataScript>()?.ProtoInstanceName ?? "";

    public override bool OnTap()
    {
        if (WQGameManager.VisitMode || InventoryHelper.Flags == null)
            return false;
        WQUIManager.Instance?.OpenDialog(myCraftingDialog)?.Get<RewardDialog>()?.Setup(this);
        return true;
    }
}
