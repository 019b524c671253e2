/*
 * Plays whole visits of one star in a running game: she is planned, comes, buys or finds nothing,
 * pays and leaves. PlanFirst makes sure that an unfinished visit is planned, PassTheWait skips her
 * countdown, ComeNow plays the visit to its end, and PlanNext waits for the following list.
 * curRuning tells whether a visit is going on, and the visit's TaskState tells how far it is or
 * how it ended. The tests share the game, so many wait at the end until she has left.
 */
using System.Globalization;
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

[Trait("Process", "Neighbours")]
public sealed class StarVisitTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const int Star = 0;

    private readonly GameDriver game = started.Play;

    private static MarketStarNpcManager Stars => MarketStarNpcManager.Instance!;

    /// <summary>
    /// Looked up again at each use, so after PlanNext it is the visit in the new list. It is null
    /// while the list doesn't include her.
    /// </summary>
    private static MarketStarNpcTaskItem Visit => Stars.getTaskList().taskList.Find(v => v.NpcID == Star)!;

    [Fact]
    public void StarBuysFromFullShelvesAndReturnsAfterFindingNothing()
    {
        PlanFirst();
        var sold = MarketConfManager.instance!.marketStarNpcs[Star].addCoinValue;
        var coins = InventoryHelper.Currency!.GetCount("coin");

        ComeNow(Fill);
        Assert.Equal(StarNpcTaskState.DoneSuccess, Visit.TaskState);
        game.Run(4f);
        // Other customers may pay in the meantime, so the coins must rise by at least what the
        // star brings.
        Assert.True(InventoryHelper.Currency.GetCount("coin") >= coins + sold, "The star paid nothing");

        PlanNext();
        ComeNow(shelf => shelf.FTUEClearGoods());
        Assert.Equal(StarNpcTaskState.DoneFail, Visit.TaskState);

        PlanNext();
        // A visit that failed must not block the plan: she is in the next list again, waiting like
        // any other.
        Assert.Equal(StarNpcTaskState.Wait, Visit.TaskState);
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void LeavingForTheFarmDuringAStarVisitDoesNotStopTheNextOne()
    {
        PlanFirst();
        game.Run(5f);
        PassTheWait();
        game.WaitFor(() => Stars.curRuning, "The star does not come");
        SuperMarket.Instance!.shelfList.ForEach(Fill);
        // Opened before the player leaves and checked after the star has gone, so that her whole
        // purchase during the stay at the farm is covered.
        var books = new MarketBooks(game);
        game.Run(0.3f);
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor(() => !Stars.curRuning, "The star does not leave", 240f);
        // Her coins wait at the till.
        Assert.Equal(StarNpcTaskState.DoneSuccess, Visit.TaskState);
        books.Check();
        // An open window could take the tap on the way back to the market.
        JourneySteps.For(game)["close-dialogs"]("");
        game.Tap("BottomRight/Move/Market");
        game.Run(5f);
        PlanNext();
        game.WaitFor("StarVisit(Clone)");
    }

    [Fact]
    public void StarVisitContinuesAfterTheHallIsUpgraded()
    {
        PlanFirst();
        ComeNow(Fill);
        PlanNext();
        game.Run(5f);
        PassTheWait();
        game.WaitFor(() => Stars.curRuning, "The star does not come");
        game.Run(2f);
        // The hall is changed while she is already on her visit. The same visit has to go on
        // afterwards, so its state is Running again and not one of the finished ones.
        MarketHud.Instance!.UpgradeToNext();
        game.Run(3f);
        game.WaitFor(() => Stars.curRuning, "The star does not come back", 30f);
        Assert.Equal(StarNpcTaskState.Running, Visit.TaskState);

        // The list is fetched again after the upgrade, so that the shelves now in the hall are the
        // ones filled.
        SuperMarket.Instance!.shelfList.ForEach(Fill);
        game.WaitFor(() => Visit.TaskState == StarNpcTaskState.PayCash, "The star does not reach the till", 240f);
        // She is at the till but hasn't paid, so coming again starts the visit over from
        // PreRuning. After payment the same call below leaves DoneSuccess alone, and she can't be
        // served twice.
        Stars.ComeAgain();
        Assert.Equal(StarNpcTaskState.PreRuning, Visit.TaskState);
        game.WaitFor(static () => MarketStarNpcBuyer.instance!.hasPay, "The star does not pay");
        // Once she has paid, no goods may be left in the books as merely carried.
        Assert.DoesNotContain(SuperMarketMgr.Instance.soldUnitDatas, static unit => unit.IsOnlyCarried);
        // From here on, she counts as served, even if the hall changes or the game is closed before she leaves the till.
        Stars.ComeAgain();
        Assert.Equal(StarNpcTaskState.DoneSuccess, Visit.TaskState);
    }

    [Fact]
    public void FirstStarWalksToTheShelfWithoutStopping()
    {
        game.WaitFor(() => !Stars.curRuning, "The star before does not leave", 240f);
        PlanFirst();
        var firstVisit = WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>("QST_FTUE_SuperMarket_StarNpc_1")!;
        // Another test may have completed this quest, so it is reset to make this visit count as
        // her first.
        WQQuestManager.ResetQuest(firstVisit);
        PassTheWait();
        SuperMarket.Instance!.shelfList.ForEach(Fill);
        // Alive covers the time when there is no star yet or the last one has been removed.
        game.WaitFor(() => MarketStarNpcBuyer.instance.Alive()?.cur_State is StarBuyerGotoBuy, "The star does not come");
        var star = MarketStarNpcBuyer.instance!;
        while (star.cur_State is StarBuyerGotoBuy)
        {
            var here = star.Owner.LocalPosition;
            game.Run(0.5f);
            // Compares her place every half second. Standing still is allowed only if she arrived
            // during that step and has already left the walking state.
            Assert.True(here != star.Owner.LocalPosition || star.cur_State is not StarBuyerGotoBuy, "The star stops on the way");
        }
        Assert.IsType<StarBuyerBuy>(star.cur_State);
        game.WaitFor(() => !Stars.curRuning, "The star does not leave", 240f);
    }

    [Fact]
    public void NewPraiseLevelIsAnnouncedEvenDuringAStarVisit()
    {
        PlanFirst();
        JourneySteps.For(game)["close-dialogs"]("");
        // News from earlier tests has to be told first, or the window found below could belong to
        // an older level.
        game.WaitFor(static () => !MarketHud.Instance!.HasLevelNews && !Attention.IsCovered, "Old news are never told", 60f);
        PassTheWait();
        SuperMarket.Instance!.shelfList.ForEach(static shelf => shelf.FTUEClearGoods());
        game.WaitFor(() => Stars.curRuning, "The star does not come");
        SuperMarketMgr.AddPrise(1000, excuteCallback: true);
        // Two seconds are much shorter than a visit, so the news can't have waited until she left.
        // The next check confirms that she is still there.
        game.WaitFor(static () => MarketHud.Instance!.LevelUpShow!.Owner.ActiveInHierarchy, "The new praise level is not told", 2f);
        Assert.True(Stars.curRuning);
    }

    [Fact]
    public void StarInvitedBeforeTheQuestBeganCountsTowardsIt()
    {
        var quest = WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>("QST_Door_Star")!;
        PlanFirst();
        // The invitation in PlanFirst comes before the quest starts, so CheckQuest has to find her
        // already invited and can't rely on hearing of it.
        WQQuestManager.Instance!.StartQuest(quest);
        Assert.True(WQQuestManager.CheckQuest(quest));
    }

    [Fact]
    public void StarPrefersFavouriteGoodsButTakesOthersIfTheyAreMissing()
    {
        PlanFirst();
        PassTheWait();
        game.WaitFor(() => Stars.curRuning, "The star does not come");
        var star = MarketStarNpcBuyer.instance!;
        var favourite = star.getNpcConfig().preferecesItemGood!;
        var shelves = SuperMarket.Instance!.shelfList;
        shelves.ForEach(static shelf => shelf.FTUEClearGoods());
        // Needs a shelf of another kind whose goods are in the storehouse. It becomes the only
        // shelf with anything on it, so her choice is clear.
        var other = shelves.Find(shelf => shelf.Kind != favourite.kind && shelf.goods.Exists(StoreHouseManager.IsHaveStorage))!;
        var goods = other.goods.Find(StoreHouseManager.IsHaveStorage)!;
        other.RestockFromStorage(goods, SuperMarketMgr.GetGoodData2ShelfData(goods.id, other.shelfId)!, 5);
        // The target shelf is chosen when the stroll ends. Calling Exit directly makes her choose
        // at this moment, with just the shelves prepared here.
        new StarBuyerStroll().Exit(star);
        Assert.Same(other, star.targetShelf);

        // The star prefers a single favourite to a full shelf of something else.
        var own = shelves.Find(shelf => shelf.Kind == favourite.kind)!;
        own.RestockFromStorage(favourite, SuperMarketMgr.GetGoodData2ShelfData(favourite.id, own.shelfId)!, 1);
        new StarBuyerStroll().Exit(star);
        Assert.Same(own, star.targetShelf);
        game.WaitFor(() => !Stars.curRuning, "The star does not leave", 240f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void FansFollowTheirStarInAndGoHome(bool areAround)
    {
        // This setting belongs to the whole game and not to this test, so it is put back at the
        // end.
        GlobalConfigSingleton.config._StarFansSurround = areAround;
        // Fans who stood around the star must not go on to the shops of the street.
        if (areAround)
            LocalServices.JourneySteps.All["full-street"]("");
        var isShopping = false;
        PlanFirst();
        PassTheWait();
        game.WaitFor(() => Stars.curRuning, "The star does not come");
        // A list of its own keeps the fans after the manager has let go of them, so they can be
        // followed until they are gone.
        var fans = Stars.GetStarNpcs().ToList();
        Assert.Equal(MarketConfManager.instance!.marketStarNpcs[Star].starFanCount, fans.Count);
        SuperMarket.Instance!.shelfList.ForEach(Fill);

        game.WaitFor(() => MarketStarNpcManager.isStarNpcInMarket, "The star does not go in");
        // The star goes in first. At this moment the fans are still outside in both cases.
        Assert.All(fans, static fan => Assert.False(fan.isNpcInMarket));
        // Fans who surround the star must all come close to her. The others offer presents and go
        // to the shelves by themselves.
        if (areAround)
            game.WaitFor(() => fans.TrueForAll(static fan => IsBeside(fan, fan.curStar!)), "The fans do not follow their star");
        else
        {
            game.WaitFor(() => fans.Exists(static fan => fan.isOnClickBubble && fan.ClickBubble!.Active), "No fan has a present");
            game.WaitFor(() => fans.Exists(static fan => fan != null && fan.cur_State is BuyerBuy), "No fan goes to a shelf", 60f);
        }
        game.WaitFor(
            () =>
            {
                // Collects over all rounds: a fan may head for a shop only briefly, and a single
                // look at the end would miss it.
                isShopping |= areAround && fans.Exists(static fan => fan != null && fan.cur_State is BuyerGotoShop);
                // The entries stay in the list, so this comparison turns true when a fan has been
                // removed from the scene.
                return fans.TrueForAll(static fan => fan == null);
            },
            "The fans do not go home", 240f);
        Assert.False(isShopping);
        Assert.Empty(Stars.GetStarNpcs());
        game.WaitFor(() => !Stars.curRuning, "The star does not leave", 240f);
        GlobalConfigSingleton.config._StarFansSurround = false;
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void LessonCanHoldBackAStarAndCallItLater()
    {
        PlanFirst();
        Start(0);
        PassTheWait();
        game.Run(2f);
        // Her countdown is over, so it is only the lesson's step that keeps her away.
        Assert.False(Stars.curRuning);

        // The step isn't part of a running quest here, so the test calls Update itself. It must
        // stay open while she is there and complete once her visit is done.
        var drivesAway = new WaitStarNpcTaskState(new WQProtoAction { param1 = "-2" });
        Start(2);
        game.WaitFor(() => Stars.curRuning, "The star does not come", 5f);
        drivesAway.Update();
        Assert.False(drivesAway.IsComplete());
        game.WaitFor(
            () =>
            {
                drivesAway.Update();
                return drivesAway.IsComplete();
            },
            "The lesson does not see the star leave",
            240f);
        Assert.True(Visit.TaskState >= StarNpcTaskState.Done);
        // The visit counts as done before she is out of the market, so the test still waits for
        // her to go.
        game.WaitFor(() => !Stars.curRuning, "The star does not leave", 60f);
    }

    /// <summary>
    /// Runs the lesson's step by itself. Its parameter is text, so the number is written
    /// independently of the computer's language.
    /// </summary>
    private static void Start(int state) =>
        new ForceSetStarNpcTaskState(new WQProtoAction { param1 = state.ToString(CultureInfo.InvariantCulture) }).Start();

    /// <summary>
    /// Local positions can only be compared if fan and star have the same parent.
    /// </summary>
    private static bool IsBeside(MarketStarNpcFans fan, MarketStarNpcBuyer star) =>
        Vector3.Distance(fan.Owner.LocalPosition, star.Owner.LocalPosition) < 160f;

    /// <summary>
    /// Puts up the first licensed goods of the shelf, up to the record's totalNum. First throws if
    /// none are licensed there.
    /// </summary>
    private static void Fill(MarketShelf shelf)
    {
        var goods = shelf.goods.First(g => SuperMarketMgr.GetGoodData2ShelfData(g.id, shelf.shelfId)!.authorize);
        var record = SuperMarketMgr.GetGoodData2ShelfData(goods.id, shelf.shelfId)!;
        shelf.RestockFromStorage(goods, record, record.totalNum);
    }

    /// <summary>
    /// Leaves a visit that isn't finished, whatever earlier tests did. The index and null checks
    /// are needed because the list may not be ready, or may not include her, right after the
    /// invitation.
    /// </summary>
    private void PlanFirst()
    {
        SuperMarketMgr.AddPrise(100, excuteCallback: true);
        MarketStarNpcManager.setNpcUnlock(Star);
        game.WaitFor(() => Stars.getTaskList().index >= 0 && Visit is not null, "No visit is planned");
        // The first visit may have happened in another test.
        if (Visit.TaskState >= StarNpcTaskState.Done)
            PlanNext();
    }

    /// <summary>
    /// The shelves are prepared after the skip, so that nothing that happens in the skipped time
    /// can change them before she comes. It returns only when she has left, and the result is then
    /// in Visit.
    /// </summary>
    private void ComeNow(Action<MarketShelf> prepare)
    {
        PassTheWait();
        SuperMarket.Instance!.shelfList.ForEach(prepare);
        game.WaitFor(() => Stars.curRuning, "The star does not come");
        game.WaitFor(() => !Stars.curRuning, "The star does not leave", 240f);
    }

    /// <summary>Skips the wait and closes what opens after it, such as the window with the sales: while one is open, the star doesn't come.</summary>
    private void PassTheWait()
    {
        game.Skip(MarketConfManager.instance!.marketStarNpcs[Star].countDownValue + 1);
        game.Run(0.5f);
        // Closing one window may let the next one open, so this repeats until none appears after
        // half a second.
        while (WQUIManager.Instance!.AnyOpenDialogs())
        {
            WQUIManager.Instance.CloseAllDialogs(immediately: true);
            game.Run(0.5f);
        }
    }

    /// <summary>
    /// Works only once all visits of the list are over, since the rest doesn't begin before. The
    /// lists are compared as objects: a changed one shows that planning has moved on, even if it
    /// holds the same stars.
    /// </summary>
    private void PlanNext()
    {
        var before = Stars.getTaskList();
        game.WaitFor(() => MarketStarNpcManager.isCoolingDown, "There is no rest between the lists");
        game.Skip(GlobalConfigSingleton.config.npcTaskListDelay + 2);
        game.WaitFor(() => Stars.getTaskList() != before && Visit is not null, "No visit is planned");
    }
}
