namespace Shopvane;

public sealed partial class SocketManager
{
    /// <summary>Since the network was there last.</summary>
    private static readonly PerRun<bool> isAskedForNetwork = new(static () => false);

    /// <summary>Brings the session up if need be.</summary>
    /// <param name="call">Gets an empty text when the caller may send, else what to tell the player.</param>
    public void TrySend(Action<string> call)
    {
        if (socketState == SOCKET_CONNECTING || GameCenter.Instance is { IsInitAPITing: true })
            call(GameText.Of("net_connecting"));
        else if (IsOnline())
            call("");
        else
            StartRoutine(TryConnect(call));
    }

    /// <summary>The same question before a request to the web server.</summary>
    public static void TrySendWeb(Action<string> call)
    {
        if (!ServiceAddresses.Current.IsNetworkOpen())
        {
            AskForNetwork(call);
            return;
        }
        isAskedForNetwork.Value = false;
        if (SocialNet.ip.Length == 0)
            call(GameText.Of("net_server_failed"));
        else
            call(GameCenter.Instance is { IsInitAPITing: true } ? GameText.Of("net_connecting") : "");
    }

    public static void TryOpenWifiSetting() => Question.Ask("", GameText.Of("net_open_settings"), GameCenter.ShowWifiSettingPage, "button_ok");

    /// <summary>The window comes once: much of what asks does so by itself, again and again.</summary>
    private static void AskForNetwork(Action<string> call)
    {
        call(GameText.Of("net_turn_on"));
        if (!isAskedForNetwork.Value)
            TryOpenWifiSetting();
        isAskedForNetwork.Value = true;
    }

    private IEnumerator TryConnect(Action<string> call)
    {
        if (!ServiceAddresses.Current.IsNetworkOpen())
        {
            AskForNetwork(call);
            yield break;
        }
        var center = GameCenter.Instance;
        if (Gate.Length == 0 || center == null)
        {
            call(GameText.Of("net_server_failed"));
            yield break;
        }
        if (!center.IsKelbIdTokenValide())
            center.InitAPIT();
        while (center.IsInitAPITing)
            yield return null;
        if (!center.IsKelbIdTokenValide())
            center.GetUid();
        if (center.IsKelbIdTokenValide())
            Connect();
        while (socketState == SOCKET_CONNECTING)
            yield return null;
        call(socketState == SOCKET_ONLINE ? "" : GameText.Of("net_server_failed"));
    }
}
