using System.Globalization;

namespace Shopvane;

/// <summary>Notes when the player leaves and comes back, so that the market can sell meanwhile; and counts the time played.</summary>
public class MarketOfflineManager : Component
{
    private const string CoinsKey = "Market_all_coin";
    private const string GemsKey = "Market_all_cash";
    private const string QuitKey = "MarketOfflineManager";

    private static readonly (ConsumeType Type, string Text)[] Spending =
    [
        (ConsumeType.Upspeed, "加速{0}次，消耗钻石{1}"),
        (ConsumeType.Expand, "扩建{0}次，消耗钻石{1}"),
        (ConsumeType.Upgrade, "升级{0}次，消耗钻石{1}"),
        (ConsumeType.Authorize, "授权{0}次，消耗钻石{1}"),
        (ConsumeType.Unlock, "解锁{0}次，消耗钻石{1}"),
    ];

    /// <summary>Whether the game is in the background and has already noted when the player left.</summary>
    private bool isAway;

    /// <summary>How many seconds of absence bring one sale.</summary>
    public int sellDuration = 10;

    /// <summary>How many seconds at the beginning of an absence sell nothing.</summary>
    public int offlineTimeMin = 60;

    /// <summary>Seconds played since the last report.</summary>
    [Runtime] public float inGameTime;

    public static MarketOfflineManager? Instance { get; private set; }

    /// <summary>All coins that the player ever got.</summary>
    public static int AllCoin
    {
        get => Prefs.GetInt(CoinsKey);
        set => Prefs.SetInt(CoinsKey, value);
    }

    /// <summary>All gems that the player ever got.</summary>
    public static int AllCash
    {
        get => Prefs.GetInt(GemsKey);
        set => Prefs.SetInt(GemsKey, value);
    }

    /// <summary>
    /// Whether the player is still in the first lessons. They begin in the dressing room: praise for sales from that time would make a newcomer look like
    /// somebody who has run a shop before, and needs no lessons.
    /// </summary>
    public static bool MarketOnRails => !MarketGuideManager.IsQuestCompleted("QST_FTUE_SuperMarket_05");

    // While one of these is true, an absence doesn't count.
    private static bool IsBusy => MarketOnRails || SuperMarket.Instance == null || MarketHud.Instance == null;

    public override void Awake() => Instance = this;

