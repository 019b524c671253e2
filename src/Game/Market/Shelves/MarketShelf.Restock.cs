namespace Shopvane;

public partial class MarketShelf
{
    /// <summary>When other goods sell for more than this many times as much, players are no longer advised to order more of the same.</summary>
    private const int OutgrownBy = 2;

    /// <summary>Goods that fill less than half the shelf count this many times less: they would soon be sold out, and customers would leave again.</summary>
    private const int FewCountLess = 4;

    /// <summary>With less than one part in this many of its goods, a shelf looks bare, and other goods may take their place.</summary>
    private const int NearlyBare = 4;

    /// <summary>Since when an order has been meant for this empty shelf. The first one on its way is for the shelf that has waited longest.</summary>
    private double waitsSince = double.MaxValue;

    /// <summary>Since when the sign has promised goods or an order. Goods that are enough for one shelf are for the oldest promise.</summary>
    private double promisedSince = double.MaxValue;

    /// <summary>The order that the sign has shown last. What it brings stays here, as much as fits, until something lies on the shelf.</summary>
    private StoreHouseManager.StockProgress? ordered;

    /// <summary>Whether the shelf has room for more of the same.</summary>
    public bool HasRoom => CanSell() && cur_GoodsOffer!.remainNum < cur_GoodsOffer.totalNum;

    /// <summary>Whether the shelf has room, and the storehouse more of the same.</summary>
    public bool CanTopUp => HasRoom && StoreHouseManager.IsHaveStorage(cur_GoodsConf!);

    /// <summary>Whether the shelf is empty, and nothing is being done to it.</summary>
    public bool IsIdleAndEmpty => shelfOffer is { cur_goodId: -1, state: MarketShelfState.NONE };

    /// <summary>
    /// What the storehouse has for this shelf: the goods that the player chose for it, if there are more than a few, or else those that bring most, as many
    /// as fit.
    /// </summary>
    public MarketGoodConf? StockedGoods => StockedBeside([]);

    /// <summary>
    /// What one tap on a sign puts up here, after which the others follow. That isn't only for an empty shelf: the last refill may have found just a few
    /// goods for it, and better ones have come since. Nothing here has been promised to another shelf before.
    /// </summary>
    public MarketGoodConf? GoodsToPutUp => IsIdleAndEmpty || IsNearlyBare ? ToPutUpBeside(PromisedBefore()) : null;

    /// <summary>Whether one tap on a sign fills this shelf at least to half.</summary>
    public bool CanBeStocked
    {
        get
        {
            var promised = PromisedBefore();
            return ToPutUpBeside(promised) is { } conf && CountFor(conf, promised) * 2 >= shelfConf!.restockNum;
        }
    }

    /// <summary>Whether the shelf is empty, and there are goods for it or coins to order some.</summary>
    public bool NeedsHands => IsIdleAndEmpty && (GoodsToPutUp is not null || CanOrder);

    /// <summary>Whether there were only a few goods for this shelf. Nobody chose these, so that better ones may take their place.</summary>
    private bool IsMakeshift => shelfOffer is { usualGoods: not 0 };

    /// <summary>What the shelf sells, apart from a few goods that filled a gap.</summary>
    private MarketGoodConf? UsualGoods => IsMakeshift ? MarketConfManager.instance!.GetGoodDataById(shelfOffer!.usualGoods) : cur_GoodsConf;

    /// <summary>Whether an order is on its way to the shelf, or could be.</summary>
    private bool CanGetOrder => waitsSince < double.MaxValue || StoreHouseManager.AffordableOf(goods.FindAll(static one => one.MaySell)).Count > 0;

    private bool IsNearlyBare =>
        IsMakeshift && ShelfState() == MarketShelfState.OnSell && cur_GoodsOffer is { remainNum: > 0 and var left } && IsNearlyBareWith(left);

    private bool CanOrder => OrderOnItsWay is null && StoreHouseManager.AffordableOf(GoodsToOrder is { } goods ? [goods] : []).Count > 0;

    /// <summary>
    /// More of the usual goods, unless the player can afford far more expensive ones; without usual goods, the most expensive ones for sale. If there aren't
    /// enough coins for them, a shelf without goods or an order gets the most expensive ones that the player can afford.
    /// </summary>
    public MarketGoodConf? GoodsToOrder
    {
        get
        {
            var sold = goods.FindAll(static one => one.MaySell);
            var usual = UsualGoods is { MaySell: true } last ? last : sold.MaxBy(static one => one.sellPrice);
            var dearest = sold.FindAll(CanPayFor).MaxBy(static one => one.sellPrice);
            if (usual is null || dearest is null)
                return usual;
            var isBare = IsIdleAndEmpty && OrderOnItsWay is null;
            return dearest.sellPrice > usual.sellPrice * OutgrownBy || isBare && !CanPayFor(usual) ? dearest : usual;

            static bool CanPayFor(MarketGoodConf one) => StoreHouseManager.PriceOf(one) <= InventoryHelper.CountOf(InventoryHelper.SoftCurrency);
        }
    }

