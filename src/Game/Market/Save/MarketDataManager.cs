using System.Globalization;

namespace Shopvane;

/// <summary>Writes the player's supermarket into the saved game and puts it back.</summary>
public partial class MarketDataManager : Component, IUserBlobCallbacks2
{
    /// <summary>What the market earned while the player was away, until the player gets it.</summary>
    [Runtime] public int offline_prise;
    [Runtime] public int offline_coins;

    public static MarketDataManager? Instance { get; private set; }

    public override void Awake() => Instance = this;

    [ProtoExpressionMethodTableSetup]
    internal static void ProtoExpressionInit()
    {
        ProtoExpression.RegisterFunction("getMarketPriseLevel", "", getMarketPriseLevel);
        ProtoExpression.RegisterFunction("getMarketLevel", "", static _ => (int)SuperMarketMgr.Instance.marketLevel);
        ProtoExpression.RegisterFunction("isShelfStocked", "shelfId", static args => Shelf(args) is { cur_goodId: > 0 });
        ProtoExpression.RegisterFunction("canFillShelf", "shelfId", static args => Shelf(args) is { cur_goodId: <= 0, state: not MarketShelfState.Upgrade });

        static MarketShelfData? Shelf(object?[] args) =>
            SuperMarketMgr.Instance.GetShelfDataById(Convert.ToInt32(args[0], CultureInfo.InvariantCulture));
    }

    public static object getMarketPriseLevel(object?[] args)
    {
        ProtoExpression.CheckArgCount("getMarketPriseLevel", args);
        return SuperMarketMgr.Instance.curPriseLevel;
    }

    public virtual BlobSaveDictionary GetBlobDataToSave() => SavedFields.Write(static fields => Exchange(SuperMarketMgr.Instance, fields));

