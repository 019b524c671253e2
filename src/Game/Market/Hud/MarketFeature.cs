namespace Shopvane;

/// <summary>What a button of the market's HUD leads to.</summary>
public enum MarketFeature
{
    /// <summary>Something that is always there.</summary>
    None,

    Stars,
    BiggerMarket,
    Skills,
    Decoration,

    /// <summary>Shops and houses of the street.</summary>
    Buildings,

    GoodsFactory,
    Welfare,
    DailyWork,
    DailyWheel,
    LuckyDraw,
    Ranking,
    Friends,
    Cars,
    Robot,
    MonthGift,
}
