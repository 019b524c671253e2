namespace Shopvane;

/// <summary>What a notice tells of a star.</summary>
public enum StarNews
{
    Coming,
    Unlocked,
    Bought,
    FoundNothing,
    Friendship,
}
