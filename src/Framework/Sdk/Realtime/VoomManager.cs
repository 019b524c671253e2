using System.IO.Pipelines;

namespace QX.Vdk;

/// <summary>Keeps the line to the realtime server, one for each player who signs in.</summary>
public sealed class VoomManager
{
    private static readonly PerRun<VoomManager> Only = new(static () => new VoomManager());

    public static VoomManager Singleton => Only.Value;

    /// <summary>
    /// Opens a line for who is signed in; null when there is no server. It has to prove who that is before the first word: the protocol
    /// itself only claims it.
    /// </summary>
    public Func<QXUsersession, IDuplexPipe?>? Dial { get; set; }

    /// <summary>The current client; null before the first.</summary>
    public VoomClient? VoomClient { get; private set; }

    /// <param name="initialFriendConnections">Whom the player follows.</param>
    /// <param name="attach">Subscribes before the first line comes.</param>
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
