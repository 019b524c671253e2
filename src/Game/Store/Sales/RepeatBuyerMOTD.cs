namespace Shopvane;

/// <summary>Offers suitable packages with a bonus to players who bought gems once and come back after a while.</summary>
public sealed class RepeatBuyerMOTD : SaleCard
{
    public Label bannerLabel;
    public InAppPurchaseCell[] cells = [];

    protected override void Show()
    {
        var gems = ItemManager.Instance?.GetItem(InventoryHelper.HardCurrency)?.GetItemNameToken() ?? "";
        bannerLabel.Text = VLoc.T2("Dialogs", "RepeatBuyer_Banner", "itemName", gems) ?? "";
        ShowPackages(cells, IAPManager.GetRecommendPackages(InventoryHelper.HardCurrency, 0));
    }
}
