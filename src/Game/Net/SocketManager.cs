using System.Globalization;
using QXGame;

namespace Shopvane;

/// <summary>
/// The one session with the game logic server: it connects through the gate, signs in, stays alive by a heartbeat, and lets
/// features send only while it is up. Without a server address it stays offline in peace.
/// </summary>
public sealed partial class SocketManager : Component
{
    public const int CON_FREE = -2;
    public const int CON_CONNECTING = -1;
    public const int CON_SUCCESS = 0;
    public const int CON_FAIL_GATE = 3;
    public const int CON_FAIL_LOGIN = 4;
    public const int CON_SUCCESS_LOGIN = 5;

    public const int SOCKET_OFFLINE = 0;
    public const int SOCKET_CONNECTING = 1;
    public const int SOCKET_ONLINE = 2;

    private const float HEART_BEAT_TIME = 60f;
    private const int MostUnanswered = 3;
    private const float GateSeconds = 10f;
    private const float EnterSeconds = 30f;

    private Routine? watch;
    private int connectResult = CON_FREE;
    private int heartBeatCount;
    private float heartBeatTime = HEART_BEAT_TIME;
    private bool applicationPause;

    public static SocketManager? Instance { get; private set; }

    public static int socketState { get; private set; }

    /// <summary>The server has let the player in at least once in this run.</summary>
    public static bool Game_Enter_Server_Response { get; private set; }

    private static bool HasServer => ServiceAddresses.Current.GameServer.Length > 0;

    public override void Awake()
    {
        Instance = this;
        NetworkManager.Make();
        LiteResponse.OnCode(NetProtocols.C_UI_ENTER_SERVER, _ =>
        {
            Game_Enter_Server_Response = true;
            SetConnectResult(CON_SUCCESS);
        });
        LiteResponse.OnCode(NetProtocols.C_HEART_BEAT, _ => heartBeatCount = 0);
        LiteResponse.OnCode(NetProtocols.C_UI_LOAD_PLAYER_INFORMATION, static _ =>
            FmRequest.Send(NetProtocols.C_UI_ADD_MARKET, "iw", SuperMarketMgr.Instance.mPrise, GameRegister.getPlayerName()));
    }

    public override void Start() => StartRoutine(ConnectWhenReady());

    public override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    public override void Update()
    {
        if (applicationPause || !HasServer)
            return;
        var isOnline = IsOnline();
        heartBeatTime -= Clock.UnscaledDelta;
        if (heartBeatTime > 0f)
            return;
        heartBeatTime = HEART_BEAT_TIME;
        if (isOnline)
            FmRequest.Send(NetProtocols.C_HEART_BEAT);
        if (++heartBeatCount <= MostUnanswered)
            return;
        Disconnect();
        TrySend(static _ => { });
    }

    public override void OnApplicationPause(bool paused)
    {
        applicationPause = paused;
        if (StorePanel.Instance != null || !HasServer)
            return;
        if (paused)
            Disconnect();
        else
            TrySend(static _ => { });
    }

    public override void OnApplicationQuit()
    {
        FmRequest.Send(NetProtocols.C_EXIT_SERVER);
        Disconnect();
    }

    /// <summary>Also notices a connection that broke.</summary>
    public static bool IsOnline()
    {
        if (socketState != SOCKET_ONLINE)
            return false;
        if (NetworkManager.Connector != null && NetworkManager.Connector.IsConnected)
            return true;
        QxLog.Info("net", "socket connection is broken");
        if (Instance != null)
            Instance.Disconnect();
        return false;
    }

    public void Disconnect()
    {
        socketState = SOCKET_OFFLINE;
        connectResult = CON_FREE;
        watch?.Stop();
        if (NetworkManager.Connector != null)
            NetworkManager.Connector.Disconnect();
    }

    /// <summary>Begins a connection, unless one is under way.</summary>
    public void Connect()
    {
        if (connectResult != CON_FREE || NetworkManager.Connector == null)
            return;
        var address = ServiceAddresses.Current.GameServer;
        var colon = address.LastIndexOf(':');
        if (colon < 0 || !int.TryParse(address.AsSpan(colon + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var port))
            return;
        socketState = SOCKET_CONNECTING;
        connectResult = CON_CONNECTING;
        QxLog.Info("net", "SocketManager To Connect");
        NetworkManager.Make().AwaitsRedirect = true;
        NetworkManager.Connector.Connect(address[..colon], port, error =>
        {
            if (error is null)
                return;
            QxLog.Info("net", "Connection failed: " + error);
            SetConnectResult(CON_FAIL_GATE);
        });
        // A gate that takes the connection and says nothing is no gate.
        Watch(CON_CONNECTING, GateSeconds + GateSeconds);
    }

    /// <summary>Every stage tells here how it ended. What comes after a reset is ignored.</summary>
    public void SetConnectResult(int result)
    {
        if (connectResult == CON_FREE || result == connectResult)
            return;
        connectResult = result;
        switch (result)
        {
            case CON_SUCCESS_LOGIN:
                FmRequest.Send(NetProtocols.C_UI_ENTER_SERVER, "wb", DeviceInfo.Current.Language, Prefs.GetInt("QXServerRegister"));
                Watch(CON_SUCCESS_LOGIN, EnterSeconds);
                break;
            case CON_SUCCESS:
                watch?.Stop();
                socketState = SOCKET_ONLINE;
                heartBeatCount = 0;
                Prefs.SetInt("QXServerRegister", 0);
                Prefs.SetString("QxAddressKey", SocialNet.UserID.ToString(CultureInfo.InvariantCulture));
                Prefs.Save();
                QxLog.Info("net", "socket connect to game logic server success");
                break;
            default:
                QxLog.Info("net", $"socket connect to game logic server failed, result={result}");
                Disconnect();
                break;
        }
    }

    private IEnumerator ConnectWhenReady()
    {
        while (!ServerManager.serverChooseComlete || GameCenter.Instance == null || GameCenter.Instance.IsInitAPITing)
            yield return null;
        if (HasServer && GameCenter.Instance.kelbId != 0)
            Connect();
    }

    private void Watch(int stage, float seconds)
    {
        watch?.Stop();
        watch = StartRoutine(GiveUp(stage, seconds));
    }

    private IEnumerator GiveUp(int stage, float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        if (connectResult == stage)
            SetConnectResult(CON_FAIL_LOGIN);
    }
}
