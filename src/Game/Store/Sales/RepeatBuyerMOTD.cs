namespace Shopvane;

/// <summary>For who bought gems once and comes back after a while: the packages that suit him, with something on top.</summary>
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
