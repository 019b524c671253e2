namespace Shopvane;

/// <summary>What a welfare pack contains, and its pay point.</summary>
public sealed class AwardItem
{
    public int id, giftId, PayId;

    /// <summary>Null for the praise fund, whose rows are collected one by one.</summary>
    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? nowItmes;

    /// <summary>What a pack for a month brings each day.</summary>
    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? nextItems;

    /// <summary>What the player gets right after the payment. Coins alone grow as in Mr Finch's shop, and those beside gems as in gift packages.</summary>
    public List<Currency.Item> Goods => nowItmes is [_] ? PackageSale.Grown(nowItmes) : DailyCoins.Grown(nowItmes ?? []);
}
