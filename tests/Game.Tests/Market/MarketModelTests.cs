/*
 * Tests the market's data model through direct calls: what the SuperMarketMgr methods change and
 * announce, and what survives a trip through the saved game. MarketWorld provides the surroundings
 * and is disposed after a test, while the model is reached through SuperMarketMgr.Instance. The
 * saving tests change the model, take a copy with Saved, may alter that copy through Part, and
 * hand it to RestoreFromBlobData before they read the model again.
 */
namespace Shopvane.MarketTests;

public sealed class MarketModelTests : IDisposable
{
    private readonly MarketWorld world = new();
    private readonly SuperMarketMgr model = SuperMarketMgr.Instance;
    /// <summary>
    /// Holds the announcements in the order they were raised, so that one comparison checks their
    /// values, their order and that there are no others.
    /// </summary>
    private readonly List<string> told = [];

    public MarketModelTests()
    {
        MarketNotifications.MarketPraise += value => told.Add("praise " + value);
        MarketNotifications.MarketPopularityChange += value => told.Add("energy " + value);
        MarketNotifications.MarketTodayIncomeChange += value => told.Add("income " + value);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Changes of zero announce nothing, so the first two calls leave no entry. Adding 99 stops at
    /// 7, and taking 99 away stops at 0. The announced income is the running total, 12 and then 12
    /// + 5 = 17, not the amount added.
    /// </summary>
    [Fact]
    public void EnergyStaysBetweenZeroAndWhatRushHourNeeds()
    {
        SuperMarketMgr.AddPrise(0, excuteCallback: true);
        SuperMarketMgr.AddEnergy(0, excuteCallback: true);
        SuperMarketMgr.AddEnergy(99, excuteCallback: true);
        SuperMarketMgr.AddEnergy(-99, excuteCallback: true);
        SuperMarketMgr.AddPrise(3, excuteCallback: true);
        SuperMarketMgr.AddIncome(12);
        SuperMarketMgr.AddIncome(5);

        Assert.Equal(["energy 7", "energy 0", "praise 3", "income 12", "income 17"], told);
        Assert.Equal(17, InventoryHelper.GetFlag("missonComplete13"));
    }

    [Fact]
    public void AReturningCustomerPaysOnlyForNewGoods()
    {
        var buyer = new SceneObject("Buyer") { Active = false }.Add<MarketNpcBuyer>();
        // Both units match this buyer, but one is paid for and the other is at the till, so
        // neither may be returned.
        SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(buyer.Id, 1001, 1001, 1, -1) { isCoinPaid = true });
        SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(buyer.Id, 1001, 1001, 1, -1) { isAtTill = true });
        Assert.Null(SuperMarketMgr.PopSoldQueue(buyer));

