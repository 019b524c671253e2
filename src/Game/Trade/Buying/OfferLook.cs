namespace Shopvane;

/// <summary>Shows whether somebody else's lot can be bought, and why not. Both windows with the stalls of others use it.</summary>
public class OfferLook : Component
{
    public Label? ItemName;
    public Label Count, Price;
    public SceneObject BuyButton, Lock, ribbon, spinner;
    public Sprite RibbonPicture;
    public Label RibbonText;

    /// <summary>Frames a lot that the player has just bought.</summary>
    public SceneObject? bought;

    public void Show(SeafarerOffer offer)
    {
        var item = offer.Item!;
        var (isLocked, isWaiting) = (item.locked(), offer.Market.IsPending(offer));
        ItemName.Write(item.GetItemTitle());
        Count.Text = $"×{offer.amount}";
        PriceTag.Show(null, Price, offer.costItem, offer.Total);
        var (isOnSale, isOwn) = (offer.status == SeafarerOfferStatus.STATUS_SELLING, offer.buyer == $"{SocialNet.UserID}");
        BuyButton.Active = isOnSale && !isLocked && !isWaiting;
        spinner.Active = isWaiting;
        Lock.Active = isOnSale && isLocked;
        bought.Show(!isOnSale && isOwn);
        ribbon.Active = !isOnSale || isLocked;
        RibbonPicture.SpriteName = isOnSale ? "band-grey" : isOwn ? "band-green" : "band-red";
        var notice = isOnSale
            ? VLoc.T2("Dialogs", "CastleKeepCard_LevelUnlock", "level", item.levelUnlock)
            : VLoc.T("Dialogs", isOwn ? "seafarer_slot_bought" : "seafarer_slot_soldout");
        RibbonText.Text = notice ?? "";
    }
}
