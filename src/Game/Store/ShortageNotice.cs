namespace Shopvane;

/// <summary>Tells a player who cannot pay what is missing, and offers a short film that brings some of it.</summary>
public class ShortageNotice : Component
{
    public override void Start() => WQEngineNotifications.NeedMorePremiumCurrency += Tell;

    public override void OnDestroy() => WQEngineNotifications.NeedMorePremiumCurrency -= Tell;

    private static void Tell(string statsClass, string statsFamily, int hardCost, Action? cancelCallback, bool closeAllDialog, string hardCostType)
    {
        var (item, reward) = (GameText.Of(hardCostType), MarketHud.FilmReward(hardCostType));
        var title = GameText.Of("VXNotEnouth", item);
        if (reward > 0 && !FTUEManager.IsOnRails() && QRNSDKAssist.HasPosVideo(QRNSDKAssist.Shortage))
            Question.Ask(
                title,
                GameText.Of("film_for_shortage", reward, item),
                () => MarketHud.WatchFor(hardCostType, QRNSDKAssist.Shortage),
                hardCostType == "coin" ? "VFreeCoin" : "VFreeCash");
        else
            MarketTools.ShowMarketToaster(title, 1.5f);
    }
}