    public override void Start()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete += EntitiesLoaded;
        WQEngineNotifications.ResourceChanged += ResourceChangedCallback;
        var mark = Prefs.GetString(QuitKey);
        if (mark.Length > 0)
            QxLog.Info("The last run ended in order: " + mark);
        Prefs.SetString(QuitKey, "");
        Prefs.Save();
    }

    public override void Update() => inGameTime += Clock.Delta;

    public override void OnDestroy()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= EntitiesLoaded;
        WQEngineNotifications.ResourceChanged -= ResourceChangedCallback;
    }

    public override void OnApplicationPause(bool paused)
    {
        isAway = paused && !IsBusy;
        if (IsBusy)
            return;
        var model = SuperMarketMgr.Instance;
        if (paused)
        {
            SendLog();
            model.mPauseTime = model.mOfflineTime = WQTime.CurrentUnix();
            model.LeftBehind = MarketOfflineRewards.Waiting.ConvertAll(MarketOfflineRewards.Remembered);
            WQGameManager.Instance?.SaveUserBlob(saveImmediate: true, saveUncompressed: false);
        }
        else
            SellOffline(OfflineType.HOME);
    }

    public override void OnApplicationQuit()
    {
        // When a minimised window is closed, the player had already left when it was minimised.
        if (!isAway)
            SuperMarketMgr.Instance.mOfflineTime = WQTime.CurrentUnix();
        Prefs.SetString(QuitKey, "QuitTrue");
        Prefs.Save();
    }

    public static void ResourceChangedCallback(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        // What flies to its counter waits in "doobers", and counts when it reaches the purse.
        if (delta <= 0 || inventoryName == "doobers")
            return;
        if (itemName == "coin")
            AllCoin = int.CreateSaturating((long)AllCoin + delta);
        else if (itemName == "key")
            AllCash = int.CreateSaturating((long)AllCash + delta);
    }

    public void EntitiesLoaded()
    {
        var left = SuperMarketMgr.Instance.mOfflineTime;
        QxLog.Info(string.Create(CultureInfo.InvariantCulture, $"last ExitGame:{left}, {WQTime.ToLocalDateTime(left):yyyy/MM/dd HH:mm:ss}"));
        SendLastInGameTime();
        if (!IsBusy && IsGreeted(left))
            AddTill();
        // This also runs when a friend's farm is loaded. The player's market goes on meanwhile, and its own customers will still pay.
        if (SuperMarket.Instance != null && SuperMarketMgr.Instance.soldUnitDatas.Exists(static unit => unit.IntanceID == MarketSoldUnit.Nobody))
            SuperMarket.SettleAccounts(neadCallback: true);
        if (!MarketOnRails && SuperMarket.Instance != null && MarketHud.Instance != null)
            SellOffline(OfflineType.QUIT);
        else if (MarketOnRails)
            // Otherwise this absence would count at the next start.
            SuperMarketMgr.Instance.mOfflineTime = 0;
    }

    public void SendLastInGameTime()
    {
        var seconds = (int)inGameTime;
        var text = WQTime.SecondsAsFormattedString(seconds, int.MaxValue, seconds < WQTime.HOUR ? "ms%" : "hm%").Replace("分钟", "分");
        QxLog.Info("online 超市在线时长 : " + text);
        GameCenter.SendPageTypeLog(2, "13", "上一次在线" + text, "");
        inGameTime = 0f;
    }

    /// <summary>Reports what gems were spent on, and which goods are licensed.</summary>
    public static void SendLog()
    {
        var model = SuperMarketMgr.Instance;
        var spent = string.Join(" || ", Spending.Select(s => WordsFor(s.Text, model.GetLogData(s.Type))));
        QxLog.Info(spent);
        GameCenter.SendPageTypeLog(2, "14", spent, "Home键退出，统计钻石消耗");
        var licensed = MarketConfManager.instance!.GetAuthorizeGoods();
        if (licensed.Count == 0)
            return;
        var names = "已授权商品：" + string.Concat(licensed.Select(g => $"{g.id}:{g.NameForCureentLanguage()}  "));
        QxLog.Info(names);
        GameCenter.SendPageTypeLog(2, "14", names, "按Home键");

        static string WordsFor(string text, MarketConsumeLogData? log) =>
            string.Format(CultureInfo.InvariantCulture, text, log?.time ?? 0, log?.count ?? 0);
    }

    private static void SellOffline(OfflineType type)
    {
        var model = SuperMarketMgr.Instance;
        var left = type == OfflineType.HOME ? model.mPauseTime : model.mOfflineTime;
        if (left <= 0)
            // A new player has never been away.
            return;
        SuperMarket.Instance!.HandleOfflineSold(type);
        if (IsGreeted(left))
            MarketHud.Instance!.ShowOffLineSoldCollect(WQTime.CurrentUnix() - left);
    }

    /// <summary>Whether the player was away long enough to be told about it.</summary>
    private static bool IsGreeted(long left) => left > 0 && WQTime.CurrentUnix() - left >= Instance!.offlineTimeMin;

    /// <summary>Adds what is still in the till, if the player closed the game on the farm, to what was sold later. Both are handed over together.</summary>
    private static void AddTill()
    {
        var (_, coins, praise, energy) = MarketShelf.EmptyTill();
        MarketDataManager.Instance!.offline_coins += coins;
        MarketDataManager.Instance.offline_prise += praise;
        if (energy > 0 && SuperMarket.CanAddEnergy())
            SuperMarketMgr.AddEnergy(energy, excuteCallback: true);
    }
}
