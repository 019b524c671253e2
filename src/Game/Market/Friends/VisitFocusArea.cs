namespace Shopvane;

/// <summary>What the player wants to see of a friend's market.</summary>
public enum VisitFocusArea
{
    Market = 0,
    Parks = 1,
    Shops = 2,
    Houses = 3,
}
