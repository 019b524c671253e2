namespace QX.Vdk;

/// <summary>A friend of the player's at a network.</summary>
/// <param name="UserId">The friend's id at the network.</param>
/// <param name="Picture">An address; may be empty.</param>
/// <param name="PlaysGame">The network says that the friend has this game.</param>
public sealed record SocialFriend(VDKSNID Network, string UserId, string Name, string Picture = "", bool PlaysGame = false)
{
    /// <summary>The account at our services; empty while unknown.</summary>
    public string Qid { get; init; } = "";

    /// <summary>Who the friend is in this game; empty for who doesn't play it.</summary>
    public string PlayerId { get; init; } = "";
}
