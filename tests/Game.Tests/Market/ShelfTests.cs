/*
 * Checks how one market shelf sells, offers, orders, stores and upgrades its goods. Goods are
 * counted in up to three places: on the shelf in a record's remainNum, in the storehouse, and as
 * orders in StoreHouseStockList. The tests move goods between these with the shelf's methods and
 * empty the shelf by RefreshGoodsBuyAmount, then read what it offers next. xUnit makes a new
 * instance for each test and disposes of it afterwards, so the constructor sets up a MarketWorld
 * with shelf 1001 every time.
 */
using QX.Vdk.VLocalization;

namespace Shopvane.MarketTests;

public sealed class ShelfTests : IDisposable
{
    private const int Milk = 1000;

    private readonly MarketWorld world = new();
    private readonly MarketShelf shelf;
    /// <summary>
    /// Belongs to milk on shelf 1001 only. Tests with tea or cider fetch the record of those goods,
    /// and this one then tells just how much milk is up.
    /// </summary>
    private readonly MarketShelfGoodData record;
    private readonly MarketGoodConf milk;
    private readonly MarketNpcBuyer buyer;

    public ShelfTests()
    {
        shelf = world.AddShelf(1001);
        milk = world.Tables.GetGoodDataById(Milk)!;
        record = SuperMarketMgr.GetGoodData2ShelfData(Milk, 1001)!;
        // Stays inactive: the tests only hand it to RefreshGoodsBuyAmount as the one who buys.
        buyer = new SceneObject("Customer") { Active = false }.Add<MarketNpcBuyer>();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void CustomersTakeOneItemAndStarsTakeTheWholeShelf()
    {
        shelf.RestockFromStorage(milk, record, 5);
        Assert.True(shelf.CanSell());
        // The second argument is the star's number, and -1 means an ordinary customer. So 5 items
        // become 4 here, and star 2 takes the remaining 4 below.
        Assert.True(shelf.RefreshGoodsBuyAmount(buyer, -1));
        Assert.Equal((4, MarketShelfState.OnSell), (record.remainNum, shelf.ShelfState()));

        Assert.True(shelf.RefreshGoodsBuyAmount(buyer, 2));
        Assert.Equal((0, MarketShelfState.NONE, -1), (record.remainNum, shelf.ShelfState(), shelf.shelfOffer!.cur_goodId));
        Assert.False(shelf.CanSell());
        Assert.Equal([(1, -1), (4, 2)], SuperMarketMgr.Instance.soldUnitDatas.Select(u => (u.sold_goods_Amound, u.star)));

        const int SellDrinks = 3;
        // The mission counts items, not sales: 1 + 4 = 5 from two buyers.
        Assert.Equal(5, MarketMissionManager.Instance!.GetMissionById(SellDrinks)!.missonCompleteNum);
    }

    [Fact]
    public void AnEmptyShelfOffersTheMostValuableStockOrElseANewOrder()
    {
        var (tea, cider) = (world.Tables.GetGoodDataById(1003)!, world.Tables.GetGoodDataById(1010)!);
        // Lay and Choose below each put up to one filling on the shelf, which a star then buys.
        // The third filling keeps milk in stock for the check after that.
        var milkForThreeFillings = 3 * shelf.shelfConf!.restockNum;
        StoreHouseManager.addToStorage(milk, milkForThreeFillings);
        // A single item is never offered, however much it is worth: the shelf would be empty at once.
        StoreHouseManager.addToStorage(cider, 1);
        Assert.Equal(milk, shelf.StockedGoods);
        StoreHouseManager.removeFromStorage(cider, 1);
        StoreHouseManager.addToStorage(tea, 1);
        Assert.True(shelf.Lay(milk));
        shelf.RefreshGoodsBuyAmount(buyer, 2);
        StoreHouseManager.addToStorage(tea, 20);
        // Lay leaves no preference behind: milk was on the shelf last and is still in stock, but
        // the more valuable tea is offered.
        Assert.Equal(tea, shelf.StockedGoods);

        // Milk that the player has chosen is offered again as long as there is any.
        shelf.Choose(milk);
        // The storehouse still holds 21 tea. After Choose, unlike after Lay, milk comes first even
        // when it has sold out on the shelf.
        shelf.RefreshGoodsBuyAmount(buyer, 2);
        Assert.Equal(milk, shelf.StockedGoods);

        // This is the amount stored at the start, more than is left by now. Both removals must
        // leave nothing, so that the shelf has to turn to an order.
        StoreHouseManager.removeFromStorage(milk, milkForThreeFillings);
        StoreHouseManager.removeFromStorage(tea, 21);
        Assert.Equal((null, milk, null), (shelf.StockedGoods, shelf.GoodsToOrder, shelf.OrderOnItsWay));
        StoreHouseManager.RaiseStockGoods(milk);
        Assert.Equal(milk, shelf.OrderOnItsWay?.GetGoods());

        // With enough coins, the more valuable cider is ordered, although milk was on the shelf last.
        SuperMarketMgr.GetGoodData2ShelfData(cider.id, 1001)!.authorize = true;
        // The licence alone changes nothing: cider is only offered once the coins arrive below.
        Assert.Equal(milk, shelf.GoodsToOrder);
        InventoryHelper.AddItem("currency", "coin", 100_000, "");
        Assert.Equal(cider, shelf.GoodsToOrder);
    }

    [Fact]
    public void AnEmptyShelfOffersGoodsThatThePlayerCanPayFor()
    {
        var cider = world.Tables.GetGoodDataById(1010)!;
        SuperMarketMgr.GetGoodData2ShelfData(cider.id, 1001)!.authorize = true;
        // Two is the smallest stock that a shelf offers. The two single sales below then take it
        // from 2 to 1 and from 1 to 0.
        StoreHouseManager.addToStorage(cider, 2);
        Assert.True(shelf.Lay(cider));
        shelf.RefreshGoodsBuyAmount(buyer, -1);
        // The last cider may still earn the coins for more.
        Assert.Equal(cider, shelf.GoodsToOrder);
        shelf.RefreshGoodsBuyAmount(buyer, -1);
        // A new player's coins are enough for milk.
        Assert.Equal(milk, shelf.GoodsToOrder);
        // It isn't short of anything while cider is on its way.
        StoreHouseManager.RaiseStockGoods(cider);
        Assert.Equal(cider, shelf.GoodsToOrder);
        // Takes the cider off its way, so that only the coins can decide the next answer.
        StoreHouseManager.StoreHouseStockList.Clear();
        // Adds just the price on top of what the player has, which makes cider affordable again.
        InventoryHelper.AddItem("currency", "coin", StoreHouseManager.PriceOf(cider), "");
        Assert.Equal(cider, shelf.GoodsToOrder);
    }

    /// <summary>Otherwise two pieces left over from another shelf take the place of what sells here, and the next orders follow them.</summary>
    [Fact]
    public void AFewOtherGoodsOnlyFillAGapWhileThereAreNoCoinsForAnOrder()
    {
        var tea = world.Tables.GetGoodDataById(1003)!;
        SuperMarketMgr.GetGoodData2ShelfData(tea.id, 1001)!.authorize = true;
        // One milk goes up and is sold at once, which makes milk the goods that this shelf sold
        // last.
        shelf.RestockFromStorage(milk, record, 1);
        shelf.RefreshGoodsBuyAmount(buyer, -1);
        StoreHouseManager.addToStorage(tea, 2);
        // The player still has coins for milk, so the gap is left for that order instead of being
        // filled with two tea.
        Assert.Null(shelf.GoodsToPutUp);
        InventoryHelper.Pay("coin", InventoryHelper.CountOf("coin"), "");
        Assert.Equal(tea, shelf.GoodsToPutUp);
        shelf.PutUp(tea);
        // After the tea has sold out, the shelf must still order milk: PutUp fills the gap without
        // changing what later orders follow.
        shelf.RefreshGoodsBuyAmount(buyer, 2);
        Assert.Equal(milk, shelf.GoodsToOrder);
    }

    [Fact]
    public void APlayerWhoTakesTheMostValuableGoodsAgainGetsBetterOnesAsSoonAsThereAreAny()
    {
        var (tea, cider) = (world.Tables.GetGoodDataById(1003)!, world.Tables.GetGoodDataById(1010)!);
        StoreHouseManager.addToStorage(milk, 100);
        StoreHouseManager.addToStorage(tea, 100);
        shelf.Choose(milk);
        // Tea is the most valuable stock at this moment, so choosing it counts as a wish for the
        // best goods and also ends the preference for milk. Cider can therefore take over below
        // although there is still tea.
        shelf.Choose(tea);
        shelf.RefreshGoodsBuyAmount(buyer, 2);
        Assert.Equal(tea, shelf.StockedGoods);
        StoreHouseManager.addToStorage(cider, 100);
        Assert.Equal(cider, shelf.StockedGoods);
    }

    [Fact]
    public void TheSignOverAnEmptyShelfShowsThePriceActuallyPaid()
    {
        var cider = SuperMarketMgr.GetGoodData2ShelfData(1010, 1001)!;
        cider.authorize = true;
        shelf.RestockFromStorage(milk, record, 1);
        shelf.RefreshGoodsBuyAmount(buyer, -1);
        var sign = AddSign();
        Assert.Equal(LocaleFormatter.formatNumber(StoreHouseManager.PriceOf(milk)), sign.price.Text);

        InventoryHelper.AddItem("currency", "coin", 100_000, "");
        // This skill adds items to each order, which changes its price.
        SuperMarketMgr.Instance.SkillAddStockCount = 2;
        // Tells of the upgrade before the price is read, so the text kept in shown must already
        // include the added items.
        WQEngineNotifications.RaiseDeed(DeedKind.SkillUpgraded);
        var (shown, before) = (sign.price.Text, InventoryHelper.CountOf("coin"));
        sign.OnClick();
        // The coins that are gone are the price really paid. Both sides are compared as formatted
        // text, just as the player reads it.
        Assert.Equal(shown, LocaleFormatter.formatNumber(before - InventoryHelper.CountOf("coin")));
    }

    [Fact]
    public void ATapOnGoodsThatAnotherShelfHasJustTakenOrdersNothing()
    {
        StoreHouseManager.addToStorage(milk, 20);
        // The sign is made while milk is in stock. The removal that follows leaves it offering
        // goods that are gone, and a tap meant for free goods must not spend coins on an order.
        var sign = AddSign();
        StoreHouseManager.removeFromStorage(milk, 20);
        sign.OnClick();
        Assert.Empty(StoreHouseManager.StoreHouseStockList);
        // After this time the sign can offer an order, and the same tap now places one.
        world.Pass(1);
        sign.OnClick();
        Assert.Single(StoreHouseManager.StoreHouseStockList);
    }

    [Fact]
    public void ToppingUpAShelfTakesGoodsFromTheStorehouse()
    {
        shelf.RestockFromStorage(milk, record, 3);
        // There is room on the shelf, but nothing in the storehouse to fill it with.
        Assert.False(shelf.CanTopUp);
        StoreHouseManager.addToStorage(milk, 2);
        shelf.TopUp();
        Assert.Equal((5, 0), (record.remainNum, StoreHouseManager.HaveStorageCount(milk)));
        StoreHouseManager.addToStorage(milk, 50);
        shelf.TopUp();
        // 5 on the shelf and 50 stored make 55. What the shelf doesn't hold must still be in the
        // storehouse.
        Assert.Equal((record.totalNum, 55 - record.totalNum), (record.remainNum, StoreHouseManager.HaveStorageCount(milk)));
        Assert.False(shelf.CanTopUp);
    }

    [Fact]
    public void HigherShelvesHaveTheirTouchAreaFurtherBackExceptWallShelves()
    {
        var hall = new SceneObject("Shelves").Add<MarketHuojiaColliderAdjuest>();
        hall.ColliderZRange = new System.Numerics.Vector2(-20f, 20f);
        // Without the wall shelf 3001, the heights 0, 50 and 100 are spread evenly over the range
        // from -20 to 20, which gives -20, 0 and 20. The wall shelf at 500 stays at 0 and must not
        // stretch the scale for the others.
        var depths = new[] { (1001, 0f), (3001, 500f), (5001, 50f), (2001, 100f) }.Select(one =>
        {
            var added = world.AddShelf(one.Item1);
            added.Owner.SetParent(hall.Owner);
            added.Owner.LocalPosition = new System.Numerics.Vector3(0f, one.Item2, 0f);
            return added.Get<BoxCollider>() ?? added.Owner.Add<BoxCollider>();
        }).ToList();
        // ToList has already made the shelves by now. With a lazy Select, they would only be added
        // during the comparison, too late for Adjuest.
        hall.Adjuest();
        Assert.Equal([-20f, 0f, 0f, 20f], depths.Select(static collider => collider.center.Z));
    }

    [Fact]
    public void ReplacingShelfGoodsStoresAllOfThemOrChangesNothing()
    {
        var tea = world.Tables.GetGoodDataById(1003)!;
        shelf.RestockFromStorage(milk, record, 7);
        StoreHouseManager.addToStorage(tea, 2);
        var room = StoreHouseManager.GetStorageCountForLevel();
        // The limit counts all goods together. With room - 6 milk and 2 tea stored, 4 places are
        // free, or 6 once the tea goes up. The 7 milk from the shelf don't fit, so Choose has to
        // leave everything as it was.
        StoreHouseManager.addToStorage(milk, room - 6);
        shelf.Choose(tea);
        Assert.Equal((7, milk, 2), (record.remainNum, shelf.cur_GoodsConf, StoreHouseManager.HaveStorageCount(tea)));

        // A customer buys one while the player is thinking it over.
        shelf.RefreshGoodsBuyAmount(buyer, -1);
        // Now 6 milk are on the shelf and 5 places are free, or 7 without the tea. The exchange
        // fits, and the stored milk becomes room - 7 + 6 = room - 1.
        StoreHouseManager.removeFromStorage(milk, 1);
        shelf.Choose(tea);
        Assert.Equal((0, tea, MarketShelfState.OnSell), (record.remainNum, shelf.cur_GoodsConf, shelf.ShelfState()));
        Assert.Equal((2, 0, room - 1), (shelf.cur_GoodsOffer!.remainNum, StoreHouseManager.HaveStorageCount(tea), StoreHouseManager.HaveStorageCount(milk)));

        // One place is free but the 2 tea need two, so the shelf goes on selling. Removing one
        // more milk below makes the room.
        shelf.Clearance();
        Assert.True(shelf.CanSell());
        StoreHouseManager.removeFromStorage(milk, 1);
        shelf.Clearance();
        Assert.Equal((MarketShelfState.NONE, 2), (shelf.ShelfState(), StoreHouseManager.HaveStorageCount(tea)));
    }

    [Fact]
    public void UpgradingAShelfIncreasesItsCapacity()
    {
        shelf.shelfOffer!.state = MarketShelfState.Upgrade;
        shelf.Upgrade();
        // The first call has ended the Upgrade state, so the second does nothing: one upgrade may
        // raise the level only once.
        shelf.Upgrade();

        Assert.Equal((MarketShelfLevel.LEVEL2, MarketShelfState.NONE), (shelf.shelfOffer.level, shelf.ShelfState()));
        Assert.Equal(shelf.shelfConf!.restockNum, record.totalNum);
    }

    [Fact]
    public void AfterAnUpgradeAShelfIsFilledFromTheStorehouse()
    {
        shelf.RestockFromStorage(milk, record, 5);
        shelf.Clearance();
        StoreHouseManager.addToStorage(milk, 45);
        shelf.shelfOffer!.state = MarketShelfState.Upgrade;
        shelf.Upgrade();
        Assert.Equal((MarketShelfState.OnSell, shelf.shelfConf!.restockNum), (shelf.ShelfState(), record.remainNum));
        // Clearance stores the 5 from the shelf, and 45 more make 50. The filling must come out of
        // these, so the sum stays the same.
        Assert.Equal(50, record.remainNum + StoreHouseManager.HaveStorageCount(milk));
    }

    /// <summary>
    /// Up to an hour, the rows fit one gem plus one for every full 600 seconds: 599 gives 1, 600
    /// gives 2 and 3600 gives 7. After that the price rises more slowly: 5400 gives 8, not 10. Time
    /// that has already run out still costs 1.
    /// </summary>
    [Theory]
    [InlineData(-5000, 1)]
    [InlineData(599, 1)]
    [InlineData(600, 2)]
    [InlineData(3600, 7)]
    [InlineData(3601, 7)]
    [InlineData(5400, 8)]
    public void TheSpeedUpPriceDependsOnTheTimeLeft(int seconds, int gems) => Assert.Equal(gems, MarketSpeedUpgrade.PriceFor(seconds));

    [Fact]
    public void AShelfListsAllGoodsOfItsKindButOnlyLicensedOnesCanBeSold()
    {
        Assert.Equal(world.Tables.GetGoodsDatasByKind(1).Count, shelf.goods.Count);
        // Only milk is licensed in a new world, which is why the tests that order other goods set
        // authorize themselves.
        Assert.Equal([Milk], world.Tables.GetAuthorizeGoods().Select(g => g.id));
    }

    /// <summary>
    /// The sign is inactive until its shelf, picture and labels are set, so whatever runs when it
    /// becomes active finds them in place.
    /// </summary>
    private ShelfSign AddSign()
    {
        var sign = new SceneObject("Sign") { Active = false }.Add<ShelfSign>();
        (sign.shelf, sign.picture) = (shelf, new SceneObject("Picture").Add<Sprite>());
        (sign.wait, sign.price) = (new SceneObject("Wait").Add<Label>(), new SceneObject("Price").Add<Label>());
        sign.Owner.Active = true;
        return sign;
    }
}
