namespace QX.Vdk;

/// <summary>A network that carries requests between friends, such as gifts and invitations.</summary>
public interface IRequestChannel : IConnectChannel
{
    /// <param name="answer">Gets the requests that wait for the player; null when they can't be loaded.</param>
    void GetRequests(Action<IReadOnlyCollection<SocialRequest>?> answer);

    void DeleteRequest(string requestId);

    /// <param name="friends">The recipients' ids at the network; null lets the player choose there.</param>
    /// <param name="answer">Gets the recipients; null when nothing was sent.</param>
    void Request(IReadOnlyCollection<string>? friends, string title, string body, OrderedMap data, Action<IReadOnlyCollection<string>?> answer);
}
