namespace Shopvane;

/// <summary>A place that makes nothing. A tap shows what it gives for what the player has won.</summary>
public class MyWorkshopCollect : WQTouchBehavior
{
    /// <summary>The place calls when this many ribbons have come since the player last looked in.</summary>
    private const int Many = 10;

    public WQDialog? myCraftingDialog;

    public SceneObject? call;

    public string GetId() => Get<WQDataScript>()?.ProtoInstanceName ?? "";

    public override void Update() => call.Show(RewardDialog.NewRibbons >= Many);

    public override bool OnTap()
    {
        if (WQGameManager.VisitMode || InventoryHelper.Flags == null)
            return false;
        WQUIManager.Instance?.OpenDialog(myCraftingDialog)?.Get<RewardDialog>()?.Setup(this);
        return true;
    }
}
