namespace Shopvane;

/// <summary>How customers choose goods, and the shelf to get them from.</summary>
public partial class MarketNpcBuyer
{
    private const int SelectionLength = 100;

    // The goods that customers ask for in a friend's market.
    private static readonly int[] VisitedGoods = [1000, 2000, 3000, 4000, 5000];

    public void ChooseIntentBuy()
    {
        hasPay = payQueue = false;
        if (ShopGuideBuyer && InMarket_Self && GoToBreakfast())
            return;
        CountIn();
        ChooseStart();
        Owner.Position = currentPoint!.Owner.Position;
        var licensed = SuperMarketMgr.Instance.shelfGoodsDatas.FindAll(static g => g.authorize && g.shelfId != SuperMarketMgr.NoShelf);
        if (licensed.Count == 0)
            return;
        var wish = MarketConfManager.instance!.GetGoodDataById(Rng.Pick(licensed).id);
        if (IsGuided)
        {
            targetShelf = Market.shelfList.Find(static s => s.shelfOffer is { cur_goodId: not -1 });
            targetBuy = targetShelf.Alive()?.cur_GoodsConf;
        }
        else if (InMarket_Self)
            ChooseInOwnMarket(wish);
        else
            ChooseInVisitedMarket();
        if (targetShelf == null || targetShelf.wayPoint == null)
        {
            // The market has no shelf that the customer could go to.
            PushInPool();
            return;
        }
        targetPoint = targetShelf.wayPoint;
        ChangeState(new BuyerGotoBuy());
    }

    /// <summary>A random one of those goods that no shelf holds; null when all are on a shelf.</summary>
    public MarketGoodConf? goodsSelectRandom(List<MarketGoodConf> lstGoods)
    {
        var missing = lstGoods.FindAll(g => !restockedGoods(g));
        return missing.Count > 0 ? Rng.Pick(missing) : null;
    }

    public bool restockedGoods(MarketGoodConf goods) =>
        Market.shelfList.Exists(s => s.shelfOffer is { cur_goodId: not -1 } && s.cur_GoodsOffer?.id == goods.id);

    public MarketShelf? shelfSelectRandom(MarketGoodConf? goods) => goods == null ? null : RandomShelf(s => s.shelfOffer?.kind == goods.kind);

    private bool GoToBreakfast()
    {
        var shops = MarketShopsManager.Instance.Alive()?.MarketShops ?? [];
        if (Array.Find(shops, static s => s.shopCategory == ShopCategory.Breakfast) is not { } breakfast
            || SceneObject.FindActive("TransferBreakfast") is not { } start)
            return false;
        currentPoint = start.Get<MarketPathWaypoint>();
        Owner.Position = start.Position;
        ChangeState(new BuyerGotoShop(breakfast));
        return true;
    }

    private void ChooseStart()
    {
        if (IsGuided)
        {
            currentPoint = SceneObject.FindActive("Transfer3")?.Get<MarketPathWaypoint>() ?? currentPoint.Alive() ?? Market.GetBornPoint();
            Face(175f);
            return;
        }
        if (currentPoint != null)
            return;
        if (HouseGuideBuyer && InMarket_Self)
            currentPoint = BornPoint = Market.GetBornPointOnlyHouse();
        else if (SuperMarket.Mode() != MarketMode.Normal)
            currentPoint = Rng.Pick(Market.BurstBornPos);
        else if (InMarket_Self)
            currentPoint = BornPoint = Market.GetBornPoint();
        else
            currentPoint = Rng.Pick(Market.BornPos);
    }

    private void ChooseInOwnMarket(MarketGoodConf? wish)
    {
        targetBuy = wish;
        targetShelf = shelfSelectRandom(wish);
        BuyerUnrestock = false;
        if (SuperMarket.ShouldEnsureTarget)
        {
            SuperMarket.ShouldEnsureTarget = false;
            var praise = SuperMarketMgr.Instance.mPrise;
            if (goodsSelectRandom(MarketConfManager.instance!.markeGoods.FindAll(g => g.unlockPrise <= praise)) is { } missing)
            {
                targetBuy = missing;
                targetShelf = shelfSelectRandom(missing) ?? targetShelf;
                BuyerUnrestock = true;
            }
        }
        else
            ChooseStocked();
        // Without a shelf of that kind, the customer goes to any other one and asks there.
        if (targetShelf == null)
            targetShelf = RandomShelf(static _ => true);
    }

    /// <summary>Chooses a stocked shelf of the kind whose turn it is, by the weight of its goods. Half of the time, a hot sale wins instead.</summary>
    private void ChooseStocked()
    {
        var kind = NextShelfKind();
        var stocked = Market.shelfList.FindAll(s => s.shelfOffer is { cur_goodId: not -1 } offer && offer.kind == kind);
        if (stocked.Count == 0)
            return;
        var hot = Market.shelfList.Find(static s => s.ShelfState() == MarketShelfState.HotSell);
        if (hot != null && Rng.Range(0, 100) < 50)
        {
            targetShelf = hot;
            targetBuy = hot.cur_GoodsConf;
            return;
        }
        if (Weighted.Pick(stocked, static s => s.cur_GoodsConf?.categoryRate ?? 0)?.cur_GoodsConf is not { } goods)
            return;
        targetBuy = goods;
        targetShelf = Rng.Pick(stocked.FindAll(s => s.shelfOffer!.cur_goodId == goods.id));
    }

    /// <summary>The kind of shelf that this customer asks for. The market prepares a list of these in advance.</summary>
    private static int NextShelfKind()
    {
        var market = SuperMarket.Instance!;
        return market.ShelfKinds.Length == SelectionLength && market.BuyerIndex > 0 ? market.ShelfKinds[(market.BuyerIndex - 1) % SelectionLength] : 1;
    }

    private void ChooseInVisitedMarket()
    {
        targetBuy = MarketConfManager.instance!.GetGoodDataById(Rng.Pick(VisitedGoods));
        targetShelf = shelfSelectRandom(targetBuy);
        if (targetShelf == null)
            targetShelf = RandomShelf(static _ => true);
    }

    private MarketShelf? RandomShelf(Predicate<MarketShelf> fits)
    {
        var shelves = Market.shelfList.FindAll(fits);
        return shelves.Count > 0 ? Rng.Pick(shelves) : null;
    }
}
