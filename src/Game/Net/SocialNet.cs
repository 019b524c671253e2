namespace Shopvane;

/// <summary>The game's web server: who the player is to it, and the checks that every feature makes before and after a request.</summary>
public partial class SocialNet : Component
{
    private const int FirstError = 400;

    private static readonly KeptNumber<ulong> userId = new("QxPlayerKey");

    /// <summary>The server line's own numbers of this player, told with every answer.</summary>
    public static uint cid { get; set; }

    public static uint eid { get; set; }

    /// <summary>0 until an account is known.</summary>
    public static ulong UserID
    {
        get => userId.Value;
        set => userId.Value = value;
    }

    /// <summary>The web server can be used. Nothing is asked of it at present, so nothing that needs it opens.</summary>
    public static bool isOnline => WQNetStatus.IsOnline();

    /// <summary>What the last refused or failed request would tell the player.</summary>
    public static string sendWithCheckResult { get; private set; } = "";

    /// <summary>The game's number at the publisher's servers, which is also a folder there.</summary>
    public const int GameID = 5065;

    /// <summary>The same of the overseas edition.</summary>
    public const int GameID_GP = 100046;

    /// <summary>The server's address, without a path; empty when there is none.</summary>
    public static string ip => (GoogleSymble.isGoogle ? ServiceAddresses.Current.WebServerAbroad : ServiceAddresses.Current.WebServer).TrimEnd('/');

    public static string WEB_URL => ip + "/Vandrel/Tobo";

    public static SocialNet? Instance { get; private set; }

    public override void Awake() => WQGameManager.VisitModeChanged += ShowHelpers;

    public override void Start()
    {
        Instance = this;
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnWorldLoaded;
    }

    public override void OnDestroy()
    {
        WQGameManager.VisitModeChanged -= ShowHelpers;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        HaoYouBangZhuDialog.saveSteal();
    }

    /// <summary>Says goodbye to the game server. Whatever changed since the game was saved a moment ago is written too.</summary>
    public override void OnApplicationQuit()
    {
        FmRequest.Send(NetProtocols.C_EXIT_SERVER);
        SocketManager.Instance?.Disconnect();
        HaoYouBangZhuDialog.saveSteal();
        if (WQGameManager.UserBlobSaveRequested && !WQGameManager.CorruptBlobDetected && !WQGameManager.UserBlobSavePaused && WQGameManager.Instance != null)
            WQGameManager.Instance.SaveUserBlob(true);
    }

    /// <summary>
    /// Asks whether a form may go to the web server. When not, the handler gets null and the reason stands in
    /// <see cref="sendWithCheckResult"/>.
    /// </summary>
    public static bool sendWithCheck(Action<HTTP.Request?>? requestHandler, string paramStr, params object[] args)
    {
        sendWithCheckResult = "";
        SocketManager.TrySendWeb(refusal =>
        {
            if (refusal.Length == 0)
            {
                send(requestHandler, paramStr, args);
                return;
            }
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
        var text = GameText.Of("net_failed");
        if (isTip)
            ToasterHelper.ShowInfoToaster(text);
        else if (sendWithCheckResult.Length == 0)
            sendWithCheckResult = text;
        return true;
    }

    private static void OnWorldLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        // From here on only what goes wrong is worth a line in a player's log.
        if (!DebugHelp.isDebug())
            QxLog.tags.Value.Clear();
        EverydayWorkManager.Instance.RaiseWorkTaskDone(EverydayWorkType.登录游戏);
        GameCenter.UpdateUserInfo(GameRegister.getPlayerName(), "");
    }

    /// <summary>The player's builders and truck stay at home.</summary>
    private static void ShowHelpers(bool isVisit)
    {
        BuildingHeroController.Instance?.setVisible(!isVisit);
        if (MoveTruckIns.GetInstance() is { } truck && truck != null)
            truck.setTruckMusic(isVisit, !isVisit);
    }
}
