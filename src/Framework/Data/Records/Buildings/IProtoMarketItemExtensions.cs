namespace Shopvane;

public static class IProtoMarketItemExtensions
{
    /// <param name="level">The player's level; below 1, the current one is used.</param>
    public static bool IsBuyable(this IProtoMarketItem item, int level = 0) =>
        item.showInMarket
        && (level < 1 ? WQLevelManager.CurLevel : level) >= item.levelUnlock
        && item.visibleExpression.EvaluateOrDefault(true)
        && item.buyableExpression.EvaluateOrDefault(true);

    /// <summary>Whether it costs gems.</summary>
    public static bool IsPremium(this IProtoMarketItem item)
    {
        string gems = WQProtoDatabase.GetSetting("HardCostCurrency");
        return item.purchaseCosts?.Any(cost => cost.Key == gems) == true;
    }
}
