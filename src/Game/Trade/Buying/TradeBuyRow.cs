namespace Shopvane;

/// <summary>A neighbour and up to four lots of their stall.</summary>
public class TradeBuyRow : Component
{
    public Sprite face;
    public Label nameLabel, levelLabel;
    public Grid lots;

    /// <summary>Hidden where a stall continues in a second row.</summary>
    public SceneObject owner;

    private SellerOffers seller;

    public void Setup(SellerOffers one, SeafarerOffer[] offers, string tab)
    {
        seller = one;
        owner.Active = offers.FirstOrDefault() == one.offers.FirstOrDefault();
        IconManager.PopulateFriendHead(one.Friend, face);
        (nameLabel.Text, levelLabel.Text) = (one.name, $"{one.level}");
        lots.Fill<TradeBuyOfferCell_New, SeafarerOffer>(offers, (cell, offer) => cell.Setup(offer, tab));
    }

    [Callable]
    public void VisitFriend()
    {
        WQUIManager.CloseDialog(GetInParents<WQDialog>()!.Owner);
        Haoyou.Visit(seller.Friend);
    }
}
