/*
 * Follows the hired robot through its ways into the market (a lesson, a present, a goal, a rental
 * for gems), its work on shelves and litter, and its departure. SuperMarketMgr.RobotEndTime, in
 * Unix seconds, decides whether it is employed, and tests set it to a time long past to send it
 * away or to begin without it. The robot in the hall follows a little later, so tests wait for
 * SuperMarket.Robot to change. Because the class shares one game, several tests end by dismissing
 * the robot again.
 */
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

public sealed class RobotTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void TheRobotLessonGivesAFreeRobotAndThenEnds()
    {
        // The shared game may have this lesson behind it, so it is reset before the window opens,
        // and the free offer can appear.
        WQQuestManager.ResetQuest(WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>("QST_FTUE_SuperMarket_Robot")!);
        // The gems are counted before the window opens, so the comparison after the lesson shows
        // that the robot cost nothing.
        var gems = InventoryHelper.CountOf("key");
        WQUIManager.Instance!.OpenCustomDialog<RobotPayUI>();
        game.Run(4f);
        Assert.Equal(GameText.Of("VRobotFree"), game.Text("RobotPanel(Clone)/Buy/Text"));
        game.Tap("RobotPanel(Clone)/Buy");
        game.WaitFor(static () => MarketGuideManager.IsQuestCompleted("QST_FTUE_SuperMarket_Robot"), "The lesson does not end", 30f);
        Assert.Equal((gems, true), (InventoryHelper.CountOf("key"), SuperMarketMgr.Instance.RobotAlreadyBuy));
        game.WaitFor(() => game.Find("RobotPanel(Clone)") == null, "The window hides the robot");
        // Ends the employment and waits until the robot is really gone, so the next test does not
        // meet it.
        SuperMarketMgr.Instance.RobotEndTime = 1;
        game.WaitFor(static () => SuperMarket.Instance!.Robot == null, "The robot stays", 60f);
    }

    [Fact]
    public void ThePlayerIsToldHowLongARobotStaysThatIsAPresent()
    {
        new MarketReward("robot", 1).Grant();
        // The message goes on after the fixed words, so just its beginning is compared. While
        // there is no message the chain gives null, which the comparison with true turns into
        // another round of waiting.
        game.WaitFor(static () => WQToaster.ActiveToaster.Alive()?.Get<InfoToaster>()?.Description.StartsWith(GameText.Of("ui_RobotWorks")) == true,
            "Nobody mentions the robot", 30f);
        SuperMarketMgr.Instance.RobotEndTime = 0;
        game.WaitFor(static () => SuperMarket.Instance!.Robot == null, "The robot stays", 60f);
    }

    [Fact]
    public void ReloadingDuringALessonMakesEverythingTouchableAgain()
    {
        FTUEManager.SetOnRails(true);
        // Makes sure that touches are restricted before the reload; otherwise the taps at the end
        // would prove nothing.
        Assert.NotNull(Pointer.Allows);
        // Reloads the game, as a change of language does.
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        WQGameManager.Reload();
        // The start has to be seen as unfinished first. Waiting just for the finish could succeed
        // at once on the state from before the reload.
        game.WaitFor(static () => !WQStartupManager.Finished, "The game does not start again");
        game.WaitFor(static () => WQStartupManager.Finished, "The game has not started", 60f);
        game.GoToTheFarm();
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
    }

    [Fact]
    public void TheThirdBiggerHallBringsTheRobotForADay()
    {
        // Without an earlier robot, the one seen later can be credited to the goal.
        SuperMarketMgr.Instance.RobotEndTime = 1;
        SuperMarketMgr.AddPrise(200, excuteCallback: true);
        var goal = MarketMissionManager.Instance!.GetMissionById((int)MarketMissionId.MarketUpgrades)!;
        // Sets the goal's count directly, which spares the test three real extensions of the hall.
        goal.missonCompleteNum = 3;
        game.Run(5f);
        var steps = JourneySteps.For(game);
        steps["close-dialogs"]("");
        steps["book"]("Missions");
        game.Tap("MissionPanel(Clone)/Tabs/Goals");
        game.Run(1f);
        game.Tap("MissionPanel(Clone)/Missions/Collect");
        game.WaitFor(static () => SuperMarketMgr.Instance.RobotAlreadyBuy, "The goal brings no robot");
        // A day has 86,400 seconds. The lower bound leaves 400 of them for what passes between the
        // reward and this check.
        Assert.InRange(SuperMarketMgr.Instance.RobotEndTime - WQTime.CurrentUnix(), 86000, 86400);
        steps["close-dialogs"]("");
        game.WaitFor(static () => SuperMarket.Instance!.Robot != null, "The robot does not come");
    }

    [Fact]
    public void ARentedRobotFillsShelvesAndSweepsUntilItsRentalEnds()
    {
        SuperMarketMgr.Instance.RobotEndTime = 1;
        SuperMarketMgr.AddPrise(200, excuteCallback: true);
        InventoryHelper.Currency!.Add("key", 100);
        game.Run(5f);
        // Counted after the five seconds above, so gems that arrive in that time do not blur the
        // price of 8.
        var gems = InventoryHelper.CountOf("key");
        WQUIManager.Instance!.OpenCustomDialog<RobotPayUI>();
        game.Run(1f);
        game.Tap("RobotPanel(Clone)/Option1");
        game.Tap("RobotPanel(Clone)/Buy");
        game.Run(1f);
        Assert.Equal((gems - 8, true), (InventoryHelper.CountOf("key"), SuperMarketMgr.Instance.RobotAlreadyBuy));
        game.Strike(Key.Escape);
        game.Run(1f);

        var market = SuperMarket.Instance!;
        market.shelfList.ForEach(static shelf => shelf.FTUEClearGoods());
        // The robot can only put up what the storehouse holds, so it is given plenty of the goods
        // that need no authorization.
        foreach (var goods in MarketConfManager.instance!.markeGoods.Where(static goods => !goods.needAuthorize))
            StoreHouseManager.addToStorage(goods, 20);
        game.WaitFor(() => !market.shelfList.Exists(static shelf => shelf.IsIdleAndEmpty), "The shelves stay empty", 120f);
        game.WaitFor(() => market.marketRubbishPool.Count > 0, "There is nothing to sweep", 120f);
        var piece = market.marketRubbishPool[0];
        // The variable is not assigned again. The comparison turns true through the type's own
        // equality once the piece has been removed from the game.
        game.WaitFor(() => piece == null, "The litter stays", 240f);

        game.SaveAndRestart();
        game.WaitFor(static () => SuperMarket.Instance.Alive()?.Robot.Alive() != null, "The robot has not come back", 60f);
        // Six hours outlast the rental chosen above, so the robot has to leave without being
        // dismissed by the test.
        game.Skip(6 * 3600);
        game.WaitFor(static () => SuperMarket.Instance!.Robot == null, "The robot stays for nothing", 60f);
        Assert.Empty(game.TakeErrors());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void GoodsThatCameDuringAnAbsenceAreOnlyAnnouncedIfTheRobotHasLeftSome(bool isSold)
    {
        var milk = MarketConfManager.instance!.GetGoodDataById(1000)!;
        SuperMarket.Instance!.shelfList.ForEach(static shelf => shelf.FTUEClearGoods());
        // The counts are brought to zero while the entries stay in the list, so milk found later
        // must come from the order.
        StoreHouseManager.StoreHouseStorageList.ForEach(static held => held.AddCount(-held.GoodsCount));
        // A day of employment covers the six hours of absence, so the robot is there when the milk
        // arrives. In the other row it has long gone.
        SuperMarketMgr.Instance.RobotEndTime = isSold ? WQTime.CurrentUnix() + WQTime.DAY : 1;
        StoreHouseManager.RaiseStockGoods(milk);
        game.SaveAndRestart(6 * WQTime.HOUR);
        var isTold = false;
        // Eighty steps of a quarter second watch 20 seconds. The message may be gone by the end,
        // so one sighting is remembered.
        for (var step = 0; step < 80; step++)
        {
            game.Run(0.25f);
            isTold |= WQToaster.ActiveToaster.Alive()?.Get<InfoToaster>()?.Description == GameText.Of("StoreHouseStockEndTip", milk.NameForCureentLanguage());
        }
        // With the robot, the milk is used up and nothing is announced. Without it, the milk is
        // still in the storehouse and the player is told.
        Assert.Equal((isSold, !isSold), (StoreHouseManager.HaveStorageCount(milk) == 0, isTold));
    }

    [Fact]
    public void TheRobotOnlyTakesMostGemsAfterAQuestion()
    {
        SuperMarketMgr.Instance.RobotEndTime = 1;
        HUD.SetCurrency("key", 120);
        WQUIManager.Instance!.OpenCustomDialog<RobotPayUI>();
        game.Run(1f);
        game.Tap("RobotPanel(Clone)/Buy");
        game.Run(1f);
        // The first tap must not take anything yet. The robot costs 100 of the 120 gems, so it is
        // paid for after the confirmation, which leaves 20.
        Assert.Equal((120, false), (InventoryHelper.CountOf("key"), SuperMarketMgr.Instance.RobotAlreadyBuy));
        game.Tap("GenericDialog(Clone)/First");
        game.Run(3f);
        Assert.Equal((20, true), (InventoryHelper.CountOf("key"), SuperMarketMgr.Instance.RobotAlreadyBuy));
    }

    [Fact]
    public void TheRobotLeavesAloneTheShelfThePlayerIsRestocking()
    {
        SuperMarketMgr.Instance.RobotEndTime = WQTime.CurrentUnix() + 3600;
        // Changing the end time alone tells nobody, so the purchase is announced by hand to bring
        // the robot into the hall.
        MarketNotifications.RaiseBuyRobot();
        game.WaitFor(static () => SuperMarket.Instance!.Robot.Alive() != null, "The robot does not come", 60f);
        var shelves = SuperMarket.Instance!.shelfList;
        foreach (var goods in MarketConfManager.instance!.markeGoods.Where(static goods => !goods.needAuthorize))
            StoreHouseManager.addToStorage(goods, 20);
        shelves.ForEach(static shelf => shelf.FTUEClearGoods());
        // Opens the restocking panel for this shelf, which marks it as the player's own business
        // while the robot works.
        shelves[0].SetRestock();
        // In the meantime, the robot fills the other shelves.
        game.WaitFor(() => !shelves.Skip(1).Any(static shelf => shelf.IsIdleAndEmpty), "The shelves stay empty", 120f);
        // The panel must still be open; otherwise the empty shelf would not show that the robot
        // respects the player's choice.
        Assert.True(MarketRestockPanel.Instance != null && shelves[0].IsIdleAndEmpty);
        shelves[0].Lay(shelves[0].StockedGoods!);
        game.Run(1f);
        Assert.True(MarketRestockPanel.Instance == null);
        SuperMarketMgr.Instance.RobotEndTime = 1;
    }
}