    public virtual void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        var model = SuperMarketMgr.Instance;
        Exchange(model, new SavedFields(membersAndValues));
        if (model.mOfflineTime == 0)
            TakeOldOfflineTime(model);
        foreach (var upgrade in model.goodsUpGradeDatas)
            upgrade.upGradeEndTime = WQTime.EndOfWait(upgrade.upGradeEndTime, MarketConfManager.instance?.GetGoodDataById(upgrade.id)?.upgradeTime ?? 0);
        MarketNotifications.RaiseMarketLevelUp(model.marketLevel);
        MarketNotifications.RaiseMarketPraise(model.mPrise);
        MarketNotifications.RaisePopularityChange(model.mEnergy);
        model.BeginDay();
        MarketNotifications.RaiseMarketTodayIncomeChange(model.mTodayIncome);
        // The customers of these goods are gone: their money was left at the till, or the program was killed. The market pays for them once it is open.
        foreach (var unit in model.soldUnitDatas)
            unit.IntanceID = MarketSoldUnit.Nobody;
    }

    /// <summary>Starts the market over: its level, praise, energy and shelves are reset.</summary>
    public static void ClearAll()
    {
        // Customers who have taken something pay before the hall closes.
        if (SuperMarket.Instance != null)
            SuperMarket.SettleAccounts(neadCallback: true);
        var model = SuperMarketMgr.Instance;
        model.mMarketLevel = MarketLevel.Market_LV_1;
        model.mPrise = 0;
        MarketNotifications.RaiseMarketPraise(0);
        model.mEnergy = 0;
        MarketNotifications.RaisePopularityChange(0);
        model.mBurstRemainTime = 0f;
        model.mBurstEndTime = model.mOfflineTime = 0;
        model.mGameTimes = 0;
        model.shelfDatas.Clear();
        model.shelfGoodsDatas.Clear();
        MarketTools.NpcBuyerNumber_SelfMarket = 0;
        MarketHud.Instance.Alive()?.OpenAnew();
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true, saveUncompressed: false);
    }

    /// <summary>Starts the market over, with its lessons.</summary>
    public static void ClearQuest()
    {
        ClearAll();
        MarketGuideManager.ClearAll();
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true, saveUncompressed: false);
    }

    internal static void Exchange(SuperMarketMgr model, SavedFields fields)
    {
        if (fields.Part("Farm_MarketData") is { } values)
            ExchangeValues(model, values);
        fields.Records("Farm_MarketShelfData", model.shelfDatas, static (s, _) => $"{s.id}");
        fields.Records("Farm_MarketShelfGoodData", model.shelfGoodsDatas, static (g, _) => $"{g.shelfId}_{g.id}");
        fields.Records(
            "Farm_MarketShelfSoldData", model.soldUnitDatas, static (u, i) => $"{u.sold_shelf_Id}_{u.sold_goods_Id}_{i}",
            model.soldUnitDatas.FindAll(static u => !u.isCoinPaid));
        fields.Records(
            "Farm_MarketNpcBuyerData", model.npcBuyerUnitDatas, static (c, i) => $"{c.roleBuyerPrefabStr}_{c.target_shelf_Id}_{c.target_goods_Id}_{i}",
            [.. SuperMarket.Instance?.Buyers.Select(MarketNpcBuyerUnit.Of) ?? []]);
        fields.Records("Farm_MarketDecorateLoadData", model.decorateLoadDatas, static (d, _) => $"{d.ContainerId}");
        fields.Records("Farm_MarketDecorateNumData", model.decorateNumDatas, static (d, _) => $"{d.id}");
        fields.Records("Farm_MarketLogData", model.consumeLogDatas, static (l, _) => $"{l.id}");
        fields.Records("Farm_MarketShopData", model.shopDatas, static (s, _) => $"{s.id}");
        fields.Records("Farm_MarketHouseData", model.houseDatas, static (h, _) => $"{h.id}");
        fields.Records("Farm_MarketGoodsUpGradeData", model.goodsUpGradeDatas, static (g, _) => $"{g.id}");
        fields.Records("Farm_MarketSkillData", model.skillDatas, static (s, _) => $"{s.id}");
    }

    private static void ExchangeValues(SuperMarketMgr model, SavedFields values)
    {
        model.marketLevel = (MarketLevel)Math.Clamp(values.Value("marketLevel", (int)model.marketLevel, 1), 1, 10);
        model.mPrise = values.Value("prise", model.mPrise);
        model.mEnergy = Math.Clamp(values.Value("energy", model.mEnergy), 0, MarketConst.burstNeedEnergy);
        model.mBurstEndTime = values.Value("burstEndTime", model.mBurstEndTime);
        model.mBurstRemainTime = values.Value("burstRemainTime", model.mBurstRemainTime);
        // While the player is here, every save notes the current time, as the program may be killed before it could note the end.
        var left = values.Value("offLineTime", model.mOfflineTime == 0 ? WQTime.CurrentUnix() : model.mOfflineTime);
        if (values.IsReading)
            model.mOfflineTime = left;
        model.mPauseTime = values.Value("pauseTime", model.mPauseTime);
        model.LeftBehind = values.Texts("leftBehind", model.LeftBehind);
        model.mGameTimes = values.Value("gameTimes", model.mGameTimes);
        model.mTodayIncome = values.Value("todayIncom", model.mTodayIncome);
        model.IncomeDay = values.Value("incomeDay", model.IncomeDay);
        var played = values.Value("inGameTime", MarketOfflineManager.Instance?.inGameTime ?? 0f);
        if (values.IsReading && MarketOfflineManager.Instance != null)
            MarketOfflineManager.Instance.inGameTime = MathF.Round(played);
        model.LimitEndTime = values.Value("limitEndTime", model.LimitEndTime, WQTime.CurrentUnix() + MarketConst.LimitDuration);
        model.LimitStartTime = values.Value("limitStartTime", model.LimitStartTime);
        model.SkillAddStockCount = values.Value("skillAddStockCount", model.SkillAddStockCount);
        model.RobotEndTime = values.WaitEnd("robotEndTime", model.RobotEndTime);
    }

    /// <summary>Takes over the time that older versions kept in the preferences.</summary>
    private static void TakeOldOfflineTime(SuperMarketMgr model)
    {
        _ = long.TryParse(Prefs.GetString("mOfflineTime", "0"), out var time);
        model.mOfflineTime = time;
        Prefs.SetString("mOfflineTime", "0");
        Prefs.Save();
    }
}
