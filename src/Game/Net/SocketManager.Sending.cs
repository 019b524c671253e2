namespace Shopvane;

public sealed partial class SocketManager
{
    /// <summary>Brings the session up if need be.</summary>
    /// <param name="call">Gets an empty text when the caller may send, else what to tell the player.</param>
    public void TrySend(Action<string> call)
    {
        if (IsOnline())
            call("");
        else if (socketState == SOCKET_CONNECTING)
            call(Text("net_connecting"));
        else
            StartRoutine(TryConnect(call));
    }

    /// <summary>The same question before a request to the web server.</summary>
    public static void TrySendWeb(Action<string> call) => call(ServiceAddresses.Current.WebServer.Length > 0 ? "" : Text("net_turn_on"));

    public static void TryOpenWifiSetting() => WQGenericDialog.Open("", Text("net_open_settings"), Text("button_ok"), static () =>
    {
        if (GameCenter.Instance != null)
            GameCenter.Instance.ShowWifiSettingPage();
    });

    private static string Text(string key) => LanguageConfManager.GetLanguageStrByKeyT(key);

    private IEnumerator TryConnect(Action<string> call)
    {
        var center = GameCenter.Instance;
        if (!HasServer || center == null)
        {
            call(Text("net_turn_on"));
            yield break;
        }
        if (center.kelbId == 0)
            center.InitAPIT();
        while (center.IsInitAPITing)
            yield return null;
        if (!center.IsKelbIdTokenValide())
            center.GetUid();
        if (center.IsKelbIdTokenValide())
            Connect();
        while (socketState == SOCKET_CONNECTING)
            yield return null;
        call(socketState == SOCKET_ONLINE ? "" : Text("net_server_failed"));
    }
}
