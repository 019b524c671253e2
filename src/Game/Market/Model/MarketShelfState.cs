namespace Shopvane;

/// <summary>What a shelf is doing.</summary>
public enum MarketShelfState
{
    NONE = 0,
    HotSell = 1,
    Restock = 2,
    RestockEnd = 3,
    Upgrade = 4,
    OnSell = 5,
}
