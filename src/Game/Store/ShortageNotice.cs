namespace Shopvane;

/// <summary>Tells what is missing when something costs more than the player has. Until the shop is open there is nothing to offer.</summary>
public class ShortageNotice : Component
{
    public override void Start() => WQEngineNotifications.NeedMorePremiumCurrency += Tell;

    public override void OnDestroy() => WQEngineNotifications.NeedMorePremiumCurrency -= Tell;

    private static void Tell(string statsClass, string statsFamily, int hardCost, Action? cancelCallback, bool closeAllDialog, string hardCostType) =>
        MarketTools.ShowMarketToaster(
            GameText.Of("VXNotEnouth", GameText.Of(hardCostType)), 1.5f);
}
