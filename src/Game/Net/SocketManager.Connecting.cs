using System.Globalization;

namespace Shopvane;

public sealed partial class SocketManager
{
    public const int CON_FREE = -2;
    public const int CON_CONNECTING = -1;
    public const int CON_SUCCESS = 0;
    public const int CON_FAIL_QUICK_REG = 1;
    public const int CON_FAIL_WEB_LOGIN = 2;
    public const int CON_FAIL_GATE = 3;
    public const int CON_FAIL_LOGIN = 4;
    public const int CON_SUCCESS_LOGIN = 5;

    public const int SOCKET_OFFLINE = 0;
    public const int SOCKET_CONNECTING = 1;
    public const int SOCKET_ONLINE = 2;

    /// <summary>Time to connect to the gate, and to be told which server to use.</summary>
    private const float GateSeconds = 15f;

    private const float EnterSeconds = 30f;

    private Routine? watch;
    private int connectResult = CON_FREE;

    public static int socketState => Instance?.connectResult switch
    {
        null or CON_FREE => SOCKET_OFFLINE,
        CON_SUCCESS => SOCKET_ONLINE,
        _ => SOCKET_CONNECTING,
    };

    public void StartTryConnect()
    {
        Disconnect();
        StartRoutine(ConnectWhenReady());
    }

    public void Disconnect()
    {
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
        var colon = Gate.LastIndexOf(':');
        if (colon < 0 || !int.TryParse(Gate.AsSpan(colon + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var port))
        {
            QxLog.Error($"'{Gate}' is no address of a game server");
            return;
        }
        connectResult = CON_CONNECTING;
        QxLog.Info("net", "SocketManager To Connect");
        NetworkManager.Self!.AwaitRedirect();
        NetworkManager.Connector.Connect(Gate[..colon], port, error =>
        {
            if (error is null)
                return;
            QxLog.Info("net", "Connection failed: " + error);
            SetConnectResult(CON_FAIL_GATE);
        });
        Watch(GateSeconds, static () => NetworkManager.Self is { AwaitsRedirect: true });
    }

    /// <summary>Called at the end of each stage of connecting. Ignored after a disconnect.</summary>
    public void SetConnectResult(int result)
    {
        if (connectResult == CON_FREE || result == connectResult)
            return;
        connectResult = result;
        switch (result)
        {
            case CON_SUCCESS_LOGIN:
                FmRequest.Send(NetProtocols.C_UI_ENTER_SERVER, "wb", DeviceInfo.Current.Language, GameCenter.IsAccountNew ? 1 : 0);
                Watch(EnterSeconds, () => connectResult == CON_SUCCESS_LOGIN);
                break;
            case CON_SUCCESS:
                Enter();
                break;
            default:
                QxLog.Info("net", $"socket connect to game logic server failed, result={result}");
                Disconnect();
                break;
        }
    }

    /// <summary>Called when the server lets the player in.</summary>
    public void EnterServerResp()
    {
        SetConnectResult(CON_SUCCESS);
        Game_Enter_Server_Response = true;
    }

    private void Enter()
    {
        watch?.Stop();
        heartBeatCount = 0;
        isToldOfNoNetwork = false;
        GameCenter.IsAccountNew = false;
        Prefs.SetString(GameRegister.PLAYERKEY_ADDRESSKEY, SocialNet.UserID.ToString(CultureInfo.InvariantCulture));
        Prefs.Save();
        QxLog.Info("net", "socket connect to game logic server success");
        foreach (var feature in Feature.All)
            feature.Entered();
    }

    private IEnumerator ConnectWhenReady()
    {
        while (GameCenter.Instance == null || GameCenter.Instance.IsInitAPITing)
            yield return null;
        QxLog.Info("socket", $"SocketManager Start: kelbId={GameCenter.Instance.kelbId}");
        if (GameCenter.Instance.kelbId != 0 && IsNetworkOpen)
            Connect();
    }

    private void Watch(float seconds, Func<bool> isStuck)
    {
        watch?.Stop();
        watch = StartRoutine(GiveUp(seconds, isStuck));
    }

    private IEnumerator GiveUp(float seconds, Func<bool> isStuck)
    {
        yield return Wait.RealSeconds(seconds);
        if (isStuck())
            SetConnectResult(CON_FAIL_LOGIN);
    }
}
