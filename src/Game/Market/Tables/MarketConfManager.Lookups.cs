namespace Shopvane;

public partial class MarketConfManager
{
    private const int TopMarketLevel = 10;

    // These lists are used again for each call. Callers are done with them before the next one.
    private readonly List<MarketPedestrianPathText> pedestrianPaths = [];
    private readonly List<MarketDecorateConf> decorations = [];

    public MarketGoodConf? GetGoodDataById(int id)
    {
        foreach (var goods in markeGoods)
            if (goods.id == id)
                return goods;
        return null;
    }

    public static bool NeedAuthorize(int id) => instance!.GetGoodDataById(id)?.needAuthorize ?? false;

    public List<MarketGoodConf> GetGoodsDatasByKind(int kind) => markeGoods.FindAll(g => g.kind == kind);

    /// <summary>The goods that the player may sell.</summary>
    public List<MarketGoodConf> GetAuthorizeGoods() => markeGoods.FindAll(g => SuperMarketMgr.Instance.isGoodsAuthorize(g.id));

    public static string GetGoodsKindDesc(MarketGoodConf goods) => GameText.Of("VGoodsKind_" + goods.kind);

    public MarketShelfKindConf? GetShelfKindData(int kind, int marketLevel) => marketShelfKindConfs.Find(r => r.kind == kind && r.marketLevel == marketLevel);

    public MarketShelfLevelConf? GetShelfLevelDataByIdLevel(int id, int level, int marketLevel) =>
        marketShelfLevels.Find(r => r.id == id && r.level == level && r.marketLevel == marketLevel);

    public MarketShelfLevelConf? GetShelfLevelDataByIdLevel(int id, int level) => marketShelfLevels.Find(r => r.id == id && r.level == level);

    public MarketShelfLevelConf? GetMarketShelfLevelConf(int id, MarketShelfLevel level) => GetShelfLevelDataByIdLevel(id, (int)level);

    /// <summary>How far a shelf can be upgraded in a market of this level.</summary>
    public int GetMaxShelfLevelDataByMarketLevel(int id, int marketLevel) =>
        marketShelfLevels.FindLast(r => r.id == id && r.marketLevel == marketLevel)?.level ?? 7;

    /// <summary>How many more goods the next level holds; none when there is no next level.</summary>
    public int GetShelfLevelUpStockExpansion(int id, int level) =>
        GetShelfLevelDataByIdLevel(id, level) is { } now && GetShelfLevelDataByIdLevel(id, level + 1) is { } next ? next.restockNum - now.restockNum : 0;

    public MarketShelfSelectConf? GetMarketShelfSelectConf(int id) => marketShelfSelects.Find(r => r.id == id);

    public MarkeLevelConf? GetMarketLevelConf(int level)
    {
        foreach (var row in markeLevels)
            if (row.level == level)
                return row;
        return null;
    }

    public int GetPriseByLevel(int level) => GetMarketLevelConf(level)?.prise ?? 0;

    public int GetPriseLevelByLevel(int level) => GetMarketLevelConf(level)?.priseLevel ?? 0;

    /// <summary>The biggest market that this praise allows; 0 for too little for any.</summary>
    public int GetMarketLevel(int prise) => markeLevels.FindLast(row => row.prise <= prise)?.level ?? 0;

    /// <summary>Whether there is enough praise for a bigger market. If not, the tip says what is missing.</summary>
    public bool CanUpgrade(ref string tip)
    {
        var level = (int)SuperMarket.Instance!.marketLevel;
        if (level == TopMarketLevel)
        {
            tip = GameText.Of("VMarketLevelMaxTips");
            return false;
        }
        if (SuperMarketMgr.Instance.mPrise >= GetPriseByLevel(level + 1))
            return true;
        tip = GameText.Of("VLevelNotEncough", PraiseMarks.Missing(GetPriseByLevel(level + 1)));
        return false;
    }

    /// <summary>The praise level that this praise reaches. In the table, each level's praise comes on top of the one before.</summary>
    public int GetPriseLevel(int prise)
    {
        var sum = 0L;
        foreach (var row in marketPriseLevels)
        {
            sum += row.prise;
            if (sum > prise)
                return row.level - 1;
            if (sum == prise || row.level == marketPriseLevels.Count)
                return row.level;
        }
        return 0;
    }

    public MarketPriseLevelConf? GetPriseLevelDataById(int id) => marketPriseLevels.Find(r => r.id == id);

    public MarketPriseLevelConf? GetMarketPriseLevelConfByPriseLevel(int level) => marketPriseLevels.Find(r => r.level == level);

    /// <summary>All the praise that a praise level needs.</summary>
    public int GetPriseDataByPriseLevel(int level) => marketPriseLevels.TakeWhile(r => r.level <= level).Sum(r => r.prise);

    /// <summary>How many customers come when there are this many goods on the shelves, usually and in rush hour.</summary>
    public void GetNoramlNpcNumByGoodsNum(int goodsNum, int level, out int normalNum, out int burstNum)
    {
        normalNum = 0;
        foreach (var row in marketNpcs)
            if (row.goodsNum >= goodsNum)
            {
                normalNum = row.normalNum;
                break;
            }
        burstNum = (GetMarketLevelConf(level)?.burstAddNpcNum ?? 0) + normalNum;
    }

    /// <summary>The direction in which somebody looks on the way between two waypoints of the player's own market.</summary>
    public static Vector3 GetPathDirection(string from, string to) =>
        SuperMarket.Instance == null ? Vector3.Zero : GetPathDirection(from, to, SuperMarket.Instance.marketLevel);