    /// <summary>The order on its way that is meant for this empty shelf. One order doesn't fill two shelves, so each waits for its own.</summary>
    public StoreHouseManager.StockProgress? OrderOnItsWay =>
        StoreHouseManager.StoreHouseStockList.Where(order => order.GetGoods()?.kind == Kind).ElementAtOrDefault(WaitingBefore);

    /// <summary>How many shelves get an order before this one. Those for which the storehouse has goods don't need any.</summary>
    private int WaitingBefore => (SuperMarket.Instance.Alive()?.shelfList ?? [])
        .Where(other => other.Kind == Kind && other.IsIdleAndEmpty).OrderBy(static other => other.waitsSince).TakeWhile(other => other != this)
        .Count(static other => other.GoodsToPutUp is null);

    /// <summary>What the order for this shelf has brought; null while it is still on the road, and once nothing is left of it.</summary>
    private MarketGoodConf? Delivered =>
        ordered?.GetGoods() is { } conf && !StoreHouseManager.StoreHouseStockList.Contains(ordered) && StoreHouseManager.IsHaveStorage(conf) ? conf : null;

    /// <summary>How much of an order fits on this shelf.</summary>
    private int DeliveredCount => Math.Min(StoreHouseManager.StockCount, shelfConf!.restockNum);

    private bool HasGoods => ShelfState() is MarketShelfState.HotSell or MarketShelfState.Restock or MarketShelfState.OnSell && cur_GoodsOffer is not null;

    /// <summary>Whether the order on its way here brings more than the storehouse has of these other goods. Then they don't take its place.</summary>
    public bool WaitsForMoreThan(MarketGoodConf other) =>
        OrderOnItsWay?.GetGoods() is { } coming && coming != other && StoreHouseManager.HaveStorageCount(other) < DeliveredCount;

    /// <summary>Orders goods for the empty shelf.</summary>
    public void Order(MarketGoodConf conf) => StoreHouseManager.Order(conf, () =>
    {
        waitsSince = Clock.RealTime;
        StoreHouseManager.RaiseStockGoods(conf);
    });

    /// <summary>Keeps the order that the shelf's sign promises for it, even when another shelf of the kind sells out meanwhile.</summary>
    public void Promise(StoreHouseManager.StockProgress? coming)
    {
        var now = Clock.RealTime;
        waitsSince = Since(waitsSince, coming is not null && IsIdleAndEmpty);
        if (coming is not null || Delivered is null)
            ordered = coming;
        // All at once: otherwise the signs that look later would reckon with another order of the shelves.
        var alike = (SuperMarket.Instance.Alive()?.shelfList ?? []).FindAll(other => other.Kind == Kind);
        var promised = alike.FindAll(static other => other.IsIdleAndEmpty && (other.GoodsToPutUp is not null || other.OrderOnItsWay is not null));
        alike.ForEach(other => other.promisedSince = Since(other.promisedSince, promised.Contains(other)));

        double Since(double before, bool isPromised) => isPromised ? Math.Min(before, now) : double.MaxValue;
    }

    /// <summary>Fills the empty shelf from the storehouse. False when there are no such goods.</summary>
    public bool Lay(MarketGoodConf conf, int maxCount = int.MaxValue)
    {
        var record = SuperMarketMgr.GetGoodData2ShelfData(conf.id, shelfId)!;
        var count = Math.Min(StoreHouseManager.HaveStorageCount(conf), Math.Min(maxCount, record.totalNum));
        if (count == 0)
            return false;
        var usual = UsualGoods;
        // As the goods leave the storehouse, the other signs look at what is left, which isn't for this shelf any more.
        shelfOffer!.state = MarketShelfState.Restock;
        StoreHouseManager.removeFromStorage(conf, count);
        RestockFromStorage(conf, record, count);
        if (IsNearlyBareWith(count))
            shelfOffer.usualGoods = usual?.id ?? -1;
        return true;
    }

