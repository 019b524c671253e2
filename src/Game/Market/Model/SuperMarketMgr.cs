namespace Shopvane;

/// <summary>The current state of the player's supermarket. There is one object for the whole game, which everything in the market reads and changes.</summary>
public partial class SuperMarketMgr
{
    private static readonly PerGame<SuperMarketMgr> current = new(static () => new SuperMarketMgr());

    /// <summary>The factor between what goods cost and what they sell for.</summary>
    public float sellRate = 1.4f;

    /// <summary>The size of the market. Setting it here, unlike in <see cref="mMarketLevel"/>, raises no event.</summary>
    public MarketLevel marketLevel = MarketLevel.Market_LV_1;

    public static SuperMarketMgr Instance => current.Value;

    public MarketLevel mMarketLevel
    {
        get => marketLevel;
        set
        {
            marketLevel = value;
            MarketNotifications.RaiseMarketLevelUp(value);
        }
    }

    public int mPrise { get; set; }

    public int curPriseLevel => MarketConfManager.instance == null ? 0 : MarketConfManager.instance.GetPriseLevel(mPrise);

    /// <summary>The energy that is collected for the next rush hour.</summary>
    public int mEnergy { get; set; }

    /// <summary>When the rush hour ends, in Unix seconds like all times here; 0 for none.</summary>
    public long mBurstEndTime { get; set; }

    public float mBurstRemainTime { get; set; }

    /// <summary>When the player last left the game.</summary>
    public long mOfflineTime { get; set; }

    /// <summary>When the game last went to the background.</summary>
    public long mPauseTime { get; set; }

    /// <summary>What waited for the player then, see <see cref="MarketOfflineRewards.Waiting"/>.</summary>
    public List<string> LeftBehind { get; set; } = [];

    /// <summary>How often the player has entered the supermarket.</summary>
    public int mGameTimes { get; set; }

    public int mTodayIncome { get; set; }

    /// <summary>The day that <see cref="mTodayIncome"/> belongs to.</summary>
    public int IncomeDay { get; set; }

    /// <summary>When the current offer ends.</summary>
    public long LimitEndTime { get; set; } = WQTime.CurrentUnix() + MarketConst.LimitDuration;

    /// <summary>When the next offer opens.</summary>
    public long LimitStartTime { get; set; }

    public long RobotEndTime { get; set; }

    public bool RobotAlreadyBuy => WQTime.CurrentUnix() < RobotEndTime;

    public int VideoNum { get; set; }

    public int SpeedupByCash { get; set; }

    /// <summary>How many goods a skill adds to each order.</summary>
    public int SkillAddStockCount { get; set; }

    /// <summary>Whether the market is past its beginnings. Gifts and prizes then also come to players who hardly farm, and whose own level stays low.</summary>
    public static bool IsEstablished() => Instance.curPriseLevel >= 3;

    /// <summary>Rents the robot. One that is already working stays longer.</summary>
    public void RentRobot(int seconds)
    {
        RobotEndTime = Math.Max(RobotEndTime, WQTime.CurrentUnix()) + seconds;
        MarketNotifications.RaiseBuyRobot();
    }

    public static void AddPrise(int delta, bool excuteCallback)
    {
        if (delta == 0)
            return;
        var market = Instance;
        market.mPrise += delta;
        QxLog.Info("当前 好评值 : " + market.mPrise);
        if (excuteCallback)
            MarketNotifications.RaiseMarketPraise(market.mPrise);
        else
            WQGameManager.Instance?.SaveUserBlob(saveImmediate: true, saveUncompressed: false);
    }

    public static void AddEnergy(int delta, bool excuteCallback)
    {
        if (delta == 0)
            return;
        var market = Instance;
        market.mEnergy = Math.Clamp(market.mEnergy + delta, 0, MarketConst.burstNeedEnergy);
        if (excuteCallback)
            MarketNotifications.RaisePopularityChange(market.mEnergy);
    }

    /// <summary>Adds to the income of the day. The coins themselves are paid elsewhere.</summary>
    public static void AddIncome(int delta)
    {
        var market = Instance;
        market.BeginDay();
        market.mTodayIncome += delta;
        if (GlobalConfigSingleton.UseNewRank)
            GameCenter.SetRanksT(RankType.MARKETSELL, market.mTodayIncome, 0f, "");
        else
            FmRequest.Send(NetProtocols.C_UI_ADD_MARKET_MONEY, "iw", delta, GameRegister.getPlayerName());
        MarketNotifications.RaiseMarketTodayIncomeChange(market.mTodayIncome);
        WQEngineNotifications.RaiseDeed(DeedKind.Income, delta);
    }

    /// <summary>Resets the income when a new day has begun.</summary>
    internal void BeginDay()
    {
        var day = IncomeDay;
        if (OnceADay.IsNewDay(ref day))
            mTodayIncome = 0;
        IncomeDay = day;
    }

    public int GoodsPrice(int restockPrice) => (int)MathF.Round(restockPrice * sellRate);

    public static int GetYanJiuDian(YanJiuDianCategory category) =>
        MarketConfManager.instance!.GetYanJiuDianConf(category)?.id is { } item ? InventoryHelper.CountOf(item) : 0;

    public static void AddYanJiuDian(YanJiuDianCategory category, int delta, Action? callback)
    {
        if (delta == 0)
            return;
        var item = MarketConfManager.instance!.GetYanJiuDianConf(category)!.id!;
        if (delta > 0)
            InventoryHelper.Currency?.Add(item, delta, "AddYanJiuDian", allowMaxOverflow: false);
        else
            InventoryHelper.Currency?.Remove(item, -delta, "ResumeYanJiuDian");
        callback?.Invoke();
    }

    /// <summary>Whether the player has a free draw, or a ticket for one.</summary>
    public static bool ShowRedPointAlert_LuckDraw() =>
        LuckDrawDataManager.instance?.IsFree != false
        || InventoryHelper.CountOf(GameProtoDatabase.GetRaffleCostCurrencyName()) > 0;
}
