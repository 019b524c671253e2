namespace Shopvane;

/// <summary>What the user-data service knows of a friend at a network.</summary>
public sealed record FriendTraits
{
    /// <summary>Our games that the friend plays.</summary>
    public IReadOnlyCollection<QXApps> PlayedApps { get; init; } = [];

    /// <summary>How likely the friend is to accept an invitation; -1 if unknown.</summary>
    public float installLiklihood { get; init; } = -1f;

    /// <summary>How likely the friend is to leave the game.</summary>
    public float churnLiklihood { get; init; }

    /// <summary>When the friend has played last, in Unix seconds; 0 for never.</summary>
    public long lastPlayTimeStamp { get; init; }
}
