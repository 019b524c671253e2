namespace Shopvane;

/// <summary>A lot at a neighbour's stall.</summary>
public class TradeBuyOfferCell_New : Component
{
    private const float NoticeSeconds = 4f;

    public Sprite ItemIcon;
    public OfferLook look;

    private SeafarerOffer offer;
    private string tab = "";

    public void Setup(SeafarerOffer lot, string where)
    {
        (offer, tab) = (lot, where);
        ItemIcon.SetSpriteToFit(lot.Item!.icon);
        ItemIcon.gray = lot.Item.locked();
        look.Show(lot);
    }

    [Callable]
    public void OnBuy()
    {
        var lot = offer;
        var wasEnough = !lot.Market.CanBuy();
        lot.Market.Buy(lot, tab, ItemIcon.Owner.Position, () =>
        {
            if (this == null)
                return;
            if (offer == lot)
                look.Show(lot);
            // Once the day's limit of purchases is reached, each further one closes the market.
            if (!wasEnough || lot.status != SeafarerOfferStatus.STATUS_SOLD)
                return;
            WQUIManager.CloseDialog(GetInParents<WQDialog>()!.Owner);
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Trade_ManyLots") ?? "", NoticeSeconds);
        });
    }
}
