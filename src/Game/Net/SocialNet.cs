using System.Globalization;

namespace Shopvane;

/// <summary>The game's web server: who the player is to it, and the checks that every feature makes before and after a request.</summary>
public class SocialNet : Component
{
    private const int FirstError = 400;

    private const string playerKey = "QxPlayerKey";

    private static ulong _userId;

    /// <summary>The server line's own numbers of this player, told with every answer.</summary>
    public static uint cid { get; set; }

    public static uint eid { get; set; }

    /// <summary>0 until an account is known.</summary>
    public static ulong UserID
    {
        get
        {
            if (_userId == 0)
                ulong.TryParse(Prefs.GetString(playerKey), NumberStyles.None, CultureInfo.InvariantCulture, out _userId);
            return _userId;
        }
        set
        {
            if (value == UserID)
                return;
            _userId = value;
            Prefs.SetString(playerKey, value.ToString(CultureInfo.InvariantCulture));
            Prefs.Save();
        }
    }

    /// <summary>What the last refused or failed request would tell the player.</summary>
    public static string sendWithCheckResult { get; private set; } = "";

    /// <summary>The server's address, without a path.</summary>
    public static string ip => ServiceAddresses.Current.WebServer.TrimEnd('/');

    public static string WEB_URL => ip + "/Vandrel/Tobo";

    public override void Start() => WQEntityChunkManager.LoadAddedEntitiesComplete += OnWorldLoaded;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;

    /// <summary>
    /// Asks whether a form may go to the web server. When not, the handler gets null and the reason stands in
    /// <see cref="sendWithCheckResult"/>. The server takes no forms any more: one that may go is dropped, and its handler hears nothing.
    /// </summary>
    public static bool sendWithCheck(Action<HTTP.Request?>? requestHandler, string paramStr, params object[] args)
    {
        sendWithCheckResult = "";
        SocketManager.TrySendWeb(refusal =>
        {
            if (refusal.Length == 0)
                return;
            sendWithCheckResult = refusal;
            QxLog.Info("net", "TrySendWeb result: " + refusal);
            requestHandler?.Invoke(null);
        });
        return true;
    }

    /// <summary>Every handler asks this first and stops when it is true.</summary>
    /// <param name="request">As the handler got it.</param>
    /// <param name="isTip">Tells the player at once.</param>
    public static bool checkRequestForErrors(HTTP.Request? request, bool isTip)
    {
        if (request is { isDone: true, response.status: < FirstError })
            return false;
        var text = LanguageConfManager.GetLanguageStrByKeyT("net_failed");
        if (isTip)
            ToasterHelper.ShowInfoToaster(text);
        else if (sendWithCheckResult.Length == 0)
            sendWithCheckResult = text;
        return true;
    }

    private static void OnWorldLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        EverydayWorkManager.Instance.RaiseWorkTaskDone(EverydayWorkType.登录游戏);
    }
}
