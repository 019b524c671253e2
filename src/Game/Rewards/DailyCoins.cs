namespace Shopvane;

/// <summary>What the game gives every day, or packs beside gems, grows with the player, as the farm's daily chest does: a few coins are no present for who earns thousands.</summary>
public static class DailyCoins
{
    private const string Chest = "DailyTreasureChest_loot";

    /// <summary>The chest's coins for a beginner, and the gift that grows as fast as the chest.</summary>
    private const int FirstChest = 42, SameAsChest = 250;

    private const int Small = 60;

    /// <param name="item">Only coins grow.</param>
    /// <param name="amount">For a beginner.</param>
    public static int Grown(string item, int amount)
    {
        if (item != InventoryHelper.SoftCurrency || LootTableManager.Instance is not { } loot)
            return amount;
        var chest = loot.GetPotentialRewards(Chest).GetValueOrDefault(item);
        return amount + (int)((long)Math.Max(0, chest - FirstChest) * amount / SameAsChest);
    }

    /// <summary>To two digits, for what is no reckoning: packages and games of luck.</summary>
    public static int RoundGrown(string item, int amount)
    {
        var grown = Grown(item, amount);
        var step = 1;
        while (grown / step > 99)
            step *= 10;
        return Math.Max(amount, grown / step * step);
    }

    /// <summary>For what is done once, early or late: small rewards grow, and large ones, which come with what they are for, stay.</summary>
    public static int AtLeast(string item, int amount) => Math.Max(amount, RoundGrown(item, Math.Min(amount, Small)));

    /// <summary>A package from the shop.</summary>
    public static List<Currency.Item> Grown(IEnumerable<Currency.Item> goods) =>
        [.. goods.Select(static item => new Currency.Item { key = item.key, icon = item.icon, category = item.category, amount = RoundGrown(item.key, item.amount) })];
}
