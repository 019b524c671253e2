namespace Shopvane;

/// <summary>Tells a player who cannot pay what is missing, and offers a short film that brings some of it.</summary>
public class ShortageNotice : Component
{
    public override void Start() => WQEngineNotifications.NeedMorePremiumCurrency += Tell;

    public override void OnDestroy() => WQEngineNotifications.NeedMorePremiumCurrency -= Tell;

    private static void Tell(string statsClass, string statsFamily, int hardCost, Action? cancelCallback, bool closeAllDialog, string hardCostType)
    {
        var text = GameText.Of("VXNotEnouth", GameText.Of(hardCostType));
        if (!MarketHud.OfferFilm(hardCostType, text))
            MarketTools.ShowMarketToaster(text, 1.5f);
    }
}