    /// <summary>
    /// Puts the goods that the player picked on the shelf, and the old ones back into the storehouse. If
    /// the shelf would have got other goods by itself, it remembers the choice for later.
    /// </summary>
    public void Choose(MarketGoodConf conf)
    {
        if (Sells(conf))
        {
            TopUp();
            CloseChoice();
            return;
        }
        if (CanSell() && !PutAway(Math.Min(StoreHouseManager.HaveStorageCount(conf), shelfConf!.restockNum)))
            return;
        // Without an older choice, StockedGoods tells what the shelf would have got by itself.
        shelfOffer!.chosenGoods = 0;
        if (conf != StockedGoods)
            shelfOffer.chosenGoods = conf.id;
        Lay(conf);
        shelfOffer.usualGoods = 0;
    }

    /// <summary>
    /// Fills the shelf from the storehouse, to which the few other goods that still lie on it return. What is promised to others stays there.
    /// </summary>
    public bool PutUp(MarketGoodConf conf)
    {
        if (Sells(conf))
        {
            TopUp();
            return true;
        }
        var count = CountFor(conf, PromisedBefore());
        if (CanSell())
            TakeGoodsBack();
        return Lay(conf, count);
    }

    /// <summary>Puts the goods back into the storehouse, and leaves the shelf empty.</summary>
    public void Clearance()
    {
        if (!CanSell() || PutAway(0))
            CloseChoice();
    }

    /// <summary>Lays goods that have left the storehouse on the shelf. They are on sale at once.</summary>
    public void RestockFromStorage(MarketGoodConf conf, MarketShelfGoodData record, int count)
    {
        stockCount = count;
        WaitNoLonger();
        shelfOffer!.state = MarketShelfState.Restock;
        shelfOffer.usualGoods = 0;
        WQEngineNotifications.RaiseDeed(DeedKind.GoodsLaid, which: conf.id);
        record.restockEndTime = WQTime.CurrentUnix() + MarketSkillManager.StockSeconds(conf);
        cur_GoodsOffer = record;
        cur_GoodsConf = MarketConfManager.instance!.GetGoodDataById(record.id);
        shelfOffer.cur_goodId = record.id;
        record.remainNum = 0;
        ShowGoods();
        CloseChoice();
        RestockComplete();
        PlayRestockEffect();
    }

    public bool Sells(MarketGoodConf conf) => CanSell() && cur_GoodsConf == conf;

    /// <summary>Fills the shelf up with more of the same.</summary>
    public void TopUp()
    {
        if (!CanTopUp)
            return;
        var record = cur_GoodsOffer!;
        record.remainNum += StoreHouseManager.removeFromStorage(cur_GoodsConf!, record.totalNum - record.remainNum);
        if (!IsNearlyBareWith(record.remainNum))
            shelfOffer!.usualGoods = 0;
        WQEngineNotifications.RaiseDeed(DeedKind.GoodsLaid, which: record.id);
        ShowGoods();
        TapReaction();
        WQEngineNotifications.RaiseSound("sndShelfRestockComp");
        WQGameManager.RequestSaveUserBlob();
    }

    public void RestockComplete()
    {
        shelfOffer!.state = MarketShelfState.OnSell;
        if (cur_GoodsOffer is not null)
            cur_GoodsOffer.remainNum = stockCount;
        MarketNotifications.RaiseMarketShelfRestockEnd(this);
    }

    /// <summary>Shows the goods one by one while the bar of the restock fills.</summary>
    public void ShowGoodIconOneByOne(float percent)
    {
        if (cur_GoodsOffer is not { totalNum: > 0 } record)
            return;
        var share = stockCount / (float)record.totalNum * percent;
        if (ShowGoods(stockCount * percent))
            SuperMarket.PlaySound("restock-item", "Sounds/", SuperMarket.PitchOf((int)(percent * 4f)));
        if (share < 1f)
            return;
        TapReaction();
        WQEngineNotifications.RaiseSound("sndShelfRestockComp");
    }

    public void RefreshGoodsIcon() => ShowGoods();

    public void RefreshGoodsNum() => ShowGoods();

    /// <summary>The first of this shelf's goods that the storehouse has; null when it has none.</summary>
    public MarketGoodConf? GetGoodsHaveStorage() => goods.Find(StoreHouseManager.IsHaveStorage);

    /// <summary>Asks before goods are ordered; the tutorial doesn't ask.</summary>
    public static void Restock(MarketGoodConf good, Action conformCallback, int number)
    {
        if (Lessons.IsOnRails())
            conformCallback();
        else
            StoreHouseManager.ShowStockConfirmDialog(good, conformCallback, number);
    }

