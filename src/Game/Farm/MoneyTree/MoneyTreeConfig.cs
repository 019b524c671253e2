namespace Shopvane;

/// <summary>What a money tree of one level costs, how long it grows and what it bears.</summary>
public sealed class MoneyTreeConfig
{
    [Column("level")] public int lv;

    /// <summary>The price for planting the tree, in coins.</summary>
    [Column("price")] public int seedCoin;

    [Column("time")] public int growSeconds;

    /// <summary>The harvest in coins, before any helper adds to it.</summary>
    [Column("output")] public int baseProduct;
}
