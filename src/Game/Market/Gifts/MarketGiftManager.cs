namespace Shopvane;

/// <summary>What the market sells for money.</summary>
public static class MarketGiftManager
{
    private static readonly PerRun<List<MarketGift>> Gifts = new(static () =>
        Assets.Load<TextAsset>("config/market/Asset_MarketGift") is { } table
            ? [.. new XmlTable(table).Rows<MarketGift>("MarketGifts>0>MarketGift")]
            : []);

    public static MarketGift? GetMarketGiftConf(int id) => Gifts.Value.Find(gift => gift.id == id);

    public static MarketGift? GetMarketGiftConfByType(MarketGiftType type) => Gifts.Value.Find(gift => gift.type == type);

    /// <summary>Today's share of a month card can be collected.</summary>
    public static bool IsShareWaiting => GetMarketGiftConfByType(MarketGiftType.Xianjin)?.CollectToday() == true;

    /// <summary>The same among what the book collects.</summary>
    public static IEnumerable<Deed> Deeds() => GetMarketGiftConfByType(MarketGiftType.Xianjin) is { } card && card.CollectToday()
        ? [new Deed("month-card", "month-card", GameText.Of("ui_MonthGift"), 1, 1)
        {
            Rewards = Prize.Amounts(card.TodaysGoods),
            Collect = place => card.Collect(place.Position),
        }]
        : [];

    /// <summary>Only a month's gift has a window of its own.</summary>
    public static WQDialog? OpenMarketGift(MarketGiftType type)
    {
        if (GetMarketGiftConfByType(type) is not { isMonth: true } gift || WQUIManager.Instance?.OpenCustomDialog<MarketGiftPanel>() is not { } panel)
            return null;
        panel.Setup(gift);
        return panel.Get<WQDialog>();
    }
}
