using QXNet;

namespace QXGame;

/// <summary>Owns the connection to the game server and carries out the gate's redirect: it connects to the named server and signs in there.</summary>
public sealed class NetworkManager : Component
{
    private const float LoginSeconds = 10f;

    private Routine? loginTimeOut;
    private bool logining;

    public static NetworkManager? Self { get; private set; }

    public static SocketConnector? Connector { get; private set; }

    /// <summary>Whether a redirect from the gate is due. Any other one is ignored: the server that it names gets the player's token.</summary>
    public bool AwaitsRedirect { get; private set; }

    /// <summary>The one manager, made on first use. It stays across scene loads.</summary>
    public static NetworkManager Make() => Self != null ? Self : new SceneObject("NetWorkCtrl") { KeepAcrossLoads = true }.Add<NetworkManager>();

    public override void Awake()
    {
        Self = this;
        Connector = Owner.Add<SocketConnector>();
        Connector.MessageReceived += OnMessageReceived;
    }

    public override void OnDestroy()
    {
        Self = null;
        Connector = null;
    }

    /// <summary>Called when a connection to the gate begins. A sign-in that an earlier connection left behind must not end this one.</summary>
    public void AwaitRedirect()
    {
        AwaitsRedirect = true;
        logining = false;
        loginTimeOut?.Stop();
    }

    /// <summary>Handles redirects and sign-ins. All other messages have done their work while they were read.</summary>
    private void OnMessageReceived(Response message)
    {
        if (message is ServerRedirResponse redirect)
        {
            Follow(redirect);
            return;
        }
        (SocialNet.cid, SocialNet.eid) = (message.cid, message.eid);
        if (message is LoginResponse login)
            EndLogin(login.mResult == 0);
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
            EndLogin(isAccepted: false);
            return;
        }
        QxLog.Info("net", $"Redirected Connection. Host: {redirect.mRedirHost} Port: {redirect.mRedirPort}");
        Connector!.Connect(redirect.mRedirHost, redirect.mRedirPort, error =>
        {
            if (error is not null)
                EndLogin(isAccepted: false);
            else if (GameCenter.Instance is { } center)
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
        EndLogin(isAccepted: false);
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
