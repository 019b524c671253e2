namespace Shopvane;

/// <summary>
/// The storehouse of the supermarket: what is in it, what has been ordered, and how much fits in. There
/// is one for the whole game; the component lets orders arrive and keeps the saved state.
/// </summary>
public partial class StoreHouseManager : SavedComponent
{
    private const int DefaultStockUnlockCount = 1;
    private const string FreeItemKey = "isFreeItemGet";

    private static readonly PerGame<int> slots = new(static () => DefaultStockUnlockCount);
    private static readonly PerGame<List<StockProgress>> orders = new(static () => []);
    private static readonly PerGame<List<StoreHouseGoods>> goodsHeld = new(static () => []);
    private static readonly PerGame<int> level = new(static () => 0);
    private static readonly PerGame<bool> hasFirstGoods = new(static () => false);

    /// <summary>Goods of which the player hasn't heard that they have arrived.</summary>
    private static readonly PerGame<List<MarketGoodConf>> arrived = new(static () => []);

    public static event Action<StockProgress>? OnStoreHouseStockGoods;

    public static event Action<StockProgress>? OnStoreHouseStockEnds;

    /// <summary>Raised with the index of a new place for orders.</summary>
    public static event Action<int>? OnStoreHouseStockSlotUnlock;

    public static event Action<StoreHouseGoods, int>? OnStoreHouseStorageCountChange;

    /// <summary>Raised when goods have come without an order, and with a negative number when the player has thrown some away.</summary>
    public static event Action<MarketGoodConf, int>? GoodsGiven;

    public static event Action? OnStoreHouseExpand;

    public static StoreHouseManager? instance { get; private set; }

    /// <summary>How many goods are on order.</summary>
    public static int stockTotalCount => StoreHouseStockList.Count * StockCount;

    /// <summary>How many goods are in the storehouse.</summary>
    public static int storageTotalCount => StoreHouseStorageList.Sum(static held => held.GoodsCount);

    public static int storageLevel
    {
        get => level.Value;
        private set => level.Value = value;
    }

    /// <summary>How many orders can be on their way at once.</summary>
    public static int StockUnlockCount
    {
        get => slots.Value;
        private set => slots.Value = value;
    }

    /// <summary>Whether the storehouse has room for what one more order brings.</summary>
    public static bool HasRoomForOrder => HasRoomFor(StockCount);

    public static bool HasPlaceForOrder => PlacesForOrders > 0;

    /// <summary>All orders, in the sequence in which they were given.</summary>
    public static List<StockProgress> StoreHouseStockList => orders.Value;

    public static List<StoreHouseGoods> StoreHouseStorageList => goodsHeld.Value;

    public static int StockMaxCount => MarketConfManager.instance!.marketStockSlotConfig.Count;

    /// <summary>How many goods one order brings.</summary>
    public static int StockCount => GlobalConfigSingleton.StockItemAmount;

    /// <summary>How many goods take up room, including those on order.</summary>
    public static int TotalItemCount => storageTotalCount + stockTotalCount;

    /// <summary>What lies in the storehouse, in green what is still on the road, and the room for both.</summary>
    public static string RoomText =>
        $"{storageTotalCount:N0}{(stockTotalCount > 0 ? $"[3F8F2A]+{stockTotalCount:N0}[-]" : "")}/{GetStorageCountForLevel():N0}";

    public static bool isMaxLevel => storageLevel >= MarketConfManager.instance!.marketStorageConfig.Count - 1;

    /// <summary>Whether the player has got the first goods, which each new market gets once.</summary>
    public static bool isFreeItemGet
    {
        get => hasFirstGoods.Value;
        private set => hasFirstGoods.Value = value;
    }

    /// <summary>How many more orders the player can give. Each truck can already get its next one while it is on the road.</summary>
    private static int PlacesForOrders => 2 * StockUnlockCount - StoreHouseStockList.Count;

    public static bool HasRoomFor(int goods) => TotalItemCount + goods <= GetStorageCountForLevel();

    public override void Awake() => instance = this;

    public override void FixedUpdate()
    {
        UpdateStockState();
        // After a start, what the robot has sold meanwhile is only known a moment later.
        if (arrived.Value.Count == 0 || SuperMarketMgr.Instance.mOfflineTime > 0)
            return;
        foreach (var goods in arrived.Value.Where(IsHaveStorage))
            MarketTools.ShowMarketToaster(GameText.Of("StoreHouseStockEndTip", goods.NameForCureentLanguage()), 1.5f);
        arrived.Value.Clear();
    }

    /// <summary>Orders goods, if there is a place for the order. The caller must have taken the money already.</summary>
    public static void RaiseStockGoods(MarketGoodConf goods)
    {
        if (!HasPlaceForOrder)
            return;
        var seconds = MarketSkillManager.StockSeconds(goods);
        var stock = new StockProgress { GoodsId = goods.id, StockEndLeftSec = seconds, StockCostTimeSec = seconds };
        StoreHouseStockList.Add(stock);
        PlanNextWays();
        OnStoreHouseStockGoods?.Invoke(stock);
        SaveNow();
    }

    /// <summary>Takes in every order that has arrived.</summary>
    public static void UpdateStockState()
    {
        PlanNextWays();
        for (var i = 0; i < StoreHouseStockList.Count;)
        {
            var stock = StoreHouseStockList[i];
            if (stock.StockEndLeftSec > 0f)
            {
                i++;
                continue;
            }
            StoreHouseStockList.RemoveAt(i);
            DeliverBought(stock.GoodsId, StockCount);
            OnStoreHouseStockEnds?.Invoke(stock);
            if (stock.GetGoods() is { } goods)
                arrived.Value.Add(goods);
            SaveNow();
        }
    }

