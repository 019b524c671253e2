namespace Shopvane;

/// <summary>A place at the player's own stall.</summary>
public class TradeSellOfferCell_New : Component
{
    /// <summary>Shown if the place is free, if it can be rented, and if there are goods or money in it.</summary>
    public SceneObject normalPanel, lockPanel, itemPanel;

    /// <summary>The buttons that rent a place: for gems, and for free the first time.</summary>
    public SceneObject rentButton, giftButton;

    public SceneObject soldPanel, pricePanel, timePanel;
    public Crate crate;
    public Sprite buyer;
    public Label label_itemPrice, label_rentCost, label_rentDays, label_time;
    public WQTooltip TooltipPrefab;

    private TradeSellPanel _parent;
    private SeafarerOffer _offer;

    public void Setup(TradeSellPanel parent, SeafarerOffer offer)
    {
        (_parent, _offer, Owner.Name) = (parent, offer, $"Place{offer.index}");
        normalPanel.Active = offer.status == SeafarerOfferStatus.STATUS_AVALIABLE;
        lockPanel.Active = offer.status == SeafarerOfferStatus.STATUS_DELETED;
        var isSold = offer.status == SeafarerOfferStatus.STATUS_SOLD;
        itemPanel.Active = pricePanel.Active = isSold || offer.status == SeafarerOfferStatus.STATUS_SELLING;
        soldPanel.Active = isSold;
        timePanel.Active = offer.autobuyTime > 0;
        giftButton.Active = offer.Market.IsGift(offer);
        rentButton.Active = !giftButton.Active;
        label_rentCost.Text = $"{TradeMarket.RentCost(1)}";
        label_rentDays.Text = VLoc.T2("Dialogs", "seafarer_rentalMessage", "days", (int)WQProtoDatabase.GetSetting("SeafaringSlotRentalDurationDays")) ?? "";
        if (!itemPanel.Active)
            return;
        crate.Show(isSold ? "coin" : offer.Item?.icon, isSold ? 3 : offer.amount);
        label_itemPrice.Text = LocaleFormatter.formatNumber(offer.Total);
        if (isSold)
            TradeSellPanel.ShowBuyer(offer, buyer);
    }

    public override void Update()
    {
        if (!timePanel.Active)
            return;
        if (_offer.LockIfOver())
            Refresh();
        else
            label_time.Text = WQTime.SecondsAsFormattedString(Math.Max(0, (int)WQTime.SecondsUntil(_offer.autobuyTime)), 2);
    }

    [Callable]
    public void OnClick()
    {
        switch (_offer.status)
        {
            case SeafarerOfferStatus.STATUS_AVALIABLE:
                WQUIManager.Instance?.OpenCustomDialog<TradeValutDialog>()?.Setup(_offer, _parent);
                break;
            case SeafarerOfferStatus.STATUS_SOLD:
                _offer.Market.Collect(_offer, crate.Owner.Position, Refresh);
                break;
            case SeafarerOfferStatus.STATUS_SELLING:
                WQTooltip.AddTooltip(Owner, TooltipPrefab, $"{_offer.Item?.GetItemTitle()}{GameText.Of("on_sale_stays")}");
                break;
        }
    }

    [Callable]
    public void OnRentOffer() => _offer.Market.Rent([_offer], Refresh);

    private void Refresh()
    {
        if (_parent != null)
            _parent.populateSell();
    }
}
