namespace Shopvane;

/// <summary>The window in which the player buys more room in the storehouse.</summary>
public class StoreHouseExpandPanel : Component
{
    /// <summary>Shown at the last level.</summary>
    public Label MaxTip;
    public SceneObject ExpandTip;
    public Label anountText;
    public Label nextAmountText;
    public Label unlockItemCount;
    public Sprite unlockItemSprite;
    public Label LvText;
    public Label NextLvText;

    private bool isBought;

    public override void Start()
    {
        Fill();
    }

    [Callable]
    public void OnClickExpand()
    {
        if (isBought || StoreHouseManager.isMaxLevel || StoreHouseManager.GetStorageConfigForLevel() is not { } row)
            return;
        if (!InventoryHelper.Pay(row.unlockItem!, row.unlockCount, "StoreHouseExpand", "StoreHouseExpand"))
            return;
        isBought = true;
        StoreHouseManager.StorageLevelAdd();
        if (Get<WQDialog>() is { } dialog)
            dialog.CloseDelegate += static () => MarketTools.Notice("StockExpandSuccess");
        OnClickCancel();
    }

    [Callable]
    public void OnClickCancel() => WQUIManager.CloseDialog(Owner);

    private void Fill()
    {
        var level = StoreHouseManager.storageLevel;
        var isMax = StoreHouseManager.isMaxLevel;
        LvText.Text = GameText.Of("VLevel", level + 1);
        NextLvText.Text = GameText.Of("VLevel", level + 2);
        MaxTip.Owner.Active = isMax;
        MaxTip.Text = GameText.Of("VReachedMaxlV", GameText.Of("ui_Storehouse"));
        ExpandTip.Active = !isMax;
        if (isMax || StoreHouseManager.GetStorageConfigForLevel() is not { } row)
            return;
        anountText.Text = $"{row.storage:N0}";
        nextAmountText.Text = $"{StoreHouseManager.GetStorageCountForLevel(level + 1):N0}";
        PriceTag.Show(unlockItemSprite, unlockItemCount, row.unlockItem!, row.unlockCount);
    }
}