    public static void AddStockSlot()
    {
        StockUnlockCount++;
        if (StoreHouseStockList.ElementAtOrDefault(StockUnlockCount - 1) is { } waiting)
            waiting.StockEndLeftSec = waiting.Seconds;
        OnStoreHouseStockSlotUnlock?.Invoke(StockUnlockCount - 1);
        SaveNow();
    }

    public static void StorageLevelAdd()
    {
        storageLevel++;
        OnStoreHouseExpand?.Invoke();
        SaveNow();
    }

    /// <param name="level">-1 for the current one; beyond the table its last row counts.</param>
    public static StorageConfig? GetStorageConfigForLevel(int level = -1)
    {
        var rows = MarketConfManager.instance!.marketStorageConfig;
        var at = Math.Min(rows.Count - 1, level == -1 ? storageLevel : level);
        return at < 0 ? null : rows[at];
    }

    public static int GetStorageCountForLevel(int level = -1) => GetStorageConfigForLevel(level)?.storage ?? 0;

    public static void addToStorage(MarketGoodConf goods, int count) => FindOrAdd(goods.id).AddCount(count);

    /// <summary>Adds goods that nobody ordered, such as the harvest of the farm.</summary>
    public static void Give(MarketGoodConf goods, int count)
    {
        addToStorage(goods, count);
        GoodsGiven?.Invoke(goods, count);
    }

    /// <summary>Throws away up to this many goods.</summary>
    public static void ThrowAway(MarketGoodConf goods, int maxCount)
    {
        var thrown = removeFromStorage(goods, maxCount);
        GoodsGiven?.Invoke(goods, -thrown);
    }

    /// <summary>Takes out up to this many goods, and returns how many there were.</summary>
    public static int removeFromStorage(MarketGoodConf goods, int maxCount)
    {
        if (Find(goods.id) is not { } held)
            return 0;
        var taken = Math.Min(maxCount, held.GoodsCount);
        held.AddCount(-taken);
        return taken;
    }

    public static bool IsHaveStorage(MarketGoodConf goods) => HaveStorageCount(goods) > 0;

    public static int HaveStorageCount(MarketGoodConf goods) => Find(goods.id)?.GoodsCount ?? 0;

    public static bool HaveStorageCountByKind(int kind) => StoreHouseStorageList.Exists(g => g.GoodsCount > 0 && g.GetGoods()?.kind == kind);

    /// <summary>Gives a new market the goods that it begins with.</summary>
    public static void freeItem()
    {
        if (isFreeItemGet)
            return;
        isFreeItemGet = true;
        foreach (var goods in MarketConfManager.instance!.markeGoods)
            if (!goods.needAuthorize && Find(goods.id) is null)
                addToStorage(goods, GlobalConfigSingleton.DefaultAuthGoodsCount);
        SaveNow();
    }

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        StoreHouseStockList.Clear();
        StoreHouseStorageList.Clear();
        base.RestoreFromBlobData(membersAndValues);
        foreach (var order in StoreHouseStockList.Take(StockUnlockCount))
            order.StockEndDateTime = WQTime.EndOfWait(order.StockEndDateTime, order.GetGoods()?.timeConsuming ?? 0);
    }

    /// <summary>Adds goods that the player has paid for, by an order or with a licence.</summary>
    public static void DeliverBought(int goods, int amount)
    {
        FindOrAdd(goods).AddCount(amount);
        if (amount > 0)
            WQEngineNotifications.RaiseDeed(DeedKind.GoodsOrdered, amount, goods);
    }

    protected override void Exchange(SavedFields fields)
    {
        StockUnlockCount = Math.Max(DefaultStockUnlockCount, fields.Value("StockUnlockCount", StockUnlockCount, DefaultStockUnlockCount));
        fields.Records("StockItemList", StoreHouseStockList);
        fields.Records("StoreHouseGoodsList", StoreHouseStorageList);
        storageLevel = fields.Value("storageLevel", storageLevel);
        // Older saves don't have this value. If there are goods in them, the market has got its first ones.
        isFreeItemGet = fields.Value(FreeItemKey, isFreeItemGet, StoreHouseStorageList.Count > 0);
    }

    /// <summary>Works out when the orders that still wait for a truck arrive. Each of them begins when one of the trucks comes back.</summary>
    private static void PlanNextWays()
    {
        var orders = StoreHouseStockList;
        for (var i = StockUnlockCount; i < orders.Count; i++)
        {
            var truckBackAt = orders.Take(i).Select(static order => order.StockEndDateTime).OrderDescending().ElementAt(StockUnlockCount - 1);
            orders[i].StockEndDateTime = truckBackAt + orders[i].Seconds;
        }
    }

    private static StoreHouseGoods? Find(int goodsId) => StoreHouseStorageList.Find(g => g.GoodsId == goodsId);

    private static StoreHouseGoods FindOrAdd(int goodsId)
    {
        if (Find(goodsId) is { } held)
            return held;
        var added = new StoreHouseGoods { GoodsId = goodsId };
        StoreHouseStorageList.Add(added);
        return added;
    }

    private static void SaveNow() => WQGameManager.Instance?.SaveUserBlob(saveImmediate: true, saveUncompressed: false);
}
