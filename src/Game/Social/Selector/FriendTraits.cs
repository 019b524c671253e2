namespace Shopvane;

/// <summary>What the user-data service knows of a friend at a network.</summary>
public sealed record FriendTraits
{
    /// <summary>Our games that the friend plays.</summary>
    public IReadOnlyCollection<QXApps> PlayedApps { get; init; } = [];

    /// <summary>Whether an invitation would be welcome; -1 for unknown.</summary>
    public float installLiklihood { get; init; } = -1f;

    /// <summary>Whether the friend is about to leave the game.</summary>
    public float churnLiklihood { get; init; }

    /// <summary>Unix seconds; 0 for never.</summary>
    public long lastPlayTimeStamp { get; init; }
}