    /// <param name="leaving">How many other goods leave the storehouse for this shelf.</param>
    private bool PutAway(int leaving)
    {
        var more = cur_GoodsOffer!.remainNum - leaving;
        if (more > 0 && !StoreHouseManager.HasRoomFor(more))
        {
            MarketTools.Notice("ClearShelfStorehouseFull");
            StoreHouseManager.ShowStoreHouseExpandPanel();
            return false;
        }
        TakeGoodsBack();
        return true;
    }

    /// <summary>How many goods of the storehouse are for shelves of this kind to which something was promised first.</summary>
    private Dictionary<MarketGoodConf, int> PromisedBefore()
    {
        var promised = new Dictionary<MarketGoodConf, int>();
        var alike = (SuperMarket.Instance.Alive()?.shelfList ?? []).Where(other => other.Kind == Kind && (other.IsIdleAndEmpty || other.IsNearlyBare))
            .OrderBy(static other => (!other.IsIdleAndEmpty, other.promisedSince)).ToList();
        // What an order has brought for one shelf isn't for those before it, either. So all of it is taken at first, and each shelf gets its own back.
        alike.ForEach(other => Add(other.Delivered, other.DeliveredCount));
        foreach (var other in alike)
        {
            Add(other.Delivered, -other.DeliveredCount);
            if (other == this)
                break;
            if (other.ToPutUpBeside(promised) is { } conf)
                Add(conf, other.CountFor(conf, promised));
        }
        return promised;

        void Add(MarketGoodConf? conf, int count)
        {
            if (conf is not null)
                promised[conf] = promised.GetValueOrDefault(conf) + count;
        }
    }

    private void WaitNoLonger()
    {
        waitsSince = promisedSince = double.MaxValue;
        ordered = null;
    }

    private MarketGoodConf? ToPutUpBeside(Dictionary<MarketGoodConf, int> promised) =>
        StockedBeside(promised, isForSign: true) is { } stocked && (IsIdleAndEmpty || IsWorthTheChange(stocked, CountFor(stocked, promised))) ? stocked : null;

    /// <param name="promised">How many goods of the storehouse are for other shelves.</param>
    /// <param name="isForSign">Whether a few goods that the shelf doesn't usually sell stay in the storehouse as long as it can get an order.</param>
    private MarketGoodConf? StockedBeside(Dictionary<MarketGoodConf, int> promised, bool isForSign = false) =>
        goods.Where(conf => CountFor(conf, promised) is > 0 and var count
            && !(isForSign && conf != UsualGoods && IsNearlyBareWith(count) && CanGetOrder)).MaxBy(conf =>
        {
            var count = CountFor(conf, promised);
            return (conf.id == shelfOffer?.chosenGoods && !IsNearlyBareWith(count), WorthHere(conf, count));
        });

    /// <summary>Whether so many of these goods would leave the shelf neither bare nor with less to earn.</summary>
    private bool IsWorthTheChange(MarketGoodConf conf, int count) => !IsNearlyBareWith(count)
        && (Sells(conf) || count * conf.sellPrice > cur_GoodsOffer!.remainNum * cur_GoodsConf!.sellPrice);

    private bool IsNearlyBareWith(int count) => count * NearlyBare < shelfConf!.restockNum;

    private int WorthHere(MarketGoodConf conf, int count)
    {
        var worth = count * conf.sellPrice;
        return count * 2 < shelfConf!.restockNum ? worth / FewCountLess : worth;
    }

    /// <summary>How many of these goods the storehouse has for the shelf, at most as many as fit.</summary>
    private int CountFor(MarketGoodConf conf, Dictionary<MarketGoodConf, int> promised) =>
        Math.Min(StoreHouseManager.HaveStorageCount(conf) - promised.GetValueOrDefault(conf), shelfConf!.restockNum);

    private void CloseChoice()
    {
        if (MarketRestockPanel.Instance.Alive() is { } panel && panel.shelf == this)
            panel.Close();
    }

    private void ShowGoods() => ShowGoods(HasGoods ? cur_GoodsOffer!.remainNum : 0);

    /// <summary>Shows this many goods on the shelf; true when that looks different from before.</summary>
    private bool ShowGoods(float count)
    {
        if (goodsView == null)
            return false;
        var level = (int)(shelfOffer?.level ?? MarketShelfLevel.LEVEL1);
        return goodsView.Show(Kind, level, cur_GoodsConf?.IconShelfForCurrentLanguage(), count, cur_GoodsOffer?.totalNum ?? 0);
    }
}
