namespace Shopvane;

/// <summary>What a money tree of one level costs, how long it grows and what it bears.</summary>
public sealed class MoneyTreeConfig
{
    [Column("level")] public int lv;

    /// <summary>Coins to plant it.</summary>
    [Column("price")] public int seedCoin;

    [Column("time")] public int growSeconds;

    /// <summary>Coins, before anybody helps.</summary>
    [Column("output")] public int baseProduct;
}
