namespace Shopvane;

/// <summary>
/// The hub of the running game: it brings up the managers, the HUD and the world, steps saves and posted work each frame,
/// and can tear everything down and start again.
/// </summary>
public partial class WQGameManager : Component
{
    /// <summary>Objects of services that go on while the game restarts.</summary>
    private static readonly string[] ReloadNodeBlacklist =
    [
        "StoreFrontListener", "EconomyTimer", "EconomyManager", "MobileEconomyListenerProxy", "FetchCatalogRemoteRequestListener",
        "FetchCurrenciesAndGoodsRemoteRequestListener", "FetchPlayerDetailsRemoteRequestListener", "ScreenPurchaseRemoteRequestListener",
        "PrepareIncentiveRemoteRequestListener", "ApplyIncentiveRemoteRequestListener", "ApplyCouponRemoteRequestListener",
        "CustomAttributesRemoteRequestListener", "FetchStartupDataRemoteRequestListener", "FetchRealMoneyPurchasesRemoteRequestListener",
        "RunStartupGenericRequestListener", "FetchStartupGenericRequestListener", "PlayGames_QueueRunner",
    ];

    /// <summary>Template of the managers, which are made before anything else of the scene starts.</summary>
    public SceneObject? managers;

    /// <summary>The HUD's scenes, loaded in this order.</summary>
    public string[] scenesToLoad = [];

    private readonly WQSynchronizationContext syncContext = new();
    private SceneLoad? loading;
    private bool hudLoaded, zonesLoaded;
    private bool gameDidLoad;

    public static WQGameManager? Instance { get; private set; }

    /// <summary>Time between the last save and this start; zero until it is known.</summary>
    public static TimeSpan TimeSinceLastPlayed { get; private set; }

    /// <summary>Tears the game down and restarts it from its first scene. Static fields keep their values.</summary>
    /// <param name="isAnew">Whether everything that belongs to the saved game is read again, too, as at the start of the program.</param>
    public static void Reload(bool isAnew = false)
    {
        beginsAnew |= isAnew;
        VisitMode = VisitModeLoading = false;
        VisitModePlayerId = null;
        WQEngineNotifications.ClearGameDidLoad();
        WQToaster.DismissAllToasters();
        Scenes.Restart("Bootstrap", static root => ReloadNodeBlacklist.Contains(root.Name));
    }

    public override void Attached()
    {
        if (GetType() == typeof(WQGameManager))
            Instance = this;
        App.ComponentAwakes += TakeIntoUserBlob;
    }

    public override void Awake()
    {
        SynchronizationContext.SetSynchronizationContext(syncContext);
        Owner.Add<WQNetStatus>();
        Owner.Add<WQArtSwap>();
        BeginSaving();
        if (managers != null)
            Instantiate(managers, Owner).Name = "Managers";
        WQStartupManager.AddInitializer(StartupInitializer, typeof(MobileStorageManager), typeof(WQVDKInitializer), typeof(WQVRuntime));
        WQStartupManager.CallWhenComplete(() =>
        {
            // A reload may have replaced this manager in the meantime.
            if (this == null)
                return;
            WQEngineNotifications.RaiseGameDidLoad();
            gameDidLoad = true;
        });
    }

    public override void Start()
    {
        ignorePrefabs = ignorePrefabs.ConvertAll(static name => name.ToLowerInvariant());
        StartRoutine(LoadScenes());
    }

    public override void Update()
    {
        StepSave();
        syncContext.DispatchPendingActions();
        StepCloudSync();
    }

    public override void OnApplicationQuit()
    {
        Log.Info("The player leaves");
        // Other components still change the game in this step. A player who is on a visit, for example, comes home first.
        App.AtFrameEnd(() =>
        {
            SaveAtEnd();
            // If the game is minimised, nobody has read the answer to what was sent then, which may not have arrived.
            cloudSyncBusy = false;
            // Nor does anybody compare the game with its copy any more, if the player has only just come back to it.
            returnEnd = 0.0;
            PlanLastSync();
            StepCloudSync();
        });
    }

    public override void OnDestroy() => EndSaving();

    /// <summary>The loaded share of the scenes, from 0 to 1.</summary>
    public float getScenesLoadPorgress()
    {
        var present = loading?.Progress ?? 0f;
        var hud = hudLoaded ? 1f : scenesToLoad.Length > 0 ? present : 0f;
        var zones = zonesLoaded ? 1f : hudLoaded ? present : 0f;
        return hud * 0.3f + zones * 0.7f;
    }

    [ProtoExpressionMethodTableSetup]
    private static void ProtoExpressionInit()
    {
        ProtoExpression.RegisterFunction("hoursSinceLastPlayed", "", static args => SinceLastPlayed("hoursSinceLastPlayed", args).TotalHours);
        ProtoExpression.RegisterFunction("daysSinceLastPlayed", "", static args => SinceLastPlayed("daysSinceLastPlayed", args).TotalDays);
    }

    private static TimeSpan SinceLastPlayed(string function, object?[] args)
    {
        ProtoExpression.CheckArgCount(function, args);
        return TimeSinceLastPlayed;
    }

    private IEnumerator LoadScenes()
    {
        foreach (var scene in scenesToLoad)
            yield return loading = Scenes.AddOverFrames(scene);
        hudLoaded = true;
        loading = null;
        var zones = WQProtoDatabase.All<ProtoMapZone>().Where(zone => zone.isActive && zone.isEverything);
        foreach (var zone in zones.ToList())
            yield return loading = Scenes.AddOverFrames(zone.sceneFileName!);
        zonesLoaded = true;
    }

    private IEnumerator StartupInitializer()
    {
        WQEngineNotifications.RaiseGameWillLoad();
        while (!hudLoaded || CloudTransition.Instance == null)
            yield return Wait.EndOfFrame;
        WQTimers.SetMilestone("Hud Loaded");
        yield return StartCloudSync();
        WQTimers.SetMilestone("Cloud Sync");
        while (!zonesLoaded || CloudTransition.Instance.IsPlaying)
            yield return Wait.EndOfFrame;
        WQTimers.SetMilestone("Zones Loaded");
        yield return WQSystemMessageManager.CheckForSystemMessages();
        yield return LoadUserBlob();
        WQTimers.SetMilestone("User Blob");
        WQGameStateManager.Instance?.PushDefaultGameState();
        WQTimers.SetMilestone("WQGameManager Done");
    }
}
