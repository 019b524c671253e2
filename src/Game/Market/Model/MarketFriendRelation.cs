namespace Shopvane;

/// <summary>How somebody stands to the player.</summary>
public enum MarketFriendRelation
{
    Stranger = 0,
    Requested = 1,
    Friend = 2,
}
