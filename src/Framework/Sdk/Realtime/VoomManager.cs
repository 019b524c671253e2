using System.IO.Pipelines;

namespace QX.Vdk;

/// <summary>Keeps the connection to the realtime server, a new one for each player who signs in.</summary>
public sealed class VoomManager
{
    private static readonly PerRun<VoomManager> Only = new(static () => new VoomManager());

    public static VoomManager Singleton => Only.Value;

    /// <summary>
    /// Opens a connection for a session; null when there is no server. It has to prove who the
    /// player is before the first line, because the protocol itself doesn't.
    /// </summary>
    public Func<QXUsersession, IDuplexPipe?>? Dial { get; set; }

    /// <summary>The current client; null before the first.</summary>
    public VoomClient? VoomClient { get; private set; }

    /// <param name="initialFriendConnections">The friends whose presence the player wants to know.</param>
    /// <param name="attach">Subscribes to the client's events, before the first line comes.</param>
    public void Connect(IReadOnlyCollection<string> initialFriendConnections, Action<VoomClient> attach)
    {
        var session = DaduClientV2.Singleton.CurrentSessionObject;
        VoomClient?.Disconnect();
        VoomClient = new VoomClient(session?.PlayerId ?? "-1", DeviceInfo.Current.AppId);
        attach(VoomClient);
        if (session is not null && WQNetStatus.IsOnline() && Dial?.Invoke(session) is { } line)
            VoomClient.Connect(line, initialFriendConnections);
    }
}
