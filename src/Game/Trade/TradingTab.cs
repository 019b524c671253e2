namespace Shopvane;

public enum TradingTab
{
    Global = 0,
    Friends = 1,

    /// <summary>The player's own stall.</summary>
    Sell = 2,
}
