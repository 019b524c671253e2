namespace Shopvane;

/// <summary>A market that is open on the screen: its shelves, its customers, its queue at the till.</summary>
[Order(-10)]
public partial class SuperMarket : Component, IBehindWindows
{
    public MarketDragBg? Bg;

    /// <summary>The shelves that are new at this level. When the hall is first opened, gift boxes stand in their place.</summary>
    public MarketShelf[] AddedConstructMarketshelf = [];

    public SceneObject[] AddedConstructLiwu = [];

    /// <summary>Where the hall ends to the left and to the right.</summary>
    public Vector2 walls;

    /// <summary>Where the goods factory stands.</summary>
    public SceneObject? gongchang;

    public MarketLevel marketLevel = MarketLevel.Market_LV_1;

    /// <summary>The template of every customer.</summary>
    public MarketNpcBuyer buyer;

    public List<MarketWaypoint> BornPos = [];

    /// <summary>Waypoints near the door, where the first customers appear.</summary>
    public List<MarketWaypoint> NearBornPos = [];

    public List<MarketWaypoint> BurstBornPos = [];

    /// <summary>Where customers go when they leave.</summary>
    public List<MarketWaypoint> BackPos = [];

    public List<MarketWaypoint> robotWalkWayPoints = [];
    public MarketPathMgr PathMgr;
    public MarketShopsManager? ShopsManager;

    /// <summary>Where the greeter stands.</summary>
    public SceneObject? m_LiyiParent;

    /// <summary>Hidden while the player decorates.</summary>
    public SceneObject[] arryEditorHideObj = [];

    /// <summary>Whether the player works in this scene. If not, the lesson that ends the robot's first visit is left out.</summary>
    public bool InSupermarket = true;

    /// <summary>How many customers stand in a line before the queue turns back behind it.</summary>
    public int queueLength = 7;

    [Runtime] public List<MarketShelf> shelfList = [];

    /// <summary>Whether this is a friend's market, in which customers only walk about.</summary>
    private bool isVisited;

    /// <summary>The player's own market. A visited one doesn't take its place.</summary>
    public static SuperMarket? Instance { get; private set; }

    public override void Attached()
    {
        isVisited = MarketHud.isVisitMode;
        if (!isVisited)
            Instance = this;
    }

    public override void Awake()
    {
        if (!isVisited)
            OpenLevel();
        ShowWholeHall();
        shelfList = Owner.GetAllInChildren<MarketShelf>();
        MarketHudState.Instance?.AddListener(this);
    }

    public override void OnEnable()
    {
        Unsubscribe();
        MarketNotifications.DecorateEditorMode += DecorateEditorModeCallback;
        MarketNotifications.MarketPriseLevel += CheerForLevel;
        MarketNotifications.BuyRobot += RobotLoad;
        MarketNotifications.RobotExpire += RobotExpireCallback;
    }

    public override void Start() => StartRoutine(Open());

    public override void OnDisable()
    {
        if (!isVisited)
            StopRoutine(nameof(AdvanceQuest));
    }

    public override void OnDestroy()
    {
        MarketHudState.Instance?.RemoveListener(this);
        Unsubscribe();
        if (curDecorateMode == DecorateMode.Decorate)
            Clock.TimeScale = 1f;
    }

    /// <summary>Settles goods that aren't paid for yet, before the game is saved for the last time.</summary>
    public override void OnApplicationQuit()
    {
        if (isVisited)
            return;
        normal_npc_num = burst_npc_num = 0;
        MarketTools.NpcBuyerNumber_SelfMarket = 0;
        SettleAccounts(neadCallback: false);
    }

    private void Unsubscribe()
    {
        MarketNotifications.DecorateEditorMode -= DecorateEditorModeCallback;
        MarketNotifications.MarketPriseLevel -= CheerForLevel;
        MarketNotifications.BuyRobot -= RobotLoad;
        MarketNotifications.RobotExpire -= RobotExpireCallback;
    }

    /// <summary>Lets the cashier and all customers who stand around celebrate a new praise level.</summary>
    private void CheerForLevel(int level)
    {
        MarketCashier.Instance?.Celebrate();
        foreach (var customer in buyersPool)
            if (customer.Owner.Active)
                customer.Cheer();
    }

    /// <summary>Sets the market's level to that of this hall. In a hall that was just built, the new shelves are wrapped as gifts.</summary>
    private void OpenLevel()
    {
        var model = SuperMarketMgr.Instance;
        MarketHud.upgrade = model.marketLevel != marketLevel;
        model.marketLevel = marketLevel;
        MarketNotifications.RaiseMarketLevelUp(marketLevel);
        var isNew = (int)marketLevel == GameRegister.NextConstructMarketLevel || MarketHud.upgrade;
        foreach (var shelf in AddedConstructMarketshelf)
            shelf.Owner.Active = !isNew;
        foreach (var gift in AddedConstructLiwu)
            gift.Active = isNew;
        if (!isNew)
            return;
        GameRegister.NextConstructMarketLevel++;
        if (!MarketHud.upgrade)
            return;
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true, saveUncompressed: false);
        SocialNet.SendUserInfo();
    }

    private IEnumerator Open()
    {
        while (!WQEntityChunkManager.AllEntitiesLoaded)
            yield return null;
        if (Get<WQDialog>()?.dialogScrim is { } scrim)
            scrim.Active = false;
        if (!isVisited)
        {
            InitLiyiGirl();
            StartRoutine(nameof(AdvanceQuest));
        }
        yield return null;
        StartRoutine(isVisited ? StartAllLogic_Others() : StartAllLogic());
    }
}
