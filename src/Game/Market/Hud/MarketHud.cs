namespace Shopvane;

/// <summary>The screen from which the player runs the market.</summary>
public partial class MarketHud : Component
{
    /// <summary>A friend's market is on the screen.</summary>
    public static bool isVisitMode;
}
