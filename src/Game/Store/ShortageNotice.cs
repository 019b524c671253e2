namespace Shopvane;

/// <summary>Tells a player who cannot pay what is missing, and offers a short film that brings some of it.</summary>
public class ShortageNotice : Component
{
    public override void Start() => WQEngineNotifications.NeedMorePremiumCurrency += Tell;

    public override void OnDestroy() => WQEngineNotifications.NeedMorePremiumCurrency -= Tell;

    private static void Tell(string statsClass, string statsFamily, int hardCost, Action? cancelCallback, bool closeAllDialog, string hardCostType)
    {
        var title = GameText.Of("VXNotEnouth", GameText.Of(hardCostType));
        if (!OfferFilm(title, hardCostType))
            MarketTools.ShowMarketToaster(title, 1.5f);
    }

    private static bool OfferFilm(string title, string item)
    {
        var reward = MarketHud.FilmReward(item);
        if (reward <= 0 || FTUEManager.IsOnRails() || !QRNSDKAssist.HasPosVideo(QRNSDKAssist.Shortage))
            return false;
        var offer = WQGenericMultifunctionDialog.Open(
            title, GameText.Of("film_for_shortage", reward, GameText.Of(item)), GameText.Of(item == "coin" ? "VFreeCoin" : "VFreeCash"), GameText.Of("XCancel"));
        if (offer == null)
            return false;
        offer.SetButtonCallbacks([() => MarketHud.WatchFor(item, QRNSDKAssist.Shortage), null]);
        offer.DismissOnAnyButton = offer.DismissOnFocusOutside = true;
        offer.HardwareBackButtonIndex = 1;
        return true;
    }
}
