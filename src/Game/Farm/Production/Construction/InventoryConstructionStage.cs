/*
 * Holds a construction site at the step where its materials are paid. A tap on the site or its
 * bubble first tries to take them from the player, and only if that fails opens a window, whose
 * callbacks try again or buy the rest. Both ways end in Finish, which completes the stage.
 */
namespace Shopvane;

/// <summary>The player hands over the materials. A window asks for what is missing.</summary>
public class InventoryConstructionStage : ConstructionStage
{
    public string inventoryPickIconName = "mark-new";

    private WQGuitarPick? _guitarPick;
    private MultiStageBuildingDialog? _multiStageBuildingDialog;

    public override string saveName => "inventory";

    public override void OnDestroy()
    {
        if (_guitarPick != null)
            _guitarPick.Remove();
    }

    public override void OnInteract()
    {
        // HandOver stands last because it already takes the goods when they suffice.
        if (!IsActive || _multiStageBuildingDialog != null || HandOver())
            return;
        if (DialogManager.Instance?.OpenCustomDialog<MultiStageBuildingDialog>() is not { } dialog)
            return;
        _multiStageBuildingDialog = dialog;
        dialog.Setup(Building.Alive()?.Data?.GetItemTitle() ?? "", Record!.upgradeCosts ?? [], Record.constructionTimeSeconds, () => HandOver(), OnBuyAll);
        MultiStageBuildingDialog.StandBeside(Owner);
    }

    protected override void OnActivated()
    {
        // The bubble must come before OnInteract, which may finish the stage at once; spawned
        // later, it would outlive the stage.
        _guitarPick = SpawnBubble(inventoryPickIconName);
        if (Get<MultiStageConstructionSite>() is { IsNew: true })
            OnInteract();
    }

    /// <summary>Takes the materials from the player. False when something is missing.</summary>
    private bool HandOver()
    {
        // MultiStageBuilding runs this stage only when upgradeCosts has entries. IsActive keeps a
        // second call from taking them twice.
        if (!IsActive || InventoryHelper.Currency?.DeductInventory(Record!.upgradeCosts!.ToDictionary(), "ConstructionStage.OnAction") != true)
            return false;
        Finish();
        return true;
    }

    private void OnBuyAll()
    {
        if (!IsActive || InventoryHelper.Currency is not { } purse)
            return;
        // On failure the stage stays active, so the player can try again.
        if (InventoryHelper.DeductRequirements(Record!.upgradeCosts, purse, "ConstructionStage.OnBuyAll"))
            Finish();
        else
            WQEngineNotifications.RaiseNeedMorePremiumCurrency(
                "inventory_construction", "", InventoryHelper.GetRemainingItemsCost(Record.upgradeCosts!, purse));
    }

    private void Finish()
    {
        if (_multiStageBuildingDialog != null)
            WQUIManager.CloseDialog(_multiStageBuildingDialog.Owner);
        if (_guitarPick != null)
            _guitarPick.Remove();
        CompleteStage();
    }
}
