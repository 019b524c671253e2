using QXNet;

namespace QXGame;

/// <summary>Owns the connection to the game server and carries out the gate's redirect: it connects to the named server and signs in there.</summary>
public sealed class NetworkManager : Component
{
    private const float LoginSeconds = 10f;

    private readonly Dictionary<Type, Action<IMessageData>> mHandlerList = [];
    private Routine? loginTimeOut;
    private bool logining;

    public static NetworkManager? Self { get; private set; }

    public static SocketConnector? Connector { get; private set; }

    /// <summary>Only an answer of the gate may send us elsewhere: the new server gets the player's token.</summary>
    public bool AwaitsRedirect { get; private set; }

    /// <summary>Made on first use; it stays across scene loads.</summary>
    public static NetworkManager Make() => Self != null ? Self : new SceneObject("NetWorkCtrl") { KeepAcrossLoads = true }.Add<NetworkManager>();

    public override void Awake()
    {
        Self = this;
        RegisterAll();
        Connector = Owner.Add<SocketConnector>();
        Connector.MessageReceived += OnMessageReceived;
        RegisterHandler<LoginResponse>(answer => EndLogin(answer.mResult == 0));
    }

    public override void OnDestroy()
    {
        Self = null;
        Connector = null;
    }

    /// <summary>Whole messages by their number, and the modules of answers that a class of their own reads.</summary>
    public static void RegisterAll()
    {
        var registry = ProtoManager.Instance;
        registry.AddProtocol<ServerRedirResponse>(Response.Redirect, 0);
        Add<LoginResponse>(NetProtocols.LOGIN_GAME_RESP);
        Add<LiteResponse>(NetProtocols.GAME_NETLOGIC_RESP);
        Add<ChatResponse>(NetProtocols.CHAT_RESPONSE);
        Add<ChatBroardcastResponse>(NetProtocols.CHAT_BROARDCAST_RESPONSE);
        Add<FamilyHintResponse>(NetProtocols.UI_TYPE_HINT_MSG);
        Add<FamilyGetListResponse>(NetProtocols.UI_TYPE_VIEW_ALLY_LIST);
        Add<FamilyCreationResponse>(NetProtocols.C_UI_CREATE_ALLY);
        Add<FamilyInfoResponse>(NetProtocols.UI_TYPE_VIEW_ALLY);
        Add<FamilyChatResponse>(NetProtocols.UI_TYPE_VIEW_ALLY_CHAT);
        Add<FamilyMemberInfoResponse>(NetProtocols.UI_TYPE_VIEW_ALLY_ROLES);
        Add<FamilyTaskResponse>(NetProtocols.UI_TYPE_VIEW_ALLY_TASK);
        Add<FamilyRedPackResponse>(NetProtocols.UI_TYPE_VIEW_RED_ROLES);
        Add<ServerTimeResponse>(NetProtocols.UI_TYPE_SYS_TIME);
        Add<RankingResponse>(NetProtocols.UI_TYPE_VIEW_RANK);

        void Add<T>(uint message) where T : Response, new() => registry.AddProtocol<T>(NetProtocols.MESSAGE_PROTOCOL, message);
    }

    /// <summary>Hands every message of a class to a handler, once it is read. Most classes do their work while they are read.</summary>
    public void RegisterHandler<T>(Action<T> handler) where T : IMessageData => mHandlerList[typeof(T)] = message => handler((T)message);

    /// <summary>A connection to the gate begins. A sign-in that an earlier one left behind must not end this one.</summary>
    public void AwaitRedirect()
    {
        AwaitsRedirect = true;
        logining = false;
        loginTimeOut?.Stop();
    }

    private void OnMessageReceived(IMessageData message)
    {
        if (message is ServerRedirResponse redirect)
            Follow(redirect);
        else if (mHandlerList.TryGetValue(message.GetType(), out var handler))
            handler(message);
    }

    private void Follow(ServerRedirResponse redirect)
    {
        if (!AwaitsRedirect)
        {
            QxLog.Warning("A redirect that nobody asked for was not followed");
            return;
        }
        AwaitsRedirect = false;
        logining = true;
        if (!IsAllowed(redirect))
        {
            QxLog.Warning($"The gate may not send players to {redirect.mRedirHost}:{redirect.mRedirPort}");
            EndLogin(false);
            return;
        }
        QxLog.Info("net", $"Redirected Connection. Host: {redirect.mRedirHost} Port: {redirect.mRedirPort}");
        Connector!.Connect(redirect.mRedirHost, redirect.mRedirPort, error =>
        {
            if (error is not null)
            {
                EndLogin(false);
                return;
            }
            if (GameCenter.Instance is { } center)
                Connector.Send(new LoginRequest(center.kelbId, center.token));
        });
        loginTimeOut = StartRoutine(LoginTimeOut());
    }

    private static bool IsAllowed(ServerRedirResponse redirect)
    {
        var hosts = ServiceAddresses.Current.GameServerHosts;
        return redirect.mRedirPort is >= 1 and <= 65535 && (hosts.Count == 0 || hosts.Contains(redirect.mRedirHost, StringComparer.OrdinalIgnoreCase));
    }

    private IEnumerator LoginTimeOut()
    {
        yield return Wait.RealSeconds(LoginSeconds);
        if (logining)
            QxLog.Info("net", "login redirect server timeout");
        EndLogin(false);
    }

    private void EndLogin(bool isAccepted)
    {
        if (!logining)
            return;
        logining = false;
        QxLog.Info("net", isAccepted ? "now, can enter game server" : "connect esb server failed");
        SocketManager.Instance?.SetConnectResult(isAccepted ? SocketManager.CON_SUCCESS_LOGIN : SocketManager.CON_FAIL_LOGIN);
    }
}
