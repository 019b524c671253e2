namespace Shopvane;

/// <summary>
/// Lets coins grow with the player, in daily gifts and in packages with gems. They grow as the farm's daily chest does: a few coins
/// are no present for a player who earns thousands.
/// </summary>
public static class DailyCoins
{
    private const string Chest = "DailyTreasureChest_loot";

    /// <summary>
    /// The coins in a beginner's chest, and the size of a gift that grows as fast as the chest. The shop grows more slowly,
    /// so no gift is worth more than minutes of work.
    /// </summary>
    private const int FirstChest = 42, GiftAsChest = 400;

    /// <summary>
    /// A story that pays this much grows as fast as the chest, so stories grow faster than gifts: they take longer
    /// than daily work, and the shop earns meanwhile.
    /// </summary>
    private const int StoryAsChest = 100;

    private const int SmallPay = 150;

    /// <param name="item">Any item, though only coins grow.</param>
    /// <param name="amount">The amount for a beginner.</param>
    public static int Grown(string item, int amount) => Grown(item, amount, GiftAsChest);

    /// <summary>The grown amount, rounded to two digits. For packages and games of luck, where the exact sum doesn't matter.</summary>
    public static int RoundGrown(string item, int amount) => Round(Grown(item, amount), amount);

    /// <summary>The pay for a deed. Small pay grows with the player, but large pay only once small pay has grown beyond it.</summary>
    public static int Pay(string item, int amount) => Round(Grown(item, Math.Min(amount, SmallPay)), amount);

    /// <summary>Like <see cref="Pay"/>, for stories and small change, which grow faster.</summary>
    public static int PayWell(string item, int amount) => Round(Grown(item, Math.Min(amount, SmallPay), StoryAsChest), amount);

    /// <summary>The contents of a package, with grown coins.</summary>
    public static List<Currency.Item> Grown(IEnumerable<Currency.Item> goods) =>
        [.. goods.Select(static item => new Currency.Item
        {
            key = item.key, icon = item.icon, category = item.category, amount = RoundGrown(item.key, item.amount),
        })];

    private static int Grown(string item, int amount, int asChest)
    {
        if (item != InventoryHelper.SoftCurrency || LootTableManager.Instance is not { } loot)
            return amount;
        var chest = loot.GetAmount(Chest, item, null);
        return amount + (int)((long)Math.Max(0, chest - FirstChest) * amount / asChest);
    }

    private static int Round(int grown, int least)
    {
        var step = 1;
        while (grown / step > 99)
            step *= 10;
        return Math.Max(least, grown / step * step);
    }
}
