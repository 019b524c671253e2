using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Keeps the books of market and farm, to check the game: from what it reports about the player's belongings, and from the goods that are gone.
/// </summary>
public sealed class MarketBooks
{
    private readonly Dictionary<string, int> held;
    private readonly Dictionary<int, int> delivered = [];
    private int incomeBefore;

    // All income since the books were opened, without the gifts of stars. The market itself only counts that of a day.
    private int earned;
    private (int Day, int Income) booked = (SuperMarketMgr.Instance.IncomeDay, SuperMarketMgr.Instance.mTodayIncome);

    /// <summary>Opens the books with what the player has now. They continue when the game restarts.</summary>
    public MarketBooks(GameDriver game)
    {
        held = InPurse();
        Listen();
        CountGoods();
        game.Restarted += Listen;
    }

    /// <summary>The coins that customers still have to pay, or that wait at the till for the player.</summary>
    public static int OpenBills => SuperMarketMgr.Instance.soldUnitDatas
        .Where(static u => !u.isCoinPaid && !u.IsOnlyCarried).Sum(static u => MarketShelf.WorthOf(u).Coins);

    /// <summary>
    /// Checks that the player has what was reported, and that each thing taken from a shelf since the last check was paid once, or still will be.
    /// </summary>
    /// <param name="isBack">Whether everything was sold while the player was away, and so only brought what it had cost.</param>
    /// <exception cref="JourneyException">The two sides of the account differ.</exception>
    public void Check(bool isBack = false)
    {
        CheckPurse();
        var sold = delivered.Sum(g => (g.Value - InMarket(g.Key)) * (isBack ? Goods(g.Key).restockPrice : Goods(g.Key).sellPrice));
        Compare("income", earned + OpenBills - incomeBefore, sold);
        CountGoods();
    }

    /// <summary>
    /// Like <see cref="Check"/>, for a time in which the player was away now and then: each thing sold must have brought something between both prices.
    /// </summary>
    public void CheckRoughly()
    {
        CheckPurse();
        var (least, most) = (0, 0);
        foreach (var (id, had) in delivered)
        {
            var sold = had - InMarket(id);
            if (sold < 0)
                throw new JourneyException($"There are {-sold} more {Goods(id).name} than were delivered");
            least += sold * Math.Min(Goods(id).restockPrice, Goods(id).sellPrice);
            most += sold * Math.Max(Goods(id).restockPrice, Goods(id).sellPrice);
        }
        var income = earned + OpenBills - incomeBefore;
        if (income < least || income > most)
            throw new JourneyException($"What was sold brought {income}, not {least} to {most}");
    }

    /// <summary>Checks that the player has what was reported.</summary>
    public void CheckPurse()
    {
        var purse = InPurse();
        foreach (var (what, written) in held)
            Compare(what, purse.GetValueOrDefault(what), written);
    }

    private void CountGoods()
    {
        foreach (var goods in MarketConfManager.instance!.markeGoods)
            delivered[goods.id] = InMarket(goods.id);
        incomeBefore = earned + OpenBills;
    }

    private static Dictionary<string, int> InPurse() => new(InventoryHelper.Currency!.Items)
    {
        ["praise"] = SuperMarketMgr.Instance.mPrise,
        ["energy"] = SuperMarketMgr.Instance.mEnergy,
    };

    private static void Compare(string what, int counted, int written)
    {
        if (counted != written)
            throw new JourneyException($"The books say {written} {what}, but it is {counted}");
    }

    private static int InMarket(int goodsId) =>
        StoreHouseManager.StoreHouseStorageList.Where(g => g.GoodsId == goodsId).Sum(static g => g.GoodsCount)
        + SuperMarketMgr.Instance.shelfGoodsDatas.Where(g => g.id == goodsId).Sum(static g => g.remainNum)
        + SuperMarketMgr.Instance.soldUnitDatas.Where(u => u.IsOnlyCarried && u.sold_goods_Id == goodsId).Sum(static u => u.sold_goods_Amound);

    private static MarketGoodConf Goods(int id) => MarketConfManager.instance!.GetGoodDataById(id)!;

    /// <summary>Listens to the game's events, anew after each restart.</summary>
    private void Listen()
    {
        WQEngineNotifications.ResourceChanged += Write;
        MarketNotifications.MarketPraise += praise => held["praise"] = praise;
        MarketNotifications.MarketPopularityChange += energy => held["energy"] = energy;
        MarketNotifications.MarketTodayIncomeChange += Earn;
        WQEngineNotifications.DeedDone += TakeOffGift;
        StoreHouseManager.OnStoreHouseStockEnds += Receive;
        StoreHouseManager.GoodsGiven += (goods, count) => delivered[goods.id] += count;
        // The first goods come with their licence.
        MarketGoodItem.OnAuthorizeEvt += goods => delivered[goods.id] += GlobalConfigSingleton.FistAuthGoodsCount;
    }

    private void Earn(int income)
    {
        var day = SuperMarketMgr.Instance.IncomeDay;
        earned += day > booked.Day ? income : income - booked.Income;
        booked = (day, income);
    }

    /// <summary>Takes off what a star has paid on top of her goods' price.</summary>
    private void TakeOffGift(DeedKind kind, int amount, long which)
    {
        if (kind == DeedKind.StarServed)
            earned -= MarketStarNpcBuyer.instance!.getNpcConfig().addCoinValue;
    }

    private void Write(string inventory, string item, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventory == "currency")
            held[item] = held.GetValueOrDefault(item) + delta;
    }

    private void Receive(StoreHouseManager.StockProgress order) => delivered[order.GoodsId] += StoreHouseManager.StockCount;
}
