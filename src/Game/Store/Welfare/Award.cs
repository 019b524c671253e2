namespace Shopvane;

/// <summary>A possible prize of a treasure. The rarer its category, the better it is.</summary>
public sealed class Award
{
    // How many of a hundred draws fall on each category.
    private static readonly int[] awardCategoryrate = [60, 30, 10];

    private static readonly PerRun<List<Award>> All = new(static () => ShopTables.Read<Award>("Asset_Award", "Awards>0>Award"));

    public int id, category, catureRate, minLimitLv, maxLimitLv, amount;
    public string itemId = "";

    /// <summary>Draws a prize for the player's level, with coins that keep up with it; a gem if there is none.</summary>
    public static Currency.Item Draw()
    {
        var known = All.Value
            .Where(static award => award.minLimitLv <= WQLevelManager.CurLevel && WQLevelManager.CurLevel <= award.maxLimitLv)
            .ToLookup(static award => award.category);
        var category = Weighted.Pick(Enumerable.Range(0, awardCategoryrate.Length).Where(known.Contains), static one => awardCategoryrate[one]);
        var award = Weighted.Pick(known[category], static one => one.catureRate);
        return award is null
            ? new Currency.Item { key = InventoryHelper.HardCurrency, amount = 1 }
            : new Currency.Item { key = award.itemId, amount = DailyCoins.RoundGrown(award.itemId, award.amount) };
    }
}
