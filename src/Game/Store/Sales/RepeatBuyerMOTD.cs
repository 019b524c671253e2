namespace Shopvane;

/// <summary>For who bought gems once and comes back after a while: the packages that suit him, with something on top.</summary>
public sealed class RepeatBuyerMOTD : SaleCard
{
    public Label bannerLabel;
    public InAppPurchaseCell[] cells = [];

    protected override void Show()
    {
        bannerLabel.Text = VLoc.T2("Dialogs", "RepeatBuyer_Banner", "itemName", ItemManager.Instance?.GetItem(InventoryHelper.HardCurrency)?.GetItemNameToken() ?? "") ?? "";
        ShowPackages(cells, IAPManager.GetRecommendPackages(InventoryHelper.HardCurrency, 0));
    }
}
