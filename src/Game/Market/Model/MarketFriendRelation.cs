namespace Shopvane;

/// <summary>What somebody is to the player.</summary>
public enum MarketFriendRelation
{
    Stranger = 0,
    Requested = 1,
    Friend = 2,
}
