namespace Shopvane;

public partial class SuperMarketMgr
{
    internal const int NoShelf = 0;

    public readonly List<MarketShelfData> shelfDatas = [];
    public readonly List<MarketShelfGoodData> shelfGoodsDatas = [];

    /// <summary>Goods that customers carry and have not paid for yet.</summary>
    public readonly List<MarketSoldUnit> soldUnitDatas = [];

    /// <summary>The customers at the time of the last save. They don't come back: the market opens with new ones.</summary>
    public readonly List<MarketNpcBuyerUnit> npcBuyerUnitDatas = [];

    public readonly List<MarketDeoLoadData> decorateLoadDatas = [];
    public readonly List<MarketDeoNumData> decorateNumDatas = [];
    public readonly List<MarketConsumeLogData> consumeLogDatas = [];
    public readonly List<MarketShopData> shopDatas = [];
    public readonly List<MarketHouseData> houseDatas = [];
    public readonly List<MarketGoodsUpGradeData> goodsUpGradeDatas = [];
    public readonly List<SkillData> skillDatas = [];

    /// <summary>All members that begin with "someone" describe the market that the player is visiting.</summary>
    public readonly List<MarketShelfData> someoneShelfDatas = [];
    public readonly List<MarketShelfGoodData> someoneShelfGoodsDatas = [];
    public readonly List<MarketDeoLoadData> someoneDecorateLoadDatas = [];
    public readonly List<MarketShopData> someoneShopDatas = [];
    public readonly List<MarketHouseData> someoneHouseDatas = [];

    public MarketTemporaryStorage? temporyStory;

    public MarketLevel someoneMarketLevel { get; set; } = MarketLevel.Market_LV_1;

    public int someonePrise { get; set; }

    public int someoneEnergy { get; set; }

    /// <summary>Returns the record of a shelf, and adds it if there is none.</summary>
    public static MarketShelfData AddShelfData(int _id, int _kind) =>
        FindOrAdd(Instance.shelfDatas, s => s.id == _id, () => new MarketShelfData(_id, _kind));

    public static MarketGoodsUpGradeData AddGoodsUpGradeData(int _id) =>
        FindOrAdd(Instance.goodsUpGradeDatas, g => g.id == _id, () => new MarketGoodsUpGradeData(_id, 0, 0));

    public static MarketShopData AddShopData(int _id, int _category) =>
        FindOrAdd(Instance.shopDatas, s => s.id == _id, () => new MarketShopData(_id, _category));

    public static MarketHouseData AddHouseData(int _id) =>
        FindOrAdd(Instance.houseDatas, h => h.id == _id, () => new MarketHouseData(_id));

    public static void AddGoodData2ShelfData(int _id, int _shelfId) =>
        FindOrAdd(Instance.shelfGoodsDatas, g => g.id == _id && g.shelfId == _shelfId, () => new MarketShelfGoodData
        {
            id = _id,
            shelfId = _shelfId,
            authorize = !MarketConfManager.NeedAuthorize(_id) || Instance.isGoodsAuthorize(_id),
        });

    public MarketShelfData? GetShelfDataById(int id) => shelfDatas.Find(s => s.id == id);

    public MarketShelfData? UpgradeShelfData(int _id) => GetShelfDataById(_id);

    public List<MarketShelfGoodData> GetShelfGoodDataById(int id) => shelfGoodsDatas.FindAll(g => g.shelfId == id);

    public static MarketShelfGoodData? GetGoodData2ShelfData(int _id, int _shelfId) =>
        Instance.shelfGoodsDatas.Find(g => g.id == _id && g.shelfId == _shelfId);

    public bool ShelfGoodsEmpty(int shelfId, int goodId) =>
        !shelfGoodsDatas.Exists(g => g.shelfId == shelfId && g.id == goodId && g.remainNum > 0);

    /// <summary>Whether the player has the licence for these goods, which counts for every shelf.</summary>
    public bool isGoodsAuthorize(int goodsID) => shelfGoodsDatas.Exists(g => g.id == goodsID && g.authorize);

    /// <summary>Gives the player the licence for these goods. If no shelf offers them yet, a record without a shelf keeps it.</summary>
    public void GiveLicence(int goodsID)
    {
        if (!shelfGoodsDatas.Exists(g => g.id == goodsID))
            shelfGoodsDatas.Add(new MarketShelfGoodData { id = goodsID, shelfId = NoShelf });
        foreach (var record in shelfGoodsDatas)
            if (record.id == goodsID)
                record.authorize = true;
    }

    public MarketConsumeLogData? GetLogData(ConsumeType type) => consumeLogDatas.Find(r => r.id == (int)type);

    public int GetDecorateCount(int id) => decorateNumDatas.Find(d => d.id == id)?.curNum ?? 0;

    public void UpdateGoodData2ShelfData(MarketShelfGoodData _data)
    {
        if (shelfGoodsDatas.Find(g => g.id == _data.id && g.shelfId == _data.shelfId) is not { } known)
        {
            shelfGoodsDatas.Add(new MarketShelfGoodData { id = _data.id, shelfId = _data.shelfId });
            return;
        }
        known.authorize = _data.authorize;
        known.restockEndTime = _data.restockEndTime;
    }

