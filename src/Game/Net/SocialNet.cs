namespace Shopvane;

/// <summary>The player's id at the game's servers, and what these are told when the game begins, runs and ends.</summary>
public partial class SocialNet : Component
{
    private static readonly KeptNumber<ulong> userId = new("QxPlayerKey");

    /// <summary>The date that the game takes for today; null until the farm has loaded.</summary>
    private DateTime? day;

    /// <summary>Raised when the date changes while the game is open.</summary>
    public static event Action? NewDay;

    /// <summary>
    /// The player's account at the game server and the web server; 0 until it is known. All other services use another number,
    /// <see cref="WQGameManager.PlayerID"/>.
    /// </summary>
    public static ulong UserID
    {
        get => userId.Value;
        set => userId.Value = value;
    }

    /// <summary>With <see cref="eid"/>, where the game server reaches this player; 0 before its first answer.</summary>
    public static uint cid { get; internal set; }

    public static uint eid { get; internal set; }

    /// <summary>The web server's address, without a path; empty when there is none.</summary>
    public static string ip => (GoogleSymble.isGoogle ? ServiceAddresses.Current.WebServerAbroad : ServiceAddresses.Current.WebServer).TrimEnd('/');

    public static string WEB_URL => ip + "/Vandrel/Tobo";

    /// <summary>Some features count days by the player's clock, others by the game server's. A new day has only begun once both say so.</summary>
    private static DateTime Today => (WQTime.getServerTime() is var there && there < Clock.LocalNow ? there : Clock.LocalNow).Date;

    public override void Awake()
    {
        WQEngineNotifications.InventoryCurrencyChangedEvent += OnInventoryCurrencyChanged;
        FriendSystemManager.FriendsChanged += LearnFriends;
    }

    public override void Start() => WQEntityChunkManager.LoadAddedEntitiesComplete += OnWorldLoaded;

    public override void Update()
    {
        if (day is null || day == Today || WQGameManager.VisitMode || WQGameManager.VisitModeLoading)
            return;
        day = Today;
        WQEngineNotifications.RaiseDeed(DeedKind.CameIn);
        NewDay?.Invoke();
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.InventoryCurrencyChangedEvent -= OnInventoryCurrencyChanged;
        FriendSystemManager.FriendsChanged -= LearnFriends;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        HaoYouBangZhuDialog.saveSteal();
    }

    /// <summary>Says goodbye to the game server.</summary>
    public override void OnApplicationQuit()
    {
        FmRequest.Send(NetProtocols.C_EXIT_SERVER);
        SocketManager.Instance?.Disconnect();
        HaoYouBangZhuDialog.saveSteal();
    }

    /// <summary>
    /// Fetches the list of friends, and how many of them came by invitation. The player hasn't asked for this, so it waits for a connection without a notice.
    /// </summary>
    private static void LearnFriends() => WQGameManager.Instance?.StartRoutine(AskForFriends());

    private static IEnumerator AskForFriends()
    {
        while (!PaymentSDK.IsNetworkOpen() || GameCenter.Instance is null or { IsInitAPITing: true })
            yield return Wait.RealSeconds(1f);
        Haoyou.RefreshFriends();
        InviteRewards.Ask();
    }

    private void OnWorldLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        // From here on only warnings and errors are worth a line in a player's log.
        if (!DebugHelp.isDebug())
            QxLog.tags.Value.Clear();
        day = Today;
        WQEngineNotifications.RaiseDeed(DeedKind.CameIn);
        GameCenter.UpdateUserInfo(GameRegister.getPlayerName(), "");
        LearnFriends();
        HaoYouBangZhuDialog.Ask();
        StartRoutine(SendData());
        StartRoutine(ShopTables.Refresh());
    }
}