        var carried = new MarketSoldUnit(buyer.Id, 1001, 1001, 1, -1);
        SuperMarketMgr.PushSoldQueue(carried);
        // Compares references: the buyer gets the very object that was queued.
        Assert.Same(carried, SuperMarketMgr.PopSoldQueue(buyer));
    }

    [Fact]
    public void TheMarketIsRestoredFromTheSavedGame()
    {
        var shelf = SuperMarketMgr.AddShelfData(1001, 1);
        shelf.state = MarketShelfState.OnSell;
        // Larger than a 32-bit integer can hold, so a narrower type anywhere on the way would
        // show.
        shelf.upgradeEndTime = 4_000_000_000;
        SuperMarketMgr.AddGoodData2ShelfData(1001, 1001);
        // These two units differ only in the buyer's id. Their keys in the saved map end in a
        // running number, _0 and _1, which keeps the second from replacing the first.
        SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(5, 1001, 1001, 1, -1));
        SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(6, 1001, 1001, 1, -1));
        model.AddDecorate(1001, 2);
        // Two entries of the same type become one record, whose time is 2 and whose count is 30
        // rather than 60.
        model.SaveConsumeLog(ConsumeType.Upspeed, 30, 1, "key");
        model.SaveConsumeLog(ConsumeType.Upspeed, 30, 1, "coin");
        model.mEnergy = 5;
        var saved = Saved();
        Assert.Equal(12, saved.Count);
        Assert.Equal(["1001_1001_0", "1001_1001_1"], Part(saved, "Farm_MarketShelfSoldData").Keys);

        // Without this, the shelf found below could be the one still in memory instead of the
        // restored one.
        model.shelfDatas.Clear();
        // Loading must limit the energy just as AddEnergy does: 99 comes back as 7.
        Part(saved, "Farm_MarketData")["energy"] = 99L;
        MarketDataManager.Instance!.RestoreFromBlobData(saved);

        Assert.Equal((MarketShelfState.OnSell, 4_000_000_000), (model.shelfDatas[0].state, model.shelfDatas[0].upgradeEndTime));
        Assert.False(model.isGoodsAuthorize(1001));
        Assert.Equal((2, 30), (model.GetLogData(ConsumeType.Upspeed)!.time, model.GetLogData(ConsumeType.Upspeed)!.count));
        Assert.Equal(2, model.GetDecorateCount(1001));
        Assert.Equal(7, model.mEnergy);
        // The buyers 5 and 6 are not restored. Both units come back with -1 instead.
        Assert.Equal([-1, -1], model.soldUnitDatas.Select(static unit => unit.IntanceID));
    }

    /// <summary>
    /// Puts text in place of the praise and a map in place of the shelf's kind. These end as 0 and
    /// 1, while gameTimes and the shelf's id beside them are still read.
    /// </summary>
    [Fact]
    public void AnUnreadableSavedValueDoesNotAffectTheOthers()
    {
        SuperMarketMgr.AddShelfData(1001, 1);
        var saved = Saved();
        Part(saved, "Farm_MarketData")["prise"] = "many";
        Part(saved, "Farm_MarketData")["gameTimes"] = 4L;
        Part(Part(saved, "Farm_MarketShelfData"), "1001")["kind"] = new OrderedMap();

        MarketDataManager.Instance!.RestoreFromBlobData(saved);

        Assert.Equal((0, 4), (model.mPrise, model.mGameTimes));
        Assert.Equal((1001, 1), (model.shelfDatas[0].id, model.shelfDatas[0].kind));
    }

    [Fact]
    public void CustomerPositionsSurviveSavingButUnfinishedRestocksDoNot()
    {
        // A restock was under way when this was saved. Loading resets the state and the end time
        // together.
        var shelf = SavedRecord.Load<MarketShelfData>(Json.ReadMap("""{"id":1001,"state":3,"restockEndTime":99}""")!);
        Assert.Equal((MarketShelfState.NONE, 0L), (shelf.state, shelf.restockEndTime));

        // 1.5 and -2 have exact binary forms, so the position can be compared for equality after
        // its trip through text.
        var customer = new MarketNpcBuyerUnit { target_shelf_Id = 3001, localPos = new(1.5f, -2f, 0f), buyerState = BuyState.BuyerPay };
        var back = SavedRecord.Load<MarketNpcBuyerUnit>(Json.ReadMap(Json.Write(customer.Save()))!);
        Assert.Equal((3001, customer.localPos, BuyState.BuyerPay), (back.target_shelf_Id, back.localPos, back.buyerState));
        // Two numbers instead of three make the whole position zero, not (1, 2, 0).
        Assert.Equal(default, SavedRecord.Load<MarketNpcBuyerUnit>(Json.ReadMap("""{"localPos":"1,2"}""")!).localPos);
    }

    [Fact]
    public void PlannedStarVisitsAndFriendshipsSurviveSavingUnchanged()
    {
        var stars = new SceneObject("Stars").Add<MarketStarNpcManager>();
        const string Saved =
            """{"taskListIndex":1,"taskListCreateionT":0,"MarketStarNpcTaskItem":["""
            + """{"npcId":0,"taskState":0,"leftSecFromLastTime":"2026-05-01 08:04:00Z"}],"npcRecord":"""
            + """{"0":{"id":0,"level":2,"xp":3,"unlock":true}}}""";

        // Older versions saved the local time.
        foreach (var saved in (string[])[Saved, Saved.Replace("2026-05-01 08:04:00Z", "05/01/2026 08:04:00")])
        {
            stars.RestoreFromBlobData(Json.ReadMap(saved)!);
            // Compares the whole text, so the order of the keys and the form of the date matter. A
            // date in the older form must be written back in the newer one.
            Assert.Equal(Saved, Json.Write(stars.GetBlobDataToSave()));
            Assert.Equal(new DateTime(2026, 5, 1, 8, 4, 0), stars.getTaskList().taskList[0].targetTriggerDateTime);
        }

        // The clock was set back. The star still comes within the usual time.
        stars.RestoreFromBlobData(Json.ReadMap(Saved.Replace("05-01", "05-20"))!);
        // The saved visit is now nineteen days later than before, yet at most 360 seconds may be
        // left.
        Assert.InRange(stars.getTaskList().taskList[0].leftSeconds, 1f, 360f);
    }

    [Fact]
    public void LoadingAFriendsMarketLeavesThePlayersOwnUntouched()
    {
        using var player = new PlayerFolder();
        var market = """
            {
                "Farm_MarketData": { "marketLevel": 77 },
                "Farm_MarketShelfData": { "a": { "id": 1001 } },
                "Farm_MarketShelfGoodData": { "b": { "id": 1000, "shelfId": 1001 } }
            }
            """;
        // With three dollar signs, {{{market}}} is the placeholder, and shorter runs of braces
        // remain JSON. The market is in the second entity, so the loader has to go past one
        // without it.
        Put("Sound", $$$"""{"entities":{"static":[{"members":{}},{"members":{"MarketDataManager":{{{market}}}}}]}}""");
        Put("Closed", """{"entities":{"static":[]}}""");
        Put("Odd", """{"entities":[7]}""");

        Assert.True(MarketDataManager.Instance!.LoadFriendBlob("Sound"));
        // The saved level of 77 is cut to 10.
        Assert.Equal((MarketLevel.Market_LV_10, 1001), (model.someoneMarketLevel, model.someoneShelfDatas[0].id));
        Assert.Empty(model.shelfDatas);
        // An empty list, a list of the wrong shape and a file that was not written give false. A
        // name that leads out of the folder throws instead.
        foreach (var name in (string[])["Closed", "Odd", "Missing"])
            Assert.False(MarketDataManager.Instance.LoadFriendBlob(name));
        Assert.Throws<ArgumentException>(() => MarketDataManager.Instance.LoadFriendBlob("../MarketRecord"));

        static void Put(string name, string text) => new WQBlobIO(name, isBackedUp: false) { Contents = text }.WriteContentsToLocalStorageImmediate();
    }

    [Fact]
    public void ALicenceGrantedBeforeItsShelfExistsIsSavedAndAppliedLater()
    {
        // Searches the tables for goods that a level 1 shelf offers and that need a licence. First
        // throws if there are none.
        var (shelf, goods) = world.Tables.marketShelfLevels
            .Where(static row => row.level == 1)
            .SelectMany(static row => row.goodData.Select(offered => (row.id, offered.goodId)))
            .First(static offered => MarketConfManager.NeedAuthorize(offered.goodId));
        model.GiveLicence(goods);
        MarketDataManager.Instance!.RestoreFromBlobData(Saved());
        Assert.True(model.isGoodsAuthorize(goods));
        world.AddShelf(shelf);
        Assert.True(SuperMarketMgr.GetGoodData2ShelfData(goods, shelf)!.authorize);
    }

    /// <summary>
    /// Goes through JSON text, so the result holds what a file could hold and shares no objects
    /// with the model.
    /// </summary>
    private static OrderedMap Saved() => Json.ReadMap(Json.Write(MarketDataManager.Instance!.GetBlobDataToSave()))!;

    /// <summary>
    /// Returns the section inside the saved map, not a copy, so that a test can change what will be
    /// restored.
    /// </summary>
    private static OrderedMap Part(OrderedMap saved, string section) => (OrderedMap)saved[section]!;
}
