namespace Shopvane;

/// <summary>Tells a player who can't pay what is missing, and leads to it. All windows below stay open, so that the way back ends where it began.</summary>
public class ShortageNotice : Component
{
    public override void Start() => WQEngineNotifications.NeedMorePremiumCurrency += Tell;

    public override void OnDestroy() => WQEngineNotifications.NeedMorePremiumCurrency -= Tell;

    private static void Tell(string statsClass, string statsFamily, int hardCost, Action? cancelCallback, bool closeAllDialog, string hardCostType)
    {
        cancelCallback?.Invoke();
        var canHelp = hardCost > InventoryHelper.CountOf(hardCostType) && !Lessons.IsOnRails();
        if (canHelp && hardCostType == InventoryHelper.HardCurrency)
            OutOfCurrencyDialog.Open(hardCost);
        else if (canHelp && hardCostType == InventoryHelper.SoftCurrency)
            OutOfCoinsDialog.Open(hardCost);
        else
            MarketTools.ShowMarketToaster(GameText.Of("VXNotEnouth", GameText.Of(hardCostType)), 1.5f);
    }
}
