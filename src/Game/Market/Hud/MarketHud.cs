namespace Shopvane;

/// <summary>The screen from which the player runs the market. It opens the market itself and puts it aside while the player is on the farm.</summary>
public partial class MarketHud : Component
{
    /// <summary>How long it takes until the clouds have opened, and until a player who is only passing through is gone.</summary>
    private const float CloudSeconds = 2.5f;

    private const string LastLesson = "QST_FTUE_SuperMarket_05";

    private bool isNew = true;
    private float zoom = 1f;
    private float noOperationTimer;

    /// <summary>Shown when the player hasn't done anything for a while.</summary>
    public SceneObject? backHomeTips;

    /// <summary>The button that leads from the street back to the hall.</summary>
    public SceneObject? wayBack;

    public Label? label_userName;
    public Sprite? userFace;

    [Runtime] public SuperMarket? cur_Market;

    public static MarketHud? Instance { get; private set; }

    /// <summary>Whether the market that was just opened has another level than before.</summary>
    public static bool upgrade { get; set; }

    /// <summary>Whether customers' payments fly to the counters. While the player is on the farm or on a visit, they wait at the till.</summary>
    public static bool showAllDoober => !isVisitMode && Instance.Alive() is not { Owner.ActiveInHierarchy: false };

    /// <summary>Whether the player is in the market. This also holds while the market's tutorial leads the player elsewhere.</summary>
    public bool InSupermarket => Owner.ActiveInHierarchy || Lessons.IsOnRails() && SuperMarket.Instance?.IsGuiding == true;

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        OldMarket.TakeOver(Owner);
        MarketGuideManager.ExcuseOldPlayers();
        OpenSuperMarket(SuperMarketMgr.Instance.mMarketLevel);
        if (WQUIManager.Instance is { } ui)
            ui.CurrentMarketHud = Get<WQHud>();
        StoreHouseManager.freeItem();
    }

    public override void OnEnable()
    {
        if (!isNew && !isVisitMode && cur_Market != null)
        {
            PutMarket(-MarketConst.SuperMarketClosePos_X);
            CountAsDialog(isOpen: true);
            Invoke(nameof(EmptyTill), CloudSeconds);
        }
        // The player finds the zoom as it was.
        if (!isNew && WQUIManager.Instance?.HudCamera is { } camera)
            camera.size = zoom;
        isNew = false;
        Clock.FixedDelta = 0.025f;
        noOperationTimer = 0f;
        WQEngineNotifications.RaiseEnterSuperMarket(true);
        if (!Lessons.IsOnRails())
            GameCenter.SendPageTypeLog(2, "10", $"进超市时间：{Clock.LocalNow:T}", "");
    }

    public override void Start()
    {
        WQEngineNotifications.EnteredSuperMarket += IsInUse;
        GiveNameDialog.UpdatePlayerName += UpdateUserInfo;
        MarketNotifications.MarketMask += ShowMask;
        MarketNotifications.LimitChange += LimitChangeCallback;
        MarketNotifications.LimitBuyed += LimitBuyedCallback;
        RedPacketNews.Changed += ShowRedPacket;
        ShowRedPacket();
        Routines.Run(Owner, SpeakAtArrivals());
        Init();
    }

    public override void Update()
    {
        noOperationTimer = Pointer.WasDown || Lessons.IsOnRails() ? 0f : noOperationTimer + Clock.UnscaledDelta;
        var isAway = !isVisitMode && cur_Market.Alive()?.Bg is { IsAway: true };
        wayBack.Show(isAway);
        backHomeTips.Show(noOperationTimer >= MarketConst.noOperationTipsTime && !isAway && cur_Market.Alive()?.curDecorateMode != DecorateMode.Decorate);
        MarketGuideManager.PutOff();
        libaoRefresh();
        CelebrateWhenSeen();
        ExplainEnergy();
        // The first lessons don't need these buttons: after one press, they stay blocked until the player knows the market.
        if (MarketGuideManager.IsQuestCompleted(LastLesson))
            clickCDTime -= Clock.UnscaledDelta;
    }

    public override void OnDisable()
    {
        Clock.FixedDelta = 0.02f;
        Clock.TimeScale = 1f;
        if (WQUIManager.Instance?.HudCamera is { } camera)
            (zoom, camera.size) = (camera.size, 1f);
        WQEngineNotifications.RaiseEnterSuperMarket(false);
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.EnteredSuperMarket -= IsInUse;
        GiveNameDialog.UpdatePlayerName -= UpdateUserInfo;
        MarketNotifications.MarketMask -= ShowMask;
        MarketNotifications.LimitChange -= LimitChangeCallback;
        MarketNotifications.LimitBuyed -= LimitBuyedCallback;
        RedPacketNews.Changed -= ShowRedPacket;
        Unsubscribe();
        isVisitMode = false;
        GameCenter.SendPageTypeLog(2, "10", $"超市等级:{SuperMarketMgr.Instance.curPriseLevel}", "");
    }

    /// <summary>Shows the values of the player's market or, on a visit, those of the friend's.</summary>
    public void Init()
    {
        Unsubscribe();
        ShowVisitParts();
        var model = SuperMarketMgr.Instance;
        if (!isVisitMode)
        {
            // Set only once, so that a level reached during a visit is still celebrated.
            if (cur_Prise_Level == 0)
                cur_Prise_Level = MarketConfManager.instance!.GetPriseLevel(model.mPrise - praiseOnItsWay);
            foreach (var currency in new[] { "coin", "key" })
                SetResourceAmount(currency, InventoryHelper.CountOf(currency), 0);
            WQEngineNotifications.ResourceChanged += OnResourceChanged;
            MarketNotifications.MarketPraise += OnPraiseChange;
            MarketNotifications.MarketPopularityChange += MarketPopularityChange;
        }
        OnPraiseChange(isVisitMode ? model.someonePrise : model.mPrise);
        MarketPopularityChange(isVisitMode ? model.someoneEnergy : model.mEnergy);
        UpdateUserInfo();
    }

    /// <summary>
    /// The template of a market. This fails if the game was moved or updated while it runs, so call it before anything is changed or paid for a market
    /// that hasn't been open yet.
    /// </summary>
    public static WQDialog? HallOf(MarketLevel level) => WQAssetManager.Load<WQDialog>(MarketConfManager.instance!.GetMarketPrebpath((int)level));

    /// <summary>Opens the market of this level: on a visit the friend's, otherwise the player's own.</summary>
    public void OpenSuperMarket(MarketLevel level)
    {
        var opened = WQUIManager.Instance?.OpenDialog(HallOf(level));
        if (opened == null)
        {
            Log.Error($"The market of {level} is missing");
            return;
        }
        opened.Get<WQDialog>()!.IgnoreOpen = true;
        if (isVisitMode)
            friend_Market = opened.Get<SuperMarket>();
        else
            cur_Market = opened.Get<SuperMarket>();
    }

    /// <summary>Opens the hall of a market that starts over, in place of the old one.</summary>
    public void OpenAnew()
    {
        if (isVisitMode)
            LeaveVisit();
        if (cur_Market.Alive() is { } old)
        {
            old.StopRoutines();
            WQUIManager.CloseDialog(old.Owner, immediately: true);
        }
        OpenSuperMarket(SuperMarketMgr.Instance.mMarketLevel);
        // The player may be on the farm.
        if (!Owner.ActiveInHierarchy)
            PutMarket(MarketConst.SuperMarketClosePos_X);
    }

    /// <summary>Shows whose market this is.</summary>
    public void UpdateUserInfo()
    {
        var other = isVisitMode ? MarketVisitOthersManager.GetOthersInfoByUid(ParkSystemManager.Instance.FriendUid) : null;
        label_userName.Write(other?.name ?? GameRegister.getPlayerName());
        if (other is not null)
            otherName.Write(VLoc.T2("Market", "Visit", "name", other.name) ?? "");
        IconManager.ShowOwnHead(other?.iconId ?? IconManager.OwnHeadId, userFace);
    }

    /// <summary>Goes back to the farm, while the market goes on out of sight.</summary>
    private void GoToFarm()
    {
        if (MarketHudState.Instance == null || WQGameStateManager.Instance?.PopGameState(MarketHudState.Instance) == null)
            return;
        PutMarketAside();
        CountAsDialog(isOpen: false);
        FTUEManager.BeginFarmGuide();
    }

    /// <summary>Counts the market as an open dialog, or stops that: on the farm, it must not hold back dialogs that wait for their turn.</summary>
    private static void CountAsDialog(bool isOpen)
    {
        WQUIManager.Instance!.ActiveDialogCount += isOpen ? 1 : -1;
        WQUIManager.Instance.CycleQueue();
        WQEngineNotifications.RaiseUIFrozen(isOpen);
    }

    /// <summary>
    /// Moves the market out of sight. This also closes an open upgrade window, as it would build the next hall where the player is now, and ends
    /// decorating, during which time stands still and the buttons are away.
    /// </summary>
    private void PutMarketAside()
    {
        MarketDecorationSetting.CloseTool();
        WQUIManager.CloseDialog(UpgradeMarket.Instance.Alive()?.Owner);
        PutMarket(MarketConst.SuperMarketClosePos_X);
    }

    private void PutMarket(float offset)
    {
        if (cur_Market.Alive()?.Get<WQDialog>()?.dialogContainer is { } container)
            container.LocalPosition += new Vector3(offset, 0f, 0f);
    }

    private void Unsubscribe()
    {
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        MarketNotifications.MarketPraise -= OnPraiseChange;
        MarketNotifications.MarketPopularityChange -= MarketPopularityChange;
    }

    private bool IsInUse() => InSupermarket;
}
