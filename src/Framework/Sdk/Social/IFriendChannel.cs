namespace QX.Vdk;

/// <summary>A network that knows the player's friends.</summary>
public interface IFriendChannel : IConnectChannel
{
    /// <param name="answer">Gets null when they can't be loaded.</param>
    void Friends(Action<IReadOnlyCollection<SocialFriend>?> answer);
}
