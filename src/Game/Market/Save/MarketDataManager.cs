namespace Shopvane;

/// <summary>Writes the player's supermarket into the saved game and puts it back.</summary>
public partial class MarketDataManager : Component, IUserBlobCallbacks2
{
    public static MarketDataManager? Instance { get; private set; }

    /// <summary>What was sold while the player was away and waits to be fetched.</summary>
    [Runtime] public int offline_prise;
    [Runtime] public int offline_coins;

    public override void Awake()
    {
        Instance = this;
        WQGameManager.Instance?.RegisterComponentForUserBlob(this);
        ProtoExpressionInit();
    }

    [ProtoExpressionMethodTableSetup]
    internal static void ProtoExpressionInit() => ProtoExpression.RegisterFunction("getMarketPriseLevel", "", getMarketPriseLevel);

    public static object getMarketPriseLevel(object?[] args)
    {
        ProtoExpression.CheckArgCount("getMarketPriseLevel", args);
        return SuperMarketMgr.Instance.curPriseLevel;
    }

    public virtual BlobSaveDictionary GetBlobDataToSave()
    {
        var model = SuperMarketMgr.Instance;
        return new BlobSaveDictionary
        {
            { "Farm_MarketData", SaveValues(model) },
            { "Farm_MarketShelfData", Section(model.shelfDatas, (s, _) => $"{s.id}", s => s.Save()) },
            { "Farm_MarketShelfGoodData", Section(model.shelfGoodsDatas, (g, _) => $"{g.shelfId}_{g.id}", g => g.Save()) },
            { "Farm_MarketShelfSoldData", Section(model.soldUnitDatas.FindAll(static u => !u.isCoinPaid), (u, i) => $"{u.sold_shelf_Id}_{u.sold_goods_Id}_{i}", u => u.Save()) },
            { "Farm_MarketNpcBuyerData", Section(
                SuperMarket.Instance == null ? [] : SuperMarket.Instance.Buyers.Select(MarketNpcBuyerUnit.Of).ToList(),
                (c, i) => $"{c.roleBuyerPrefabStr}_{c.target_shelf_Id}_{c.target_goods_Id}_{i}", c => c.Save()) },
            { "Farm_MarketDecorateLoadData", Section(model.decorateLoadDatas, (d, _) => $"{d.ContainerId}", d => d.Save()) },
            { "Farm_MarketDecorateNumData", Section(model.decorateNumDatas, (d, _) => $"{d.id}", d => d.Save()) },
            { "Farm_MarketLogData", Section(model.consumeLogDatas, (l, _) => $"{l.id}", l => l.Save()) },
            { "Farm_MarketShopData", Section(model.shopDatas, (s, _) => $"{s.id}", s => s.Save()) },
            { "Farm_MarketHouseData", Section(model.houseDatas, (h, _) => $"{h.id}", h => h.Save()) },
            { "Farm_MarketGoodsUpGradeData", Section(model.goodsUpGradeDatas, (g, _) => $"{g.id}", g => g.Save()) },
            { "Farm_MarketSkillData", Section(model.skillDatas, (s, _) => $"{s.id}", s => s.Save()) },
        };
    }

    public virtual void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        var model = SuperMarketMgr.Instance;
        if (QXUtil.GetDictionary(membersAndValues, "Farm_MarketData") is { } values)
            RestoreValues(model, values);
        Refill(membersAndValues, "Farm_MarketShelfData", model.shelfDatas, MarketShelfData.Load);
        Refill(membersAndValues, "Farm_MarketShelfGoodData", model.shelfGoodsDatas, MarketShelfGoodData.Load);
        Refill(membersAndValues, "Farm_MarketShelfSoldData", model.soldUnitDatas, MarketSoldUnit.Load);
        Refill(membersAndValues, "Farm_MarketNpcBuyerData", model.npcBuyerUnitDatas, MarketNpcBuyerUnit.Load);
        Refill(membersAndValues, "Farm_MarketDecorateLoadData", model.decorateLoadDatas, MarketDeoLoadData.Load);
        Refill(membersAndValues, "Farm_MarketDecorateNumData", model.decorateNumDatas, MarketDeoNumData.Load);
        Refill(membersAndValues, "Farm_MarketLogData", model.consumeLogDatas, MarketConsumeLogData.Load);
        Refill(membersAndValues, "Farm_MarketShopData", model.shopDatas, MarketShopData.Load);
        Refill(membersAndValues, "Farm_MarketHouseData", model.houseDatas, MarketHouseData.Load);
        Refill(membersAndValues, "Farm_MarketGoodsUpGradeData", model.goodsUpGradeDatas, MarketGoodsUpGradeData.Load);
        Refill(membersAndValues, "Farm_MarketSkillData", model.skillDatas, SkillData.Load);

