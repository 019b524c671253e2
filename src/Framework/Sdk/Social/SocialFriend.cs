namespace QX.Vdk;

/// <summary>A friend of the player at some network.</summary>
/// <param name="UserId">The friend's id at the network.</param>
/// <param name="Picture">The address of a picture; may be empty.</param>
/// <param name="PlaysGame">Whether the friend has this game, according to the network.</param>
public sealed record SocialFriend(VDKSNID Network, string UserId, string Name, string Picture = "", bool PlaysGame = false)
{
    /// <summary>The friend's account at our services; empty while it isn't known.</summary>
    public string Qid { get; init; } = "";

    /// <summary>The friend's player id in this game; empty if the friend doesn't play it.</summary>
    public string PlayerId { get; init; } = "";
}
