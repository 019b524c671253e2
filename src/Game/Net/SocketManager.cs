using QXFamily;

namespace Shopvane;

/// <summary>
/// The one session with the game logic server: it connects through the gate, signs in, stays alive by a heartbeat, and lets features send only while it is up.
/// Without a server address it just stays offline.
/// </summary>
public sealed partial class SocketManager : Component
{
    private const float HEART_BEAT_TIME = 60f;
    private const int MostUnanswered = 3;

    private int heartBeatCount;
    private float heartBeatTime = HEART_BEAT_TIME;
    private bool applicationPause;
    private bool isToldOfNoNetwork;

    public static SocketManager? Instance { get; private set; }

    /// <summary>Whether the server has let the player in at least once in this run.</summary>
    public static bool Game_Enter_Server_Response { get; private set; }

    /// <summary>Whether there is a game server, and a network to reach it.</summary>
    public static bool IsNetworkOpen => Gate.Length > 0 && ServiceAddresses.Current.IsNetworkOpen();

    private static string Gate => GoogleSymble.isGoogle ? ServiceAddresses.Current.GameServerAbroad : ServiceAddresses.Current.GameServer;

    public override void Awake()
    {
        Instance = this;
        NetworkManager.Make();
    }

    public override void Start() => StartTryConnect();

    public override void Update()
    {
        if (applicationPause || Gate.Length == 0)
            return;
        var isOnline = IsOnline();
        heartBeatTime -= Clock.UnscaledDelta;
        if (heartBeatTime > 0f)
            return;
        heartBeatTime = HEART_BEAT_TIME;
        if (isOnline)
        {
            FmRequest.Send(NetProtocols.C_HEART_BEAT);
            QxLog.Info("net", "HeartBeat");
        }
        if (++heartBeatCount <= MostUnanswered)
            return;
        Disconnect();
        Reconnect();
    }

    public override void OnApplicationPause(bool paused)
    {
        applicationPause = paused;
        // A payment may take the player out of the window: the connection stays. When the program ends, it is closed elsewhere.
        if (StorePanel.Instance != null || Gate.Length == 0 || App.QuitRequested)
            return;
        if (paused)
            Disconnect();
        else
            Reconnect();
    }

    /// <summary>Whether the session is up. Also notices a broken connection, and ends it.</summary>
    public static bool IsOnline()
    {
        if (socketState != SOCKET_ONLINE)
            return false;
        if (NetworkManager.Connector != null && NetworkManager.Connector.IsConnected)
            return true;
        QxLog.Info("net", "socket connection is broken");
        Instance?.Disconnect();
        return false;
    }

    /// <summary>Called when the server has answered a heartbeat.</summary>
    public static void HeartBeatResp()
    {
        QxLog.Info("net", "HeartBeatResp");
        if (Instance != null)
            Instance.heartBeatCount = 0;
    }

    /// <summary>Takes a message for the player: chat goes to the chat, everything else to the inbox. Chat under somebody else's name is dropped.</summary>
    public static void Receive(ulong srcId, ulong dstId, byte type, string content)
    {
        if (type == FmMessage.MSG_TYPE_FAMILY_FORCEEXIT)
            FamilyInfoMgr.Instance.QuitOrRemoveFamily();
        if (type is FmMessage.MSG_TYPE_FAMILY_PROMOTION or FmMessage.MSG_TYPE_FAMILY_DEMOTION && Enum.TryParse<FamilyJob>(content.Split('|')[^1], out var job))
            FamilyInfoMgr.Instance.mSelf.job = job;
        if (type != FmMessage.MSG_TYPE_CHAT)
            NotifyManager.Instance.Add(new FmMessage(srcId, dstId, type, content));
        else if (ChatMsg.Parse(content) is { } chat && chat.srcUserId == srcId)
            ChatManager.Instance.AddChat(chat);
    }

    /// <summary>Connects again. Without a network the player is asked to turn it on once, not every minute.</summary>
    private void Reconnect()
    {
        if (IsNetworkOpen || !isToldOfNoNetwork)
            TrySend(static _ => { });
        isToldOfNoNetwork = !IsNetworkOpen;
    }
}
