namespace Shopvane;

/// <summary>Tells a player who cannot pay what is missing, and how to get it.</summary>
public class ShortageNotice : Component
{
    public override void Start() => WQEngineNotifications.NeedMorePremiumCurrency += Tell;

    public override void OnDestroy() => WQEngineNotifications.NeedMorePremiumCurrency -= Tell;

    private static void Tell(string statsClass, string statsFamily, int hardCost, Action? cancelCallback, bool closeAllDialog, string hardCostType)
    {
        // First, so that a dialog that closes doesn't lead back to another one.
        cancelCallback?.Invoke();
        if (closeAllDialog)
            WQUIManager.Instance?.CloseAllDialogs(false);
        var text = GameText.Of("VXNotEnouth", GameText.Of(hardCostType));
        if (hardCostType == InventoryHelper.HardCurrency && hardCost > InventoryHelper.CountOf(hardCostType) && !FTUEManager.IsOnRails())
            OutOfCurrencyDialog.Open(hardCost);
        else if (!MarketHud.OfferFilm(hardCostType, text))
            MarketTools.ShowMarketToaster(text, 1.5f);
    }
}
