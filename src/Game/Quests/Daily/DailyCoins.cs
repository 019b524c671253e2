namespace Shopvane;

/// <summary>What the game gives every day, or packs beside gems, grows with the player, as the farm's daily chest does: a few coins are no present for who earns thousands.</summary>
public static class DailyCoins
{
    private const string Chest = "DailyTreasureChest_loot";

    /// <summary>The chest's coins for a beginner, and the gift that grows as fast as the chest.</summary>
    private const int FirstChest = 42, SameAsChest = 250;

    /// <param name="item">Only coins grow.</param>
    /// <param name="amount">For a beginner.</param>
    public static int Grown(string item, int amount)
    {
        if (item != InventoryHelper.SoftCurrency || LootTableManager.Instance is not { } loot)
            return amount;
        var chest = loot.GetPotentialRewards(Chest).GetValueOrDefault(item);
        return amount + (int)((long)Math.Max(0, chest - FirstChest) * amount / SameAsChest);
    }

    /// <summary>A package from the shop, whose coins are in round numbers.</summary>
    public static List<Currency.Item> Grown(IEnumerable<Currency.Item> goods) =>
        [.. goods.Select(static item => new Currency.Item { key = item.key, icon = item.icon, category = item.category, amount = Round(Grown(item.key, item.amount), item.amount) })];

    /// <summary>To two digits, once it has grown.</summary>
    private static int Round(int grown, int first)
    {
        var step = (int)Math.Pow(10, Math.Max(0, grown.ToString(System.Globalization.CultureInfo.InvariantCulture).Length - 2));
        return grown == first ? first : grown / step * step;
    }
}
