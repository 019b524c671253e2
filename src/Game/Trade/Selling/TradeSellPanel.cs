namespace Shopvane;

/// <summary>The player's own places in a market: what lies there, what was sold, and room for more.</summary>
public class TradeSellPanel : Component
{
    public Grid sellGrid;
    public SceneObject spinner;

    /// <summary>Where the player's figure stands, which tells how the sales go.</summary>
    public SceneObject? figure;

    public Label? speech;

    private TradeMarket? market;
    private List<SeafarerOffer>? seen;
    private Action shown;

    /// <summary>Shows the places again when they were fetched elsewhere, so that the player can only tap what the market has.</summary>
    public override void Update()
    {
        if (seen is not null && seen != market!.Mine)
            populateSell();
    }

    /// <param name="populated">Called each time that the places are shown.</param>
    public void Open(TradeMarket own, Action populated)
    {
        if (market == null && figure != null)
            QXItemModeMove.Place(figure, "prefabs/characters/Player").Alive()?.GetInChildren<Figure>()?.Animation.CrossFade("wave");
        (market, shown) = (own, populated);
        spinner.Active = true;
        own.Request_GetMine(problem =>
        {
            if (this == null)
                return;
            spinner.Active = false;
            populateSell();
            if (problem is not null)
                speech.Write(problem);
        });
    }

    [Callable]
    public void OnHelp()
    {
        var body = market is SeafarerManager ? "ExtraSlotsInfoGuide_Body" : "Trade_RentHelp";
        int days = WQProtoDatabase.GetSetting("SeafaringSlotRentalDurationDays");
        WQGenericDialog.Open(
            VLoc.T("Dialogs", "Trade_Rent"), VLoc.T2("Dialogs", body, "days", days), VLoc.T("Dialogs", "ExtraSlotsInfoGuide_ButtonOK"), null);
    }

    public void populateSell()
    {
        var places = seen = market!.Mine;
        sellGrid.Fill<TradeSellOfferCell_New, SeafarerOffer>(places, (cell, place) => cell.Setup(this, place));
        shown();
        speech.Write(Words(places));
    }

    /// <summary>Shows who has bought a lot.</summary>
    public static void ShowBuyer(SeafarerOffer offer, Sprite face)
    {
        if (Buyer(offer) is { } friend)
            IconManager.PopulateFriendHead(friend, face);
        else
            face.SetSpriteToFit("portrait-shopkeeper");
    }

    /// <summary>The buyer of a lot; null for the harbour.</summary>
    public static FriendInfo? Buyer(SeafarerOffer offer) =>
        MarketConfManager.instance?.lstPlayersConf.Find(shop => $"{shop.uid}" == offer.buyer) is { uid: > 0 } buyer
            ? new FriendInfo(offer.buyer, buyer.NameInPlayersLanguage, buyer.headIcon, 1, canSteal: false) : null;

    /// <summary>What the player's figure says. It names a buyer, unless that was the harbour.</summary>
    private static string Words(List<SeafarerOffer> places)
    {
        if (places.Find(static place => place.status == SeafarerOfferStatus.STATUS_SOLD) is { } sold)
            return (Buyer(sold) is { } buyer ? VLoc.T2("Dialogs", "Trade_SoldTo", "name", buyer.name) : VLoc.T("Dialogs", "Trade_SoldToHarbour")) ?? "";
        return VLoc.T("Dialogs", places.Exists(static place => place.status == SeafarerOfferStatus.STATUS_SELLING) ? "Trade_Waiting" : "Trade_Empty") ?? "";
    }
}
