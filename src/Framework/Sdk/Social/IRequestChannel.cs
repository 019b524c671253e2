namespace QX.Vdk;

/// <summary>A network that brings requests, such as gifts and invitations, from friend to friend.</summary>
public interface IRequestChannel : IConnectChannel
{
    /// <param name="answer">Gets those that wait for the player; null when they can't be had.</param>
    void GetRequests(Action<IReadOnlyCollection<SocialRequest>?> answer);

    void DeleteRequest(string requestId);

    /// <param name="friends">By their ids at the network; null lets the player choose there.</param>
    /// <param name="answer">Gets to whom it went; null when nothing was sent.</param>
    void Request(IReadOnlyCollection<string>? friends, string title, string body, OrderedMap data, Action<IReadOnlyCollection<string>?> answer);
}
