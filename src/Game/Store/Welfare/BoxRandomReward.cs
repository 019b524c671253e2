namespace Shopvane;

/// <summary>A possible prize of a box in the calendar.</summary>
public sealed class BoxRandomReward
{
    private static readonly PerRun<List<BoxRandomReward>> All = new(static () =>
        ShopTables.Read<BoxRandomReward>("Asset_BoxRandomReward", "BoxRandomRewards>0>BoxRandomReward"));

    public string id = "";
    public int count, catureRate;

    /// <summary>Draws a prize by weight. Energy is left out while the market can't take any.</summary>
    public static Currency.Item? Draw() =>
        Weighted.Pick(All.Value.Where(static one => one.id != "market_energy" || SuperMarket.CanAddEnergy()), static one => one.catureRate) is { } drawn
            ? new Currency.Item { key = drawn.id, amount = DailyCoins.RoundGrown(drawn.id, drawn.count) }
            : null;
}
