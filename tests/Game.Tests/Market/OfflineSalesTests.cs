/*
 * Plays through what a returning player is told and paid: the sales report with its cards for
 * places, the calendar of gifts that follows it, and the settling of goods that were taken but not
 * yet paid. The tests share one started game through the class fixture, so what one leaves behind
 * reaches the next; that is why they refill shelves, close dialogs and put changed values back. An
 * absence is made by SaveAndRestart, by Skip within the running game, or by calling
 * ShowOffLineSoldCollect directly. IsNews and GreetAgain build on that direct call to test which
 * places the report mentions.
 */
using QX.Vdk.VLocalization;
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

[Trait("Process", "Streets")]
public sealed class OfflineSalesTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static int Coins => InventoryHelper.Currency!.GetCount("coin");

    /// <summary>
    /// Reads the number on the screen rather than mPrise, because the two differ while offline
    /// praise is still uncollected.
    /// </summary>
    private static int PraiseShown => MarketHud.Instance!.Get<WQHud>()!.GetHudDisplayForResourceName("market_prise")!.Amount;

    /// <summary>
    /// The text is looked up by its key, so the check doesn't depend on the wording of the message.
    /// </summary>
    private static bool IsToldOfNoSales => SceneObject.FindAll<Label>().Exists(static label => label.Text == GameText.Of("VNoOffline"));

    [Fact]
    public void OfflineSalesAreReportedAndPaidOnce()
    {
        game.SaveAndRestart(1000f);
        game.WaitFor("OfflineRewards(Clone)", 60f);
        var coins = Coins;
        var earned = game.Number("OfflineRewards(Clone)/Coins/Amount");
        var praise = game.Number("OfflineRewards(Clone)/Praise/Amount");
        // Praise earned in the meantime must not add the uncollected praise to the counter.
        SuperMarketMgr.AddPrise(1, excuteCallback: true);
        // mPrise already contains the offline praise, while the counter holds it back until
        // Collect. With mPrise at 120 and 20 uncollected, the counter must show 100.
        game.WaitFor(() => PraiseShown == SuperMarketMgr.Instance.mPrise - praise, "The counter knows the praise before it is collected");
        game.Tap("OfflineRewards(Clone)/Collect");
        game.WaitFor(() => Coins >= coins + earned, "The coins don't come");
        game.WaitFor(() => PraiseShown == SuperMarketMgr.Instance.mPrise, "The praise doesn't come");

        Assert.True(earned > 0);
        // The second restart has no long absence and nothing left to collect, so a window here
        // would mean that the same sales are reported again.
        game.SaveAndRestart();
        game.Run(10f);
        Assert.Null(game.Find("OfflineRewards(Clone)"));
    }

    /// <summary>
    /// The message needs both conditions: 61 seconds with empty shelves bring it, but neither 8
    /// seconds with empty shelves nor 61 seconds with full ones do.
    /// </summary>
    [Theory]
    [InlineData(8, true, false)]
    [InlineData(61, true, true)]
    [InlineData(61, false, false)]
    public void NothingSoldMessageAppearsOnlyAfterALongAbsenceFromEmptyShelves(int seconds, bool isEmpty, bool isTold)
    {
        FullMarket.Stock();
        // With stocked shelves the list stays empty, so the loop that later puts the counts back
        // does nothing.
        var stocked = isEmpty ? EmptyShelves() : [];
        game.Skip(seconds);
        game.Run(0.5f);
        Assert.Equal(isTold, IsToldOfNoSales);
        stocked.ForEach(static one => one.Goods.remainNum = one.Count);
        // Until the message is gone.
        game.Run(5f);
    }

    [Fact]
    public void AfterAStartTheNothingSoldMessageWaitsForLoadingScreenAndClouds()
    {
        FullMarket.Stock();
        EmptyShelves();
        game.SaveAndRestart(120f);
        game.WaitFor(static () => IsToldOfNoSales, "Nobody says that nothing was sold", 60f);
        // This is checked as soon as WaitFor first sees the message, so a loading screen or clouds
        // still present would mean it came too early. A missing CloudTransition counts as not
        // playing, since null == true is false.
        Assert.False(LoadingScreen.IsThere || CloudTransition.Instance?.IsPlaying == true);
        FullMarket.Stock();
        // Until the message is gone.
        game.Run(5f);
    }

    [Fact]
    public void GoodsSoldDuringAnAbsenceCountForGoalsAndSoDoTheirCustomers()
    {
        var milk = MarketConfManager.instance!.GetGoodDataById(1000)!;
        var shelf = SuperMarket.Instance!.shelfList.Find(one => one.goods.Contains(milk))!;
        // The shelf is emptied before milk is laid, so that it offers this kind of goods whatever
        // an earlier test left on it.
        shelf.FTUEClearGoods();
        StoreHouseManager.addToStorage(milk, 10);
        shelf.Lay(milk);
        // The goals count on from earlier tests, so only the differences from these values are
        // compared.
        var (drinks, customers) = (CountOf(MarketMissionId.Drinks), CountOf(MarketMissionId.CustomersServed));
        var left = OfShelves();
        game.Skip(1000);
        game.Run(0.1f);
        var sold = left - OfShelves();
        Assert.True(sold > 0);
        Assert.Equal(sold, CountOf(MarketMissionId.Drinks) - drinks);
        // Other shelves may sell during the same absence, so the number of customers can grow by
        // more than the goods counted here.
        Assert.True(CountOf(MarketMissionId.CustomersServed) - customers >= sold);

        // Integer division groups the ids by thousands: 1000 to 1999 all give 1. Goods of the same
        // kind on other shelves are therefore included, as they count for the same goal.
        int OfShelves() => SuperMarketMgr.Instance.shelfGoodsDatas.Where(goods => goods.id / 1000 == milk.kind).Sum(static goods => goods.remainNum);

        static int CountOf(MarketMissionId goal) => MarketMissionManager.Instance!.GetMissionById((int)goal)!.missonCompleteNum;
    }

    [Fact]
    public void QuennaDoesNotGreetThePlayerWithTheSameWordsTwiceInARow()
    {
        new Shopkeeper(game).CloseDialogs();
        // The tuple is evaluated from left to right, so the first window is collected and gone
        // before the second opens.
        var (first, second) = (Greet(), Greet());
        Assert.NotEqual(first.Greeting, second.Greeting);
        Assert.NotEqual(first.Sales, second.Sales);

        (string Greeting, string Sales) Greet()
        {
            // Both greetings get the same coins and the same absence, so a difference in the words
            // can't come from different sales.
            MarketDataManager.Instance!.offline_coins = 5;
            MarketHud.Instance!.ShowOffLineSoldCollect(WQTime.DAY);
            game.WaitFor("OfflineRewards(Clone)");
            var window = MarketOfflineRewards.instance!;
            // The words are read before the tap, while the window is still there.
            var words = (window.greeting.Text, window.cost.Text);
            game.Tap("OfflineRewards(Clone)/Collect");
            game.Run(1f);
            return words;
        }
    }

    [Fact]
    public void ALevelReachedOnTheFarmJustBeforeTheEndIsCelebratedAfterTheGreetingAndTheCalendarOfGifts()
    {
        // The last gift is signed for now, so after the absence of a day the next one is due and
        // the calendar has a reason to open.
        SignInRecord.Sign(1, WQTime.getServerTime());
        FullMarket.Stock();
        game.GoToTheFarm();
        // The praise is given on the farm right before the game is saved, so the celebration has
        // to be made up for in the market after the restart.
        JourneySteps.All["praise"]("1000");
        game.SaveAndRestart(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)", 60f);
        Assert.False(IsCelebrating());
        game.Tap("OfflineRewards(Clone)/Collect");
        game.WaitFor("DailyGift(Clone)");
        Assert.False(IsCelebrating());
        // The celebration may start only once the calendar is closed; until then it would lie
        // under or over another window.
        new Shopkeeper(game).CloseDialogs();
        game.WaitFor(IsCelebrating, "The new praise level is not told");
        game.Run(1f);

        static bool IsCelebrating() => MarketHud.Instance!.LevelUpShow!.Owner.ActiveInHierarchy;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheCalendarOfGiftsComesBetweenTheGreetingAndTheChosenPlaceUnlessItsGiftIsTaken(bool isTaken)
    {
        SignInRecord.Sign(1, Clock.LocalNow.Date);
        FullMarket.Stock();
        game.SaveAndRestart(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)", 60f);
        // Taking the gift while the greeting is still open leaves the calendar nothing to offer,
        // so the chosen place can follow directly.
        if (isTaken)
            SignInEveryDay.SignAtOnce(HUD.Instance!.Owner);
        game.Run(1f);
        var isThere = false;
        // The window's own news is replaced by a single card whose action only sets a flag. This
        // makes Single() valid and shows exactly when the choice is carried out.
        MarketOfflineRewards.instance!.Show([new AwayNews("Farm", "barn", "39", "VAwayFarm", () => isThere = true)]);
        MarketOfflineRewards.instance.places.Owner.GetAllInChildren<AwayCard>().Single().OnCard();
        game.Run(2f);
        // If the gift isn't taken, the expected pair is (true, false): the calendar is open and
        // the choice waits. If it is taken, the pair is (false, true).
        Assert.Equal((!isTaken, isTaken), (game.Find("DailyGift(Clone)") != null, isThere));
        new Shopkeeper(game).CloseDialogs();
        // Closing the calendar must release the waiting choice. Where the gift was taken, the flag
        // is already set and this returns at once.
        game.WaitFor(() => isThere, "The chosen place is forgotten");
    }

    [Fact]
    public void WithoutAGreetingTheCalendarOfGiftsWaitsForTheNextArrival()
    {
        game.Run(3f);
        new Shopkeeper(game).CloseDialogs();
        // The last signature is put back by a day and the stored calendar_day is removed, so a
        // gift is due. The 90 seconds that follow show that this alone doesn't open the calendar
        // in the middle of play; the trip to the farm does.
        SignInRecord.Sign(1, Clock.LocalNow.Date.AddDays(-1));
        SignInEveryDay.SignAction!(true);
        Prefs.DeleteKey("calendar_day");
        game.Run(90f);
        Assert.Null(game.Find("DailyGift(Clone)"));
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("DailyGift(Clone)");
        Assert.False(CloudTransition.IsSeen);
        new Shopkeeper(game).CloseDialogs();
        // Goes back to the market, where the other tests of this class expect to begin.
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
    }

    /// <summary>Some players never close the game, and only let the computer sleep.</summary>
    [Fact]
    public void TheCalendarOfGiftsAlsoOpensIfADayBeginsWhileTheGameGoesOn()
    {
        game.Run(90f);
        new Shopkeeper(game).CloseDialogs();
        SignInRecord.Sign(1, WQTime.getServerTime());
        FullMarket.Stock();
        // Skip lets the day pass without a restart, so the calendar can't rely on anything that
        // happens only at a start.
        game.Skip(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)", 60f);
        game.Tap("OfflineRewards(Clone)/Collect");
        game.WaitFor("DailyGift(Clone)");
        new Shopkeeper(game).CloseDialogs();
    }

    [Fact]
    public void ASoldOutMarketFirstLeadsToTheShelfForWhichTheStorehouseHasGoods()
    {
        var shelves = SuperMarket.Instance!.shelfList;
        shelves.ForEach(static shelf => shelf.FTUEClearGoods());
        // StockedGoods names one kind of goods at a time, so the loop removes the whole amount of
        // each until the property gives null. Otherwise leftovers in the storehouse could make an
        // earlier shelf the right answer.
        foreach (var shelf in shelves)
            while (shelf.StockedGoods is { } old)
                StoreHouseManager.removeFromStorage(old, StoreHouseManager.HaveStorageCount(old));
        InventoryHelper.AddItem("currency", "coin", 100_000, "Test");
        // The shelf has another kind than the first one, so the goods added for it don't fit
        // there. Simply choosing the first empty shelf would fail the test.
        var last = shelves.FindLast(shelf => shelf.Kind != shelves[0].Kind)!;
        StoreHouseManager.addToStorage(last.GoodsToOrder!, 20);
        Assert.Equal(last.Owner, MarketWay.ToEmptyShelf.Place!());
        FullMarket.Stock();
    }

    [Fact]
    public void PlacesWithNewsStayInsideTheSalesReportWhenTheyAreShownLargerBecauseNothingWasSold()
    {
        MarketHud.Instance!.ShowOffLineSoldCollect(WQTime.HOUR);
        game.WaitFor("OfflineRewards(Clone)");
        game.Run(1f);
        // Six cards make the row as wide as this test needs. The window was opened without setting
        // any offline earnings, which is the case in which the cards are larger.
        MarketOfflineRewards.instance!.Show([.. Enumerable.Repeat(new AwayNews("Farm", "barn", "39", "VAwayFarm", static () => { }), 6)]);
        var (row, window) = (Extent("Places"), Extent("Window"));
        Assert.True(row.Min.X > window.Min.X && row.Max.X < window.Max.X, $"{row} is wider than {window}");
        game.Tap("OfflineRewards(Clone)/Collect");
        game.Run(1f);

        // Both parts are measured relative to the same window object, so their edges can be
        // compared directly.
        Bounds Extent(string part) => WidgetBounds.Of(game.Find("OfflineRewards(Clone)/" + part)!, game.Find("OfflineRewards(Clone)")!);
    }

    [Fact]
    public void TheGreetingCountsEmptyShelvesEvenIfOthersStillSell()
    {
        FullMarket.Stock();
        var shelves = SuperMarket.Instance!.shelfList;
        shelves[0].FTUEClearGoods();
        MarketHud.Instance!.ShowOffLineSoldCollect(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)/Places/Shelves");
        // The card shows empty shelves out of all shelves: with one of eight cleared it reads 1/8.
        Assert.Equal($"1/{shelves.Count}", game.Find("OfflineRewards(Clone)/Places/Shelves")!.Get<AwayCard>()!.amount.Text);
        game.Tap("OfflineRewards(Clone)/Collect");
        game.Run(1f);
        FullMarket.Stock();
    }

    [Theory]
    [InlineData("Places/Street")]
    [InlineData("Collect")]
    public void TheGreetingPaysTheStreetsEarningsAtATouch(string touched)
    {
        var shop = OpenShop();
        MarketDataManager.Instance!.offline_coins = 40;
        MarketHud.Instance!.ShowOffLineSoldCollect(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)/Places/Street");
        game.Run(1f);
        // Both numbers are read before the tap, because afterwards the window may be gone and the
        // coins on their way.
        var (coins, earned) = (Coins, game.Number("OfflineRewards(Clone)/Places/Street/Amount"));
        // The button promises the sum of both sources: 300 from the street and 40 from sales must
        // end in 340. The leading space keeps 1340 from passing as 340.
        Assert.EndsWith($" {LocaleFormatter.formatNumber(earned + 40)}", MarketOfflineRewards.instance!.buttonText.Text, StringComparison.Ordinal);
        game.Tap("OfflineRewards(Clone)/" + touched);
        // Only the street's part is demanded; the 40 coins from sales may come on top.
        game.WaitFor(() => Coins >= coins + earned, "The coins don't come");
        new Shopkeeper(game).CloseDialogs();
        game.Run(1f);
        (shop.Data.Level, shop.Data.state) = (0, 0);
    }

    [Fact]
    public void TheGreetingTellsOfTheStreetsMoneyUntilItIsCollectedButNotOfSmallChange()
    {
        var shop = OpenShop();
        FullMarket.Stock();
        Assert.True(IsNews("Street"));
        // The second call follows a leave and return inside IsNews, so it shows that uncollected
        // money stays news although it was there before.
        Assert.True(IsNews("Street"));
        // The street's earnings are unchanged, but beside ten million coins they are small change
        // and the card disappears.
        InventoryHelper.AddItem("currency", "coin", 10_000_000, "Test");
        Assert.False(IsNews("Street"));
        // The added coins are taken away again, and collecting empties the shop, so later tests
        // don't meet this money.
        InventoryHelper.Currency!.Remove("coin", 10_000_000, "Test");
        shop.OnCollect();
        (shop.Data.Level, shop.Data.state) = (0, 0);
    }

    [Fact]
    public void TheGreetingIsSilentAboutAnEmptyShelfThatThePlayerLeft()
    {
        FullMarket.Stock();
        SuperMarket.Instance!.shelfList[0].FTUEClearGoods();
        // An empty list means that nothing was waiting when the player left, so the cleared shelf
        // is news. After IsNews has left and returned once, the same shelf is known and isn't
        // mentioned again.
        SuperMarketMgr.Instance.LeftBehind = [];
        Assert.True(IsNews("Shelves"));
        Assert.False(IsNews("Shelves"));
        FullMarket.Stock();
    }

    [Fact]
    public void TheGreetingFollowsAWindowThatWasOpenedBeforeIt()
    {
        FullMarket.Stock();
        JourneySteps.All["open"]("Help");
        MarketHud.Instance!.ShowOffLineSoldCollect(WQTime.DAY);
        // The second gives the greeting time to appear wrongly on top of Help; it has to wait for
        // Help to be closed.
        game.Run(1f);
        Assert.Null(game.Find("OfflineRewards(Clone)"));
        game.Tap("Help(Clone)/Close");
        game.WaitFor("OfflineRewards(Clone)");
        new Shopkeeper(game).CloseDialogs();
    }

    [Fact]
    public void TheLessonAboutRushHoursWaitsUntilTheCalendarAfterTheGreetingIsClosed()
    {
        const string Lesson = "QST_FTUE_SuperMarket_07";
        SignInRecord.Sign(1, WQTime.getServerTime());
        game.SaveAndRestart(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)", 60f);
        FullMarket.Stock();
        JourneySteps.All["lessons"](Lesson);
        // Enough energy for a rush hour is given while the greeting is open, so the lesson has its
        // occasion early and must hold back through two windows.
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
        game.Tap("OfflineRewards(Clone)/Collect");
        game.WaitFor("DailyGift(Clone)");
        Assert.False(MarketGuideManager.IsQuestCompleted(Lesson));
        new Shopkeeper(game).CloseDialogs();
        game.WaitFor(static () => MarketGuideManager.IsQuestCompleted(Lesson), "Rush hours are never explained");
    }

    [Theory]
    [InlineData("coin", 5000, "+5,000")]
    [InlineData("key", 7, "+7")]
    public void TheGreetingLeadsToTheMoneyInLettersEvenIfThePlayerLeftItThere(string item, int amount, string told)
    {
        FullMarket.Stock();
        // The player's coins are set to a known, low amount, so that 5,000 coins in a letter don't
        // pass for small change.
        HUD.SetCurrency("coin", 1000);
        // Letters from earlier tests are opened first, since their contents would change the
        // amount on the card.
        LocalMail.OpenAll(default);
        LocalMail.Post("Hello!", new Currency.Item { key = item, amount = amount });
        GreetAgain();
        Assert.Equal(told, game.WaitFor("OfflineRewards(Clone)/Places/Letters").Get<AwayCard>()!.amount.Text);
        game.Tap("OfflineRewards(Clone)/Places/Letters");
        game.WaitFor("Mail(Clone)");
        new Shopkeeper(game).CloseDialogs();
        LocalMail.OpenAll(default);
        game.Run(1f);
    }

    [Fact]
    public void TheGreetingTellsOfARipeFarmEvenIfItWasRipeWhenThePlayerLeft()
    {
        FullMarket.Stock();
        for (var i = 0; i < 6; i++)
        {
            // Each field is started and rushed at once, so the crops are ripe before GreetAgain
            // notes what the player leaves behind.
            var field = FullFarm.Build("Wheat_Crop_01").Get<MillStage>()!;
            field.StartMill();
            field.OnPayToRush(0, 0, 1);
        }
        GreetAgain();
        game.WaitFor("OfflineRewards(Clone)/Places/Farm");
        game.Tap("OfflineRewards(Clone)/Collect");
        game.Run(1f);
    }

    /// <summary>The praise that fills it is still shown.</summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void TheGreetingShowsNoHeartsIfPraiseWasFullBefore(int beyondLast, bool isShown)
    {
        var (market, praise) = (SuperMarketMgr.Instance, SuperMarketMgr.Instance.mPrise);
        var window = WQUIManager.Instance!.OpenCustomDialog<MarketOfflineRewards>()!;
        // mPrise already includes the 5 praise passed to SetUp. If the last level needs L, L + 4
        // means L - 1 before the sales, so hearts are shown; L + 5 means exactly L before, so
        // praise was full and they are hidden.
        market.mPrise = MarketConfManager.instance!.GetPriseDataByPriseLevel(int.MaxValue) + beyondLast;
        window.SetUp(5, 0, "", 0, static () => { });
        // The real praise is put back before the assertion, so a failure doesn't leave the shared
        // game with the raised value.
        market.mPrise = praise;
        Assert.Equal(isShown, window.praisePart.Active);
        new Shopkeeper(game).CloseDialogs();
    }

    [Fact]
    public void TheSumOfAllCoinsNeverTurnsNegative()
    {
        var before = MarketOfflineManager.AllCoin;
        MarketOfflineManager.AllCoin = int.MaxValue - 5;
        // Adding 10 to a sum 5 below the limit would wrap round to a negative number in plain int
        // arithmetic; the sum has to stop at int.MaxValue.
        InventoryHelper.AddItem("currency", "coin", 10, "Test");
        Assert.Equal(int.MaxValue, MarketOfflineManager.AllCoin);
        MarketOfflineManager.AllCoin = before;
    }

    [Fact]
    public void CoinsThatFlyToTheirCounterAreEarnedOnce()
    {
        var (sum, coins) = (MarketOfflineManager.AllCoin, Coins);
        MarketHud.DooberReward(default, "coin", 100);
        game.WaitFor(() => Coins >= coins + 100, "The coins don't come");
        // The two increases are compared with each other and not with 100, because customers may
        // pay in the meantime. A reward counted both at the start and at the end of its flight
        // would make the sum grow faster than the coins.
        Assert.Equal(Coins - coins, MarketOfflineManager.AllCoin - sum);
    }

    [Fact]
    public void GoodsTakenBeforeACrashArePaidAtTheNextStart()
    {
        var sold = SuperMarketMgr.Instance.soldUnitDatas;
        SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(5, 3001, 3000, 1, -1));
        // A star with a coin bonus is chosen so that leaving out the bonus would change the
        // expected sum.
        var star = MarketConfManager.instance!.marketStarNpcs.Values.First(static s => s.addCoinValue > 0);
        SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(6, 3001, 3000, 20, star.id) { isAtTill = true });
        // This star hasn't paid yet: her goods go back to the storehouse.
        SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(7, 3001, 3000, 20, star.id));
        // The data goes through JSON and back, so the settlement works on what a save holds and
        // not on objects still in memory.
        var saved = Json.ReadMap(Json.Write(MarketDataManager.Instance!.GetBlobDataToSave()))!;
        // Unpaid goods of ordinary customers already in the queue are owed too. The query is lazy,
        // but Sum runs it on the next line, before the restored data replaces the queue.
        var waiting = sold.Where(static unit => unit is { isCoinPaid: false, star: -1 });
        // With a bonus of 50, a price of 10 and one ordinary unit waiting, this gives 50 + 20 * 10
        // + 10 = 260. The star who isn't at the till adds nothing; her 20 goods return to storage.
        var owed = star.addCoinValue + 20 * PriceOf(3000) + waiting.Sum(static unit => PriceOf(unit.sold_goods_Id));
        MarketDataManager.Instance.RestoreFromBlobData(saved);
        var (coins, milk) = (Coins, MarketConfManager.instance.GetGoodDataById(3000)!);
        var stored = StoreHouseManager.HaveStorageCount(milk);

        MarketOfflineManager.Instance!.EntitiesLoaded();

        Assert.True(owed > 0);
        Assert.Equal((coins + owed, stored + 20), (Coins, StoreHouseManager.HaveStorageCount(milk)));
        Assert.Empty(sold);

        // A friend's farm is being loaded while the player's own market runs on, so nothing is settled.
        SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(7, 3001, 3000, 20, star.id));
        // No data was restored since the last settlement, so this call must leave the new unit in
        // the queue.
        MarketOfflineManager.Instance.EntitiesLoaded();
        Assert.Single(sold);
        sold.Clear();

        static int PriceOf(int goods) => MarketConfManager.instance!.GetGoodDataById(goods)!.sellPrice;
    }

    [Fact]
    public void RentedRobotSellsOfflineOnlyUntilItsRentalEnds()
    {
        // The rental covers one hour of the eight-hour absence. The shelves are cleared, so that
        // sales have to draw on the storehouse, which gets far more than the robot can sell in
        // that hour.
        SuperMarketMgr.Instance.RobotEndTime = WQTime.CurrentUnix() + 3600;
        SuperMarket.Instance!.shelfList.ForEach(static shelf => shelf.FTUEClearGoods());
        var milk = MarketConfManager.instance!.GetGoodDataById(3000)!;
        StoreHouseManager.addToStorage(milk, 1000);
        var before = StoreHouseManager.HaveStorageCount(milk);
        game.SaveAndRestart(8 * 3600);
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.Run(3f);
        // Even at the lowest accepted pace of 100 an hour, eight hours would take 800, well beyond
        // 360, so selling past the end of the rental is noticed.
        Assert.InRange(before - StoreHouseManager.HaveStorageCount(milk), 100, 360);
    }

    /// <summary>Takes everything off the shelves, and returns what was there.</summary>
    private static List<(MarketShelfGoodData Goods, int Count)> EmptyShelves()
    {
        // Shelves without an offer or with nothing left are dropped. The counts are copied into
        // the tuples before the next step sets remainNum to 0, so callers can put them back.
        var stocked = SuperMarket.Instance!.shelfList
            .ConvertAll(static shelf => shelf.cur_GoodsOffer)
            .FindAll(static goods => goods is { remainNum: > 0 })
            .ConvertAll(static goods => (goods!, goods!.remainNum));
        stocked.ForEach(static one => one.Item1.remainNum = 0);
        return stocked;
    }

    /// <summary>Greets a player who has sold something, then leaves and comes back.</summary>
    private bool IsNews(string place)
    {
        MarketDataManager.Instance!.offline_prise = 5;
        MarketHud.Instance!.ShowOffLineSoldCollect(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)");
        game.Run(1f);
        var isNews = game.Find("OfflineRewards(Clone)/Places/" + place) != null;
        // The window is closed without collecting, so the money of the street stays for the next
        // check. Pausing and resuming then makes the game note what the player leaves behind.
        WQUIManager.CloseDialog(MarketOfflineRewards.instance!.Owner);
        game.Run(1f);
        App.Pause(true);
        App.Pause(false);
        return isNews;
    }

    /// <summary>Greets a player who left everything as it is now.</summary>
    private void GreetAgain()
    {
        // Everything that waits now is remembered as already there at the last departure, so only
        // news that ignores this memory still appears.
        SuperMarketMgr.Instance.LeftBehind = MarketOfflineRewards.Waiting.ConvertAll(MarketOfflineRewards.Remembered);
        MarketHud.Instance!.ShowOffLineSoldCollect(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)");
        game.Run(1f);
    }

    /// <summary>Opens a shop of the street whose earnings are full.</summary>
    private static MarketBuilding OpenShop()
    {
        // The shop's data is changed in place, with earnings running since a day ago. Callers have
        // to set Level and state back to 0 when they are done.
        var shop = MarketShopsManager.Instance!.MarketShops[0];
        (shop.Data.Level, shop.Data.state, shop.Data.EarningSince) = (1, 1, WQTime.CurrentUnix() - WQTime.DAY);
        return shop;
    }
}