    /// <summary>Completes the upgrades whose time at the factory is over, wherever the player is.</summary>
    public static void FinishGoodsUpgrades()
    {
        foreach (var done in Instance.goodsUpGradeDatas.FindAll(static upgrade => upgrade.IsDone))
        {
            done.Resert();
            if (MarketConfManager.instance!.GetGoodDataById(done.id) is not { } goods)
                continue;
            goods.level++;
            MarketNotifications.RaiseGoodsUpGrade(goods);
            MarketTools.ShowMarketToaster(GameText.Of("VCompleteUpgrade", goods.NameForCureentLanguage()), 1.5f);
            GameCenter.SendPageTypeLog(2, "7", $"商品:{goods.name} 等级:{goods.level}", "");
        }
    }

    public void ClearGoodsUpGradeData() => goodsUpGradeDatas.Clear();

    public void ClearHousesData() => houseDatas.Clear();

    public void AddDecorate(int id, int count)
    {
        if (decorateNumDatas.Find(d => d.id == id) is { } stored)
            stored.curNum += count;
        else
            decorateNumDatas.Add(new MarketDeoNumData(id, count));
    }

    /// <summary>Takes decorations out of storage and returns how many are left; -1 if there never were any.</summary>
    public int RemoveDecorate(int id, int count)
    {
        if (decorateNumDatas.Find(d => d.id == id) is not { } stored)
            return -1;
        return stored.curNum -= count;
    }

    /// <summary>Puts all decorations of a kind back into storage.</summary>
    /// <returns>Whether there was any.</returns>
    public bool DecorateTypeBackStorage(DecorateType type)
    {
        foreach (var placed in decorateLoadDatas.FindAll(IsOfType))
            AddDecorate(placed.DecorateId, 1);
        return decorateLoadDatas.RemoveAll(IsOfType) > 0;

        bool IsOfType(MarketDeoLoadData placed) => placed.DecorateId / 1000 == (int)type + 1;
    }

    public void DecorateBackStorage(MarketDecorateConf conf, int containerID)
    {
        var place = MarketDeoLoadData.NumberOf(conf.kind, containerID);
        if (decorateLoadDatas.Find(d => d.DecorateId == conf.id && d.ContainerId == place) is not { } placed)
            return;
        AddDecorate(placed.DecorateId, 1);
        decorateLoadDatas.Remove(placed);
    }

    public static void PushSoldQueue(MarketSoldUnit unit) => Instance.soldUnitDatas.Add(unit);

    /// <summary>The goods that this customer has to pay for now. Those of an earlier visit may still be listed while their praise is on its way.</summary>
    public static MarketSoldUnit? PopSoldQueue(MarketNpcBuyer buyer) =>
        Instance.soldUnitDatas.Find(u => u is { isCoinPaid: false, isAtTill: false } && u.IntanceID == buyer.Id);

    /// <summary>Removes goods that are settled; false when that has happened already.</summary>
    public static bool RemoveOneFromSoldQueue(MarketSoldUnit unit) => Instance.soldUnitDatas.Remove(unit);

    /// <param name="costType">The currency of the payment. Only gems ("key") are added up.</param>
    public void SaveConsumeLog(ConsumeType type, int count, int time, string costType)
    {
        var gems = costType == "key" ? count : 0;
        if (GetLogData(type) is not { } log)
        {
            consumeLogDatas.Add(new MarketConsumeLogData((int)type, time, gems));
            return;
        }
        log.time += time;
        log.count += gems;
    }

    public static float GetShopUpGradeProgress(MarketShopData data) =>
        data.CurShopConf is { } conf
            ? Progress(MarketConfManager.instance!.GetMarketShopsConf(conf.star, (ShopCategory)conf.category).ConvertAll(r => r.level), conf.level)
            : 0f;

    public static float GetHouseUpGradeProgress(MarketHouseData data) =>
        data.CurHouseConf is { } conf ? Progress(MarketConfManager.instance!.GetMarketHousesConf(conf.star).ConvertAll(r => r.level), conf.level) : 0f;

    /// <summary>A random open shop that customers can walk to; null when there is none.</summary>
    public static MarketShopControl? GetShopUnlock(SuperMarket? CurMarket)
    {
        var manager = CurMarket != null ? CurMarket.ShopsManager : MarketShopsManager.Instance;
        if (manager == null)
            return null;
        var open = Array.FindAll(manager.MarketShops, s => s.ShopData is { curLevel: > 0 } && s.shopPoint != null && s.endPoint != null);
        return open.Length == 0 ? null : open[Rng.Range(0, open.Length)];
    }

    private static T FindOrAdd<T>(List<T> list, Predicate<T> match, Func<T> make)
    {
        var at = list.FindIndex(match);
        if (at >= 0)
            return list[at];
        var made = make();
        list.Add(made);
        return made;
    }

    /// <summary>The progress of a building towards its next star, from 0 to 1.</summary>
    private static float Progress(List<int> levels, int level)
    {
        if (levels.Count == 0)
            return 0f;
        var next = levels.FindIndex(l => l > level);
        return (next < 0 ? levels.Count : next) / (float)levels.Count;
    }
}