    /// <summary>The direction in which somebody looks on the way between two waypoints of a market of this size.</summary>
    public static Vector3 GetPathDirection(string from, string to, MarketLevel level)
    {
        if (!instance!.marketPathDirections.TryGetValue(level, out var legs))
            return Vector3.Zero;
        MarketPathDirectionConf? back = null;
        foreach (var leg in legs)
        {
            if (leg.from == from && leg.to == to)
                return leg.direction;
            if (leg.from == to && leg.to == from)
                back ??= leg;
        }
        return back is null ? Vector3.Zero : back.direction + new Vector3(0f, 180f, 0f);
    }

    /// <summary>A random line for this speaker and moment, in all languages.</summary>
    public string GetBubbleContent(NpcBubbleType type, NpcBubbleKey key)
    {
        var lines = marketNpcBubbleTexts.FindAll(r => r.npcType == type && r.key == key);
        return lines.Count == 0 ? "" : lines[Rng.Range(0, lines.Count)].content;
    }

    /// <summary>Returns the same list each time. Don't use it any more after the next call.</summary>
    public List<MarketPedestrianPathText> GetPedestrainPathTextByBornPoint(int bornPoint)
    {
        pedestrianPaths.Clear();
        foreach (var path in marketPedestrianPathTexts)
            if (path.bornPoint == bornPoint)
                pedestrianPaths.Add(path);
        return pedestrianPaths;
    }

    public bool PathInValidate(string from, string to, string npcTypeName) =>
        pathInValidateTexts.Exists(r => r.from == from && r.to == to && r.npcTypeName == npcTypeName);

    public string GetMarketPrebpath(int level) => marketPrefabPath.Find(r => r.level == level)?.path ?? "";

    public static MarketDecorateConf? GetDecoration(int id) => instance!.GetMarketDecoration(id);

    public MarketDecorateConf? GetMarketDecoration(int id) => marketDecorates.Find(r => r.id == id);

    /// <summary>Returns the same list each time. Don't use it any more after the next call.</summary>
    public List<MarketDecorateConf> GetDecorations(DecorateType type)
    {
        decorations.Clear();
        decorations.AddRange(marketDecorates.Where(r => r.kind == (int)type));
        return decorations;
    }

    public MarketContainerConf? GetMarketLand(int marketLevel, int line) => marketContainers.Find(r => r.marketLevel == marketLevel && r.line == line);

    public List<MarketContainerConf> GetMarketContainers(int marketLevel, int kind) =>
        marketContainers.FindAll(r => r.marketLevel == marketLevel && r.kind == kind);

    /// <summary>The places for a kind of decoration along a winding line: odd rows forwards, even ones backwards. Null when there are none.</summary>
    public List<int>? GetContainerIdByMarketLevel(int marketLevel, int kind)
    {
        var rows = GetMarketContainers(marketLevel, kind);
        if (rows.Count == 0)
            return null;
        var ids = new List<int>();
        foreach (var row in rows)
        {
            var line = row.Places;
            if (row.line % 2 == 0)
                Array.Reverse(line);
            ids.AddRange(line);
        }
        return ids;
    }

    public List<MarketShopConf> GetMarketShopsConf(int star, ShopCategory category) =>
        marketShops.FindAll(r => r.star == star && r.category == (int)category);

    public MarketShopConf? GetMarketShopConf(ShopCategory category, int level) =>
        Enum.IsDefined(category) ? ShopLists[(int)category].Find(r => r.level == level) : null;

    public int GetMarketShopMaxlevel(ShopCategory category) => marketShops.FindLast(r => r.category == (int)category)?.level ?? 1;

    public int GetMarketHouseMaxlevel() => marketHouses.Count > 0 ? marketHouses[^1].level : 1;

    public MarketHouseConf? GetMarketHouseConf(int level) => marketHouses.Find(r => r.level == level);

    public List<MarketHouseConf> GetMarketHousesConf(int star) => marketHouses.FindAll(r => r.star == star);

    public MarketYanJiuDianConf? GetYanJiuDianConf(YanJiuDianCategory category) => yanJiuDians.Find(r => r.category == (int)category);

    public MarketYanJiuDianConf? GetYanJiuDianConf(string id) => yanJiuDians.Find(r => r.id == id);

    /// <summary>Whether an item is recipe notes, and no goods are left that these could improve.</summary>
    public bool IsOutgrown(string? item) => item is not null && GetYanJiuDianConf(item) is not null && markeGoods.TrueForAll(static goods => goods.IsBest);

    public CarConf? GetCarConf(int id, int level) => marketCars.Find(r => r.id == id && r.level == level);

    public ParkConf? GetParkConf(int id, int level) => marketParks.Find(r => r.id == id && r.level == level);

    public CarportExpand? GetCarportExpand(int curCapacity) => carportExpands.Find(r => r.curCapacity == curCapacity);

    public PlayerConf? GetPlayerConfById(int uid) => lstPlayersConf.Find(r => r.uid == uid);

    public List<PlayerConf> GetPlayersConfExpectId(int uid) => lstPlayersConf.FindAll(r => r.uid != uid);

    public UserIcon? GetUserIcon(int id) => userIcons.Find(r => r.id == id);

    public LuckDrawCategoryConf? GetLuckDrawConf(LuckDrawClassification classification, CommodityCategory category, int commodityID) =>
        luckDrawCategoryConfList.Find(r => r.classification == classification && r.category == category && r.commodityID == commodityID);

    public static List<LuckDrawCategoryConf> GetDrawUnlockList(List<LuckDrawCategoryConf> list) => [.. list];
}
