namespace Shopvane;

/// <summary>What a long task asks for.</summary>
public enum MainTaskKind
{
    Praise = 0,
    MarketSize = 1,
    GoodsOrdered = 2,
    GoodsLaid = 3,
    GoodsLevel = 4,
    ShelfLevel = 5,
    Shop = 6,
    House = 7,
    Star = 8,
    Decoration = 9,
}
