namespace Shopvane;

/// <summary>
/// What the game gives every day, or packs beside gems, grows with the player, as the farm's daily chest does: a few
/// coins are no present for who earns thousands.
/// </summary>
public static class DailyCoins
{
    private const string Chest = "DailyTreasureChest_loot";

    /// <summary>
    /// The chest's coins for a beginner, and the gift that grows as fast as the chest. The shop grows more slowly, so
    /// no gift is worth more than minutes of work.
    /// </summary>
    private const int FirstChest = 42, GiftAsChest = 400;

    /// <summary>
    /// A story takes longer than a piece of daily work, and the shop earns meanwhile. Small change would be worth less than a second of
    /// that. One of so many coins grows as fast as the chest.
    /// </summary>
    private const int StoryAsChest = 100;

    private const int SmallPay = 150;

    /// <param name="item">Only coins grow.</param>
    /// <param name="amount">For a beginner.</param>
    public static int Grown(string item, int amount) => Grown(item, amount, GiftAsChest);

    private static int Grown(string item, int amount, int asChest)
    {
        if (item != InventoryHelper.SoftCurrency || LootTableManager.Instance is not { } loot)
            return amount;
        var chest = loot.GetPotentialRewards(Chest).GetValueOrDefault(item);
        return amount + (int)((long)Math.Max(0, chest - FirstChest) * amount / asChest);
    }

    /// <summary>To two digits, for what is no reckoning: packages and games of luck.</summary>
    public static int RoundGrown(string item, int amount) => Round(Grown(item, amount), amount);

    /// <summary>For a deed: small pay grows, and large pay, which comes with what it is for, stays.</summary>
    public static int Pay(string item, int amount) => Round(Grown(item, Math.Min(amount, SmallPay)), amount);

    /// <summary>The same for a story, and for small change.</summary>
    public static int PayWell(string item, int amount) => Round(Grown(item, Math.Min(amount, SmallPay), StoryAsChest), amount);

    /// <summary>A package from the shop.</summary>
    public static List<Currency.Item> Grown(IEnumerable<Currency.Item> goods) =>
        [.. goods.Select(static item => new Currency.Item
        {
            key = item.key, icon = item.icon, category = item.category, amount = RoundGrown(item.key, item.amount),
        })];

    private static int Round(int grown, int least)
    {
        var step = 1;
        while (grown / step > 99)
            step *= 10;
        return Math.Max(least, grown / step * step);
    }
}