        // Something is left here only when the program died: its customers are gone, and the market pays once it is open.
        foreach (var unit in model.soldUnitDatas)
        {
            unit.IntanceID = -1;
            if (unit.star >= 0 && MarketStarNpcManager.Instance != null)
                MarketStarNpcManager.Instance.FallbackStarBuy(unit);
        }
        model.soldUnitDatas.RemoveAll(static u => u.star >= 0);
    }

    /// <summary>A new market: level, praise, energy and shelves begin anew.</summary>
    public static void ClearAll()
    {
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
        WQGameManager.Instance?.SaveUserBlob(true, false);
        MarketTools.NpcBuyerNumber_SelfMarket = 0;
    }

    private static BlobSaveDictionary SaveValues(SuperMarketMgr model) => new()
    {
        { "marketLevel", (int)model.marketLevel },
        { "prise", model.mPrise },
        { "energy", model.mEnergy },
        { "burstEndTime", model.mBurstEndTime },
        { "burstRemainTime", model.mBurstRemainTime },
        // While the player is here, each save is the last moment that is certain: the program may end without a word.
        { "offLineTime", model.mOfflineTime == 0 ? WQTime.CurrentUnix() : model.mOfflineTime },
        { "pauseTime", model.mPauseTime },
        { "gameTimes", model.mGameTimes },
        { "todayIncom", model.mTodayIncome },
        { "inGameTime", MarketOfflineManager.Instance == null ? 0f : MarketOfflineManager.Instance.inGameTime },
        { "limitEndTime", model.LimitEndTime },
        { "limitStartTime", model.LimitStartTime },
        { "skillAddStockCount", model.SkillAddStockCount },
        { "robotEndTime", model.RobotEndTime },
    };

    private static void RestoreValues(SuperMarketMgr model, OrderedMap values)
    {
        model.mMarketLevel = (MarketLevel)Math.Clamp(SavedValue.Read(values, "marketLevel", 1), 1, 10);
        model.mPrise = SavedValue.Read(values, "prise", 0);
        MarketNotifications.RaiseMarketPraise(model.mPrise);
        model.mEnergy = Math.Clamp(SavedValue.Read(values, "energy", 0), 0, MarketConst.burstNeedEnergy);
        MarketNotifications.RaisePopularityChange(model.mEnergy);
        model.mBurstEndTime = SavedValue.Read(values, "burstEndTime", 0L);
        model.mBurstRemainTime = SavedValue.Read(values, "burstRemainTime", 0f);
        model.mOfflineTime = SavedValue.Read(values, "offLineTime", 0L);
        if (model.mOfflineTime == 0)
            TakeOldOfflineTime(model);
        model.mPauseTime = SavedValue.Read(values, "pauseTime", 0L);
        model.mGameTimes = SavedValue.Read(values, "gameTimes", 0);
        model.mTodayIncome = SavedValue.Read(values, "todayIncom", 0);
        if (MarketOfflineManager.Instance != null)
            MarketOfflineManager.Instance.inGameTime = MathF.Round(SavedValue.Read(values, "inGameTime", 0f));
        model.LimitEndTime = SavedValue.Read(values, "limitEndTime", WQTime.CurrentUnix() + MarketConst.LimitDuration);
        model.LimitStartTime = SavedValue.Read(values, "limitStartTime", 0L);
        model.SkillAddStockCount = SavedValue.Read(values, "skillAddStockCount", 0);
        model.RobotEndTime = SavedValue.Read(values, "robotEndTime", 0L);
        MarketNotifications.RaiseMarketTodayIncomeChange(model.mTodayIncome);
    }

    /// <summary>The time was once kept in the preferences; it is taken over once.</summary>
    private static void TakeOldOfflineTime(SuperMarketMgr model)
    {
        _ = long.TryParse(Prefs.GetString("mOfflineTime", "0"), out var time);
        model.mOfflineTime = time;
        Prefs.SetString("mOfflineTime", "0");
        Prefs.Save();
    }

    private static BlobSaveDictionary Section<T>(List<T> records, Func<T, int, string> key, Func<T, BlobSaveDictionary> save)
    {
        var section = new BlobSaveDictionary();
        for (var i = 0; i < records.Count; i++)
            section.Add(key(records[i], i), save(records[i]));
        return section;
    }

    /// <summary>A section that was never saved leaves the list as it is.</summary>
    private static void Refill<T>(OrderedMap saved, string section, List<T> records, Func<OrderedMap, T> load)
    {
        if (SavedValue.Records(saved, section) is not { } found)
            return;
        records.Clear();
        records.AddRange(found.Select(load));
    }
}
