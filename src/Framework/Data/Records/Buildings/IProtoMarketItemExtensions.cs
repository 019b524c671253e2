namespace Shopvane;

public static class IProtoMarketItemExtensions
{
    /// <param name="level">Below 1 it is the player's own.</param>
    public static bool IsBuyable(this IProtoMarketItem item, int level = 0) =>
        item.showInMarket
        && (level < 1 ? WQLevelManager.CurLevel : level) >= item.levelUnlock
        && item.visibleExpression.EvaluateOrDefault(true)
        && item.buyableExpression.EvaluateOrDefault(true);

    /// <summary>Costs gems.</summary>
    public static bool IsPremium(this IProtoMarketItem item)
    {
        string gems = WQProtoDatabase.GetSetting("HardCostCurrency");
        return item.purchaseCosts?.Any(cost => cost.Key == gems) == true;
    }
}
