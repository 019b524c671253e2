namespace Shopvane.Tests;

/// <summary>
/// Keeps the market's books beside the game: from what it tells of coins, gems, praise and energy, and from the goods that are gone.
/// </summary>
internal sealed class MarketBooks
{
    private readonly Dictionary<string, int> held = [];
    private readonly Dictionary<int, int> delivered = [];
    private int incomeBefore;

    /// <param name="coins">What a player has at the beginning; later books go on from what was counted.</param>
    public MarketBooks(int coins, int gems)
    {
        (held["coin"], held["key"], held["praise"], held["energy"]) = (coins, gems, 0, 0);
        Listen();
        CountGoods();
    }

    /// <summary>What all goods that left the shelves since the last count of goods are worth.</summary>
    private int SoldValue => delivered.Sum(static g => (g.Value - InMarket(g.Key)) * PriceOf(g.Key));

    private static int OpenBills => SuperMarketMgr.Instance.soldUnitDatas
        .Where(static u => !u.isCoinPaid).Sum(static u => u.sold_goods_Amound * PriceOf(u.sold_goods_Id));

    /// <summary>Each run of the game tells its news to new listeners.</summary>
    public void Listen()
    {
        WQEngineNotifications.ResourceChanged += Write;
        MarketNotifications.MarketPraise += praise => held["praise"] = praise;
        MarketNotifications.MarketPopularityChange += energy => held["energy"] = energy;
        StoreHouseManager.OnStoreHouseStockEnds += Receive;
    }

    /// <summary>Begins the count of goods anew: stars and the time away have prices of their own.</summary>
    public void CountGoods()
    {
        delivered.Clear();
        foreach (var goods in MarketConfManager.instance!.markeGoods)
            delivered[goods.id] = InMarket(goods.id);
        incomeBefore = SuperMarketMgr.Instance.mTodayIncome - OpenBills;
    }

    /// <summary>The player has what was announced, and each thing taken from a shelf was paid once, or still is to be.</summary>
    public void Check()
    {
        CheckPurse();
        Assert.Equal(SoldValue, SuperMarketMgr.Instance.mTodayIncome + OpenBills - incomeBefore);
    }

    public void CheckPurse()
    {
        var market = SuperMarketMgr.Instance;
        var counted = new Dictionary<string, int>
        {
            ["coin"] = InventoryHelper.Currency!.GetCount("coin"),
            ["key"] = InventoryHelper.Currency.GetCount("key"),
            ["praise"] = market.mPrise,
            ["energy"] = market.mEnergy,
        };
        Assert.Equal(counted, held);
    }

    private static int InMarket(int goodsId) =>
        StoreHouseManager.StoreHouseStorageList.Where(g => g.GoodsId == goodsId).Sum(static g => g.GoodsCount)
        + SuperMarketMgr.Instance.shelfGoodsDatas.Where(g => g.id == goodsId).Sum(static g => g.remainNum);

    private static int PriceOf(int goodsId) => MarketConfManager.instance!.GetGoodDataById(goodsId)!.sellPrice;

    private void Write(string inventory, string item, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventory == "currency" && held.ContainsKey(item))
            held[item] += delta;
    }

    private void Receive(StoreHouseManager.StockProgress order) => delivered[order.GoodsId] += StoreHouseManager.StockCount;
}
