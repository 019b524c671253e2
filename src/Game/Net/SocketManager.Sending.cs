namespace Shopvane;

public sealed partial class SocketManager
{
    /// <summary>Whether the player has been asked to turn on the network since there last was one.</summary>
    private static readonly PerRun<bool> isAskedForNetwork = new(static () => false);

    /// <summary>Connects if need be, then tells the caller whether to send.</summary>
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

    /// <summary>Tells the caller whether to send a request to the web server.</summary>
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

    /// <summary>Asks the player to turn on the network, but only once: many requests are sent without the player's doing.</summary>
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
