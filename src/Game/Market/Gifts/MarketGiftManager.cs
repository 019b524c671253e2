namespace Shopvane;

/// <summary>What the market sells for money.</summary>
public static class MarketGiftManager
{
    private static readonly PerRun<List<MarketGift>> Gifts = new(static () =>
        Assets.Load<TextAsset>("config/market/Asset_MarketGift") is { } table
            ? [.. new XmlTable(table).Rows<MarketGift>("MarketGifts>0>MarketGift")]
            : []);

    /// <summary>Whether today's gift of the month card waits to be collected.</summary>
    public static bool IsShareWaiting => GetMarketGiftConfByType(MarketGiftType.Xianjin)?.CollectToday() == true;

    public static MarketGift? GetMarketGiftConf(int id) => Gifts.Value.Find(gift => gift.id == id);

    public static MarketGift? GetMarketGiftConfByType(MarketGiftType type) => Gifts.Value.Find(gift => gift.type == type);

    /// <summary>The gift of the month card as a line of the book, which can collect it, too.</summary>
    public static IEnumerable<Deed> Deeds() => GetMarketGiftConfByType(MarketGiftType.Xianjin) is { } card && card.CollectToday()
        ? [new Deed("month-card", "month-card", GameText.Of("ui_MonthGift"), 1, 1)
        {
            Rewards = Prize.Amounts(card.TodaysGoods),
            Collect = place => card.Collect(place.Position),
        }]
        : [];

    /// <summary>Opens the window of the month card; other offers have none here.</summary>
    public static WQDialog? OpenMarketGift(MarketGiftType type)
    {
        if (GetMarketGiftConfByType(type) is not { isMonth: true } gift || WQUIManager.Instance?.OpenCustomDialog<MarketGiftPanel>() is not { } panel)
            return null;
        panel.Setup(gift);
        return panel.Get<WQDialog>();
    }
}
