namespace Shopvane;

/// <summary>Sets how many pieces are sold, and for how much. The price is that of the whole lot.</summary>
public class TradeDialsDialog : Component
{
    private const float NoticeSeconds = 2f;

    public Label label_itemName, stockLabel, eachLabel;
    public Crate crate;
    public SeafarerScrollCell amountScrollCell, priceScrollCell;
    public SceneObject saleButton, loadingObj;

    private SeafarerOffer place;
    private TradeSellPanel stall;
    private ProtoInventoryItem? item;

    public void Open(SeafarerOffer free, TradeSellPanel own)
    {
        (place, stall) = (free, own);
        amountScrollCell.EnableUIButtons(false);
        priceScrollCell.EnableUIButtons(false);
        saleButton.Paint("grey");
        crate.Show(null, 0);
    }

    public void SetUp(ProtoInventoryItem goods)
    {
        item = goods;
        amountScrollCell.EnableUIButtons(true);
        priceScrollCell.EnableUIButtons(true);
        saleButton.Paint("green");
        var stock = InventoryHelper.CountOf(goods.id);
        stockLabel.Text = VLoc.T2("Dialogs", "Trade_InStock", "count", stock) ?? "";
        amountScrollCell.CheckValue = wanted => Math.Clamp(wanted, 1, Math.Max(1, Math.Min(goods.maxSeafaringAmount, InventoryHelper.CountOf(goods.id))));
        amountScrollCell.CommitValue = ShowAmount;
        priceScrollCell.CheckValue = wanted => Math.Clamp(wanted, goods.minSeafaringPrice, goods.maxSeafaringPrice);
        priceScrollCell.CommitValue = (_, each) => eachLabel.Text = VLoc.T2("Dialogs", "Trade_Each", "count", LocaleFormatter.formatNumber(each)) ?? "";
        priceScrollCell.Value = goods.offerPrice;
        amountScrollCell.Value = 1;
    }

    [Callable]
    public void onSaleCallFunc()
    {
        if (item is null)
        {
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Trade_PickGoods") ?? "", NoticeSeconds);
            return;
        }
        place.LockIfOver();
        if (place.status == SeafarerOfferStatus.STATUS_DELETED)
        {
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Trade_RentOver") ?? "", NoticeSeconds);
            stall.Alive()?.populateSell();
            WQUIManager.CloseDialog(GetInParents<WQDialog>()!.Owner);
            return;
        }
        loadingObj.Active = true;
        place.Market.Sell(place, item.id, amountScrollCell.Value, priceScrollCell.Value, isAccepted =>
        {
            if (stall != null)
                stall.populateSell();
            if (this == null)
                return;
            loadingObj.Active = false;
            if (!isAccepted)
                return;
            WQUIManager.CloseDialog(GetInParents<WQDialog>()!.Owner);
            if (place.voyage > 0)
                SeafarerBoat.Instance.Alive()?.Load();
            else
                WQEngineNotifications.RaiseSound("sndStallPutOut");
        });
    }

    private void ShowAmount(int wanted, int amount)
    {
        var most = item!.maxSeafaringAmount;
        if (wanted > most && InventoryHelper.CountOf(item.id) >= wanted)
        {
            var notice = VLoc.T2("Dialogs", "Toaster_MaxSeafarerSellLimit", "amount", most, "item", item.GetItemNameToken(most)) ?? "";
            ToasterHelper.ShowInfoToaster(notice, NoticeSeconds, customIcon: item.icon ?? "");
        }
        label_itemName.Text = VLoc.T2("Dialogs", "Trade_SellSo", "count", amount, "item", item.GetItemNameToken(amount)) ?? "";
        crate.Show(item.icon, amount);
        priceScrollCell.Scale = amount;
    }
}
