/*
 * Checks how empty shelves are matched with goods in the storehouse and with orders on their way,
 * so that nothing is promised twice. Tests start from ClearShelves, add goods or orders, and then
 * read the shelves' claims, their stock or their signs. Where two shelves must compete, the second
 * one borrows the kind and often the goods of the first, and gets its own back at the end because
 * the game is shared by the class. The game.Run calls between steps matter: they let the shelves
 * notice a change, and so settle which shelf was empty first.
 */
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

public sealed class RestockTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void FillingOneShelfFillsAllThatTheStorehouseHasGoodsFor()
    {
        var shelves = ClearShelves();
        // Goods that need authorization are left out, and the others are plentiful, so a shelf
        // that stays empty cannot be blamed on missing goods.
        foreach (var goods in MarketConfManager.instance!.markeGoods.Where(static goods => !goods.needAuthorize))
            StoreHouseManager.addToStorage(goods, 20);
        game.Tap($"Shelves/{shelves[0].Owner.Name}/Tip");
        game.Run(1f);
        Assert.DoesNotContain(shelves, static shelf => shelf.IsIdleAndEmpty);
    }

    /// <summary>When the others were filled, the storehouse had only three of these.</summary>
    [Fact]
    public void OneTapExchangesAFewGoodsForAFullShelf()
    {
        var shelf = ClearShelves()[0];
        var (few, many) = (shelf.goods[0], shelf.goods[1]);
        StoreHouseManager.addToStorage(few, 3);
        shelf.PutUp(few);
        game.Run(1f);
        // The storehouse gave its three units to the shelf and has nothing else to offer, so there
        // is no exchange to suggest yet. The 20 units added next change that.
        Assert.False(shelf.shangxintip!.Active);
        StoreHouseManager.addToStorage(many, 20);
        game.Tap($"Shelves/{shelf.Owner.Name}/Tip");
        Assert.True(shelf.Sells(many));
        // The exchange returns what lay on the shelf: three units were added, put up and brought
        // back.
        Assert.Equal(3, StoreHouseManager.HaveStorageCount(few));
    }

    /// <summary>Otherwise a well-stocked hall is full of signs, even while a robot looks after it.</summary>
    [Fact]
    public void AShelfThatIsBeingSoldOutHasNoSignYet()
    {
        var shelf = ClearShelves()[0];
        StoreHouseManager.addToStorage(shelf.goods[0], 40);
        shelf.PutUp(shelf.goods[0]);
        // Three units are left on purpose: the shelf is low but not empty, and low stock alone
        // must not bring up the sign.
        shelf.cur_GoodsOffer!.remainNum = 3;
        game.Run(1f);
        Assert.False(shelf.shangxintip!.Active);
    }

    [Fact]
    public void OneOrderIsNotPromisedToTwoShelves()
    {
        var shelves = ClearShelves();
        // The second shelf's kind is remembered here and put back on the last line, because the
        // shelf belongs to the shared game.
        var (first, second, kind) = (shelves[0], shelves[1], shelves[1].Kind);
        var goods = first.GoodsToOrder!;
        second.shelfOffer!.kind = first.Kind;
        // With the same kind and the same goods, both shelves lack the same thing, so it has to
        // appear twice among the missing goods.
        second.cur_GoodsConf = goods;
        Assert.Equal(2, StoreHouseManager.MissingGoods.Count(one => one == goods));
        second.Order(goods);
        Assert.Equal((null, StoreHouseManager.StoreHouseStockList[0]), (first.OrderOnItsWay, second.OrderOnItsWay));
        // The order covers the second shelf's need, so of the two entries one is left, that of the
        // first shelf.
        Assert.Single(StoreHouseManager.MissingGoods, goods);
        second.shelfOffer.kind = kind;
    }

    [Fact]
    public void AShelfThatSellsOutLaterDoesNotTakeAnothersOrder()
    {
        var shelves = ClearShelves();
        var (first, second, kind) = (shelves[0], shelves[2], shelves[2].Kind);
        var goods = first.GoodsToOrder!;
        second.shelfOffer!.kind = first.Kind;
        // This one unit keeps the first shelf from being empty while the order is placed, which
        // leaves the second shelf as the one in need.
        StoreHouseManager.addToStorage(goods, 1);
        first.Lay(goods);
        game.Run(1f);
        // The order is raised at the storehouse without naming a shelf, so the matching has to
        // find its owner. The first shelf is emptied afterwards and must come too late.
        StoreHouseManager.RaiseStockGoods(goods);
        first.FTUEClearGoods();
        game.Run(1f);
        Assert.Equal((null, StoreHouseManager.StoreHouseStockList[0]), (first.OrderOnItsWay, second.OrderOnItsWay));
        second.shelfOffer.kind = kind;
    }

    /// <summary>Otherwise the sign asks for the price of another order.</summary>
    [Fact]
    public void AShelfKeepsItsOrderWhileTheStorehouseFillsAnother()
    {
        var shelves = ClearShelves();
        var (first, second, kind) = (shelves[0], shelves[2], shelves[2].Kind);
        var goods = first.GoodsToOrder!;
        second.shelfOffer!.kind = first.Kind;
        // Besides the kind, the second shelf needs the goods in its own list to be a candidate for
        // them.
        second.goods.Add(goods);
        game.Run(1f);
        second.Order(goods);
        StoreHouseManager.addToStorage(goods, 1);
        first.Lay(goods);
        // A price on the sign would offer a further order. It has to stay hidden, since the second
        // shelf's order is still on its way when the other one is filled.
        Assert.False(second.Owner.GetInChildren<ShelfSign>()!.price.Owner.Active);
        second.goods.Remove(goods);
        second.shelfOffer.kind = kind;
    }

    /// <summary>Otherwise both signs show the goods, and one of the shelves stays empty.</summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 0)]
    public void GoodsForOneShelfArePromisedOnlyToTheOneThatWasEmptyFirst(int early, int late)
    {
        // The rows swap the roles of the two shelves, so the result has to follow from which one
        // was empty first and not from their place in the list.
        var shelves = ClearShelves();
        var (twin, kind, last, goods) = (shelves[2], shelves[2].Kind, shelves[2].cur_GoodsConf, shelves[0].goods[0]);
        twin.shelfOffer!.kind = shelves[0].Kind;
        twin.goods.Add(goods);
        SuperMarketMgr.AddGoodData2ShelfData(goods.id, twin.shelfId);
        twin.InitShelfGoodsDatas();
        var (first, second) = (shelves[early], shelves[late]);
        // The amount is enough for one filling of both shelves. The second one uses up its part
        // and is then cleared, which leaves just what the first one can hold.
        StoreHouseManager.addToStorage(goods, first.shelfConf!.restockNum + second.shelfConf!.restockNum);
        second.Lay(goods);
        game.Run(1f);
        // Clearing discards the goods and does not return them to the storehouse. It also makes
        // this shelf the one that became empty later.
        second.FTUEClearGoods();
        game.Run(1f);

        var price = second.Owner.GetInChildren<ShelfSign>()!.price.Owner;
        // What is left in the storehouse is promised to the first shelf, so this sign has to offer
        // an order with its price.
        Assert.True(price.Active);
        StoreHouseManager.RaiseStockGoods(goods);
        // No time passes between raising the order and this check, so the sign has to react to the
        // order itself and not to a later frame.
        Assert.False(price.Active);
        game.Tap($"Shelves/{first.Owner.Name}/Tip");
        game.Run(1f);
        Assert.Equal((true, true), (first.Sells(goods), second.IsIdleAndEmpty));

        // Whichever sign is tapped, the shelf that was empty first gets all that fits.
        first.FTUEClearGoods();
        // The roles are now reversed, as the second shelf has been empty longer. If it holds 20,
        // then 25 units come in: it takes 20 and the first shelf gets the other 5, although the
        // first one's sign is tapped.
        StoreHouseManager.addToStorage(goods, second.shelfConf.restockNum + 5);
        game.Run(1f);
        game.Tap($"Shelves/{first.Owner.Name}/Tip");
        game.Run(1f);
        Assert.Equal((5, second.shelfConf.restockNum), (first.stockCount, second.stockCount));

        // The shelves are emptied before the borrowed goods leave the twin's list, so it is not
        // left selling something that it no longer carries.
        ClearShelves();
        twin.goods.Remove(goods);
        (twin.shelfOffer.kind, twin.cur_GoodsConf) = (kind, last);
    }

    /// <summary>Otherwise its sign asks for the price of another order as soon as the first one has come.</summary>
    [Fact]
    public void AnOrderThatHasComeIsForTheShelfThatWaitedForIt()
    {
        var shelves = ClearShelves();
        var (first, second, kind) = (shelves[0], shelves[2], shelves[2].Kind);
        var goods = first.GoodsToOrder!;
        second.shelfOffer!.kind = first.Kind;
        second.goods.Add(goods);
        game.Run(1f);
        // The second shelf places the order itself, so the claim is its own even though the first
        // one is empty too and accepts the same goods.
        second.Order(goods);
        // With no time left, the order is due and the next stretch of game time brings it in.
        StoreHouseManager.StoreHouseStockList[0].StockEndLeftSec = 0f;
        game.Run(1f);
        Assert.Equal((null, goods), (first.GoodsToPutUp, second.GoodsToPutUp));
        second.goods.Remove(goods);
        second.shelfOffer.kind = kind;
    }

    /// <summary>The first shelf waits for two goods that the storehouse has. An order of 20 for the second one comes.</summary>
    [Theory]
    [InlineData(60, 2, 20)]
    [InlineData(12, 10, 12)]
    public void WhatAnOrderBringsStaysWithTheShelfThatWaitedForItAsFarAsItFits(int fits, int first, int second)
    {
        // Two units are promised to the early shelf, then 20 arrive for the late one. If 60 fit,
        // the late shelf takes all 20 and the early one keeps its 2. If 12 fit, the late shelf
        // takes 12 and the other 8 join the 2, which makes 10.
        var shelves = ClearShelves();
        var (early, late, kind) = (shelves[0], shelves[2], shelves[2].Kind);
        // The old sizes are kept because the test writes to the shelves' configuration, which
        // outlives it.
        var (goods, before) = (early.goods[0], (early.shelfConf!.restockNum, late.shelfConf!.restockNum));
        late.shelfOffer!.kind = early.Kind;
        late.goods.Add(goods);
        SuperMarketMgr.AddGoodData2ShelfData(goods.id, late.shelfId);
        Resize((fits, fits));
        StoreHouseManager.addToStorage(goods, 2);
        game.Run(1f);
        late.Order(goods);
        StoreHouseManager.StoreHouseStockList[0].StockEndLeftSec = 0f;
        game.Run(1f);
        game.Tap($"Shelves/{early.Owner.Name}/Tip");
        game.Run(1f);
        Assert.Equal((first, second), (early.stockCount, late.stockCount));

        ClearShelves();
        Resize(before);
        late.goods.Remove(goods);
        late.shelfOffer.kind = kind;

        // Writes the sizes first and then has both shelves set up their goods data again, so that
        // the data match the new sizes. It serves both to shrink or widen the shelves and to
        // restore them.
        void Resize((int Early, int Late) sizes)
        {
            (early.shelfConf.restockNum, late.shelfConf.restockNum) = sizes;
            early.InitShelfGoodsDatas();
            late.InitShelfGoodsDatas();
        }
    }

    /// <summary>Otherwise the player finds a few strawberries on the shelf, and the corn that was ordered for it in the storehouse.</summary>
    [Theory]
    [InlineData(10, true, false)]
    [InlineData(10, false, true)]
    [InlineData(20, true, true)]
    public void ARobotLeavesAShelfToItsOrderRatherThanToFewerOtherGoods(int others, bool isOrdered, bool isFilled)
    {
        // Ten other goods are fewer than an order of 20 brings, so the robot waits if there is an
        // order and fills the shelf if there is none. Twenty are as many as the order, so the
        // robot uses them at once.
        var shelf = ClearShelves()[0];
        StoreHouseManager.addToStorage(shelf.goods[1], others);
        if (isOrdered)
            StoreHouseManager.RaiseStockGoods(shelf.goods[0]);
        // The robot's object is inactive, so it serves as an argument for the question below and
        // does not start to work in the hall.
        var robot = new SceneObject("Robot") { Active = false }.Add<MarketNpcRobot>();
        // No job at all and a job without goods both come out as null here, which stands for a
        // shelf that is left alone.
        Assert.Equal(isFilled ? shelf.goods[1] : null, SuperMarket.Instance!.GetAutoRestockDetailNear(robot, null)?.TargetGoods);
    }

    [Fact]
    public void TheGoodsForAShelfThatIsUpgradedAreForTheNextOne()
    {
        var shelves = ClearShelves();
        var (first, second, kind) = (shelves[0], shelves[2], shelves[2].Kind);
        var goods = first.goods[0];
        second.shelfOffer!.kind = first.Kind;
        second.goods.Add(goods);
        StoreHouseManager.addToStorage(goods, 10);
        game.Run(1f);
        var price = second.Owner.GetInChildren<ShelfSign>()!.price.Owner;
        Assert.True(price.Active);
        // The state is set directly, so the deed has to be raised by hand for the signs to learn
        // of it. No time passes before the check, as the ten units must go over to the second
        // shelf at once.
        first.shelfOffer!.state = MarketShelfState.Upgrade;
        WQEngineNotifications.RaiseDeed(DeedKind.ShelfUpgraded);
        Assert.False(price.Active);
        first.shelfOffer.state = MarketShelfState.NONE;
        second.goods.Remove(goods);
        second.shelfOffer.kind = kind;
    }

    /// <summary>Otherwise the other's sign asks for the price of a second order.</summary>
    [Fact]
    public void AShelfThatTakesItsGoodsBackAfterAnUpgradeLeavesAnotherItsOrder()
    {
        var shelves = ClearShelves();
        var (first, second, kind) = (shelves[0], shelves[2], shelves[2].Kind);
        // The level is remembered because Upgrade changes it. At the end, level and configuration
        // are put back together, so that they still belong to each other.
        var (goods, level) = (first.goods[0], first.shelfOffer!.level);
        second.shelfOffer!.kind = first.Kind;
        second.goods.Add(goods);
        StoreHouseManager.addToStorage(goods, 10);
        first.Lay(goods);
        game.Run(1f);
        // The second shelf orders while the first one is still selling. That order has to remain
        // its own when the first one is cleared, upgraded and stocked again.
        second.Order(goods);
        first.FTUEClearGoods();
        first.shelfOffer.state = MarketShelfState.Upgrade;
        StoreHouseManager.addToStorage(goods, 10);
        first.Upgrade();
        Assert.True(first.Sells(goods));
        Assert.False(second.Owner.GetInChildren<ShelfSign>()!.price.Owner.Active);
        (first.shelfOffer.level, first.shelfConf) = (level, MarketConfManager.instance!.GetMarketShelfLevelConf(first.shelfId, level));
        second.goods.Remove(goods);
        second.shelfOffer.kind = kind;
    }

    [Theory]
    [InlineData(3, "VAwayShelves")]
    [InlineData(20, "VAwayStocked")]
    public void TheGreetingOnlySpeaksOfGoodsThatFillShelves(int count, string text)
    {
        // Three units per shelf are too few to count as a filling, and 20 are enough, so the two
        // rows expect different texts for the same empty shelves.
        foreach (var shelf in ClearShelves())
            StoreHouseManager.addToStorage(shelf.goods[0], count);
        Assert.Contains(new SupermarketFeature().WhileAway, news => news.Text == text);
    }

    [Fact]
    public void ASignIsGreyWhileNoTruckIsFreeAndSellsAnotherThatTakesItsOrder()
    {
        var shelf = ClearShelves()[0];
        var keeper = StoreHouseManager.instance!;
        // Writing the storehouse to text and reading it back gives a copy that the orders below
        // cannot change. It is restored at the end because the test uses up the places for orders.
        var saved = Json.ReadMap(Json.Write(keeper.GetBlobDataToSave()))!;
        // The filler has another kind than the shelf, so the orders that occupy the trucks cannot
        // pass for the one that the shelf needs.
        var (goods, other) = (shelf.GoodsToOrder!, MarketConfManager.instance!.markeGoods.Find(one => one.kind != shelf.Kind)!);
        game.Run(1f);
        var picture = shelf.Owner.GetInChildren<ShelfSign>()!.picture;
        Assert.False(picture.gray);
        while (StoreHouseManager.HasPlaceForOrder)
            StoreHouseManager.RaiseStockGoods(other);
        game.Run(1f);
        Assert.True(picture.gray);

        // One confirmation pays for both the next slot and the goods: a slot for 500 and an order
        // for 120 would cost 620 coins.
        var (coins, price) = (InventoryHelper.CountOf("coin"), StoreHouseManager.NextStockSlot!.unlockCount + StoreHouseManager.PriceOf(goods));
        game.Tap($"Shelves/{shelf.Owner.Name}/Tip");
        game.Run(1f);
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.Equal((goods, coins - price), (shelf.OrderOnItsWay?.GetGoods(), InventoryHelper.CountOf("coin")));
        keeper.RestoreFromBlobData(saved);
    }

    [Fact]
    public void OneTapAtTheStorehouseOrdersForAllShelves()
    {
        JourneySteps.All["grow"]("");
        // The pattern is also false while there is no market instance, so the wait is not upset by
        // a hall that is being replaced.
        game.WaitFor(static () => SuperMarket.Instance is { marketLevel: > MarketLevel.Market_LV_1 }, "The market does not grow");
        game.Run(5f);
        JourneySteps.For(game)["close-dialogs"]("");
        ClearShelves();
        game.Tap("Short/Order");
        game.Run(0.5f);
        // The only truck takes one order and keeps a second one waiting.
        Assert.Equal(2, StoreHouseManager.StoreHouseStockList.Count);
    }

    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void WhoeverLeavesIsOfferedGoodsForTheNextDayIfAnOrderHelps(bool hasCoins, bool hasRobot, bool isOffered)
    {
        foreach (var shelf in ClearShelves())
        {
            StoreHouseManager.addToStorage(shelf.goods[0], 20);
            shelf.PutUp(shelf.goods[0]);
        }
        // ClearShelves has just handed out coins, so they have to be taken away after that call
        // for the row without coins.
        if (!hasCoins)
            InventoryHelper.Currency!.Remove("coin", InventoryHelper.CountOf("coin"), "");
        // The robot's end time is in Unix seconds: an hour from now means that it is at work, and
        // 1 is long past.
        SuperMarketMgr.Instance.RobotEndTime = hasRobot ? WQTime.CurrentUnix() + 3600 : 1;
        GameHardwareManager.SaveAndLeave();
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.Equal(isOffered, game.Find("StoreHousePanel(Clone)") is not null);
        if (isOffered)
            game.Tap("StoreHousePanel(Clone)/Missing/Order");
        // The one tap yields two orders, one for the truck and one that waits. Without an offer,
        // nothing may be ordered.
        Assert.Equal(isOffered ? 2 : 0, StoreHouseManager.StoreHouseStockList.Count);
        SuperMarketMgr.Instance.RobotEndTime = 1;
        JourneySteps.For(game)["close-dialogs"]("");
    }

    /// <summary>They would earn nothing that night.</summary>
    [Fact]
    public void WhoeverLeavesHearsOfGoodsThatAreReadyForAnEmptyShelf()
    {
        var shelves = ClearShelves();
        StoreHouseManager.addToStorage(shelves[0].goods[0], 20);
        shelves[0].PutUp(shelves[0].goods[0]);
        // These goods stay in the storehouse while their shelf is empty, and the first shelf is
        // stocked. That is the case the question on leaving has to mention.
        StoreHouseManager.addToStorage(shelves[1].goods[0], 20);
        GameHardwareManager.SaveAndLeave();
        Assert.Contains("empty shelf", game.Text("GenericDialog(Clone)/Description"), StringComparison.Ordinal);
        JourneySteps.For(game)["close-dialogs"]("");
    }

    /// <summary>Empties all shelves and the storehouse, for a player with enough coins to order more.</summary>
    private static List<MarketShelf> ClearShelves()
    {
        // This is the market's own list and not a copy, so a test that changes a shelf changes the
        // running game.
        var shelves = SuperMarket.Instance!.shelfList;
        shelves.ForEach(static shelf => shelf.FTUEClearGoods());
        StoreHouseManager.StoreHouseStorageList.Clear();
        StoreHouseManager.StoreHouseStockList.Clear();
        // Promises are dropped last, once goods and orders are gone, so no shelf keeps a claim on
        // something that was just removed.
        shelves.ForEach(static shelf => shelf.Promise(null));
        // The coins are added to what the player has, so repeated calls raise the balance. Tests
        // that compare coins take their count after this call.
        InventoryHelper.Currency!.Add("coin", 10_000);
        return shelves;
    }
}
