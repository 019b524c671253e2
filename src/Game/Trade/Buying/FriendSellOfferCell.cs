namespace Shopvane;

/// <summary>A place at a friend's stall.</summary>
public class FriendSellOfferCell : Component
{
    public SceneObject emptyPanel, fullPanel;
    public Crate crate;
    public OfferLook look;

    private SeafarerOffer? offer;

    public void Setup(SeafarerOffer? lot)
    {
        offer = lot;
        (emptyPanel.Active, fullPanel.Active) = (lot is null, lot is not null);
        if (lot is null)
            return;
        crate.Show(lot.status == SeafarerOfferStatus.STATUS_SELLING ? lot.Item!.icon : null, lot.amount);
        look.Show(lot);
    }

    [Callable]
    public void OnBuy()
    {
        if (offer is not { } lot)
            return;
        SeafarerManager_New.Instance!.Buy(lot, "friends", crate.Owner.Position, () =>
        {
            if (this == null)
                return;
            if (offer == lot)
                Setup(lot);
            if (lot.status == SeafarerOfferStatus.STATUS_SOLD && lot.buyer.Length > 0)
                GetInParents<FriendSellDialog>()?.Cheer();
        });
    }
}
