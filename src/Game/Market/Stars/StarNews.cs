namespace Shopvane;

/// <summary>What a notice says about a star.</summary>
public enum StarNews
{
    Coming,
    Unlocked,
    Bought,
    FoundNothing,
    Friendship,
}
