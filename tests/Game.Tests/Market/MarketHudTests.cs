/*
 * Plays a started game and checks the market's HUD, windows, offers, visits and saves against what
 * a player would see. xUnit makes a new MarketHudTests for each test case, but one StartedGame
 * serves the whole class, so what a test changes stays for the tests after it. The constructor
 * resets only open dialogs and praise, which is why many tests put back skill levels, coins or the
 * view themselves. A test typically acts by taps, keys or direct calls, lets game time pass with
 * Run, and then compares the scene or the shared managers with what it expects. DamageMarkets is
 * the helper for the test of failed loading.
 */
using System.IO.Compression;
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

[Trait("Process", "Streets")]
public sealed class MarketHudTests : IClassFixture<StartedGame>
{
    private readonly GameDriver game;

    /// <summary>
    /// Runs before each test case. Praise is brought to 10 by adding the difference, which is
    /// negative if an earlier test left more: after 5000, it adds -4990.
    /// </summary>
    public MarketHudTests(StartedGame started)
    {
        game = started.Play;
        // An offer may have opened by itself by now.
        JourneySteps.For(game)["close-dialogs"]("");
        // Buttons and offers open with praise, the first of them at praise level 2.
        SuperMarketMgr.AddPrise(10 - SuperMarketMgr.Instance.mPrise, excuteCallback: true);
        game.Run(0.1f);
    }

    /// <summary>
    /// Reads the currency called "key" anew at each use, so a test has to keep a copy before the
    /// action whose effect it measures.
    /// </summary>
    private static int Gems => InventoryHelper.Currency!.GetCount("key");

    /// <summary>
    /// The same Storehouse tap is tried twice: right after the locked button it must open nothing,
    /// and 1.6 seconds later it must work. A block that lasts longer than that fails the test.
    /// </summary>
    [Fact]
    public void PressingALockedButtonBlocksAllButtonsForAMoment()
    {
        // With this much praise, the Skills button is shown but still locked.
        JourneySteps.For(game)["praise"]("110");
        game.Run(6f);
        // Closes what the added praise may have opened in those six seconds, so that the tap
        // reaches the HUD.
        JourneySteps.For(game)["close-dialogs"]("");
        game.Run(2f);
        game.Tap("Market_HUD(Clone)/Skills");
        Assert.Contains("Skills", SceneObject.FindFirst<UnlockToaster>()!.Description);
        game.Tap("Market_HUD(Clone)/Storehouse");
        Assert.Null(SceneObject.FindFirst<StoreHousePanel>());
        game.Run(1.6f);
        game.Tap("Market_HUD(Clone)/Storehouse");
        Assert.NotNull(SceneObject.FindFirst<StoreHousePanel>());
        game.Tap("StoreHousePanel(Clone)/Close");
        game.Run(2f);
    }

    /// <summary>The market begins at a shelf near the window's edge.</summary>
    [Theory]
    [InlineData(0.12f, 0.12f)]
    [InlineData(0.02f, 0.1f)]
    public void TheArrowToAShelfMovesTheViewOnlyUntilTheShelfIsInView(float before, float after)
    {
        // Takes the shelf with the greatest X, and keeps the ground's position so that the view
        // can be put back at the end.
        var shelf = SuperMarket.Instance!.shelfList.MaxBy(static one => one.Owner.Position.X)!;
        var ground = SuperMarket.Instance.Bg!;
        var home = ground.target.LocalPosition;
        // The distance to pan is a share of the window's width, turned into units. With the shelf
        // at 0.5 and a wanted place of 0.12, the ground pans by 0.38 of the width.
        ground.Pan(new Vector2((PlaceInWindow() - before) * Screen.UnitWidth, 0f));
        // Makes sure that the pan really brought the shelf to its starting place; otherwise the
        // result below would mean nothing.
        Assert.Equal(before, PlaceInWindow(), 0.01f);
        new MarketWay(null, () => shelf.Owner).Show();
        game.Run(1f);
        // At 0.12 the shelf counts as in view and must not move. At 0.02 it must come in just as
        // far as 0.1, not to the middle.
        Assert.Equal(after, PlaceInWindow(), 0.01f);
        // The view and the arrow would otherwise stay for the next test.
        ground.target.LocalPosition = home;
        BouncyArrow.RemoveArrow();

        // Projects the centre of the shelf's collider through the camera that shows its layer. It
        // is computed at each call, so it follows the moving ground.
        float PlaceInWindow() => Camera.Showing(shelf.Owner.Layer)!.WorldToViewport(shelf.Get<Collider>()!.WorldBounds.Center).X;
    }

    /// <summary>
    /// One case lies low on the praise scale and one very high, where the hint has to change from
    /// new goods to the ranking.
    /// </summary>
    [Theory]
    [InlineData(10, "Opens new goods and a bigger market.")]
    [InlineData(300_000, "Further praise counts in the ranking.")]
    public void TheHintForPraiseSaysWhatMoreOfItBrings(int praise, string use)
    {
        var before = SuperMarketMgr.Instance.mPrise;
        SuperMarketMgr.Instance.mPrise = praise;
        SceneObject.FindFirst<PraiseTooltip>()!.OnPress(pressed: true);
        game.Run(0.5f);
        // Praise is put back before the assertion, so that a failure doesn't leave 300,000 praise
        // in the shared game.
        SuperMarketMgr.Instance.mPrise = before;
        Assert.Contains(use, game.Text("ItemTooltip(Clone)/Text"));
        SceneObject.FindFirst<PraiseTooltip>()!.OnHover(inside: false);
        game.Run(1f);
    }

    [Fact]
    public void ClosingTheRestockPanelWithoutAChoiceLeavesTheShelfUnchanged()
    {
        var shelf = SuperMarket.Instance!.shelfList.Find(static one => one.shelfId == 1001)!;
        var milk = shelf.goods[0];
        StoreHouseManager.addToStorage(milk, 10);
        shelf.Lay(milk);
        game.Run(2f);
        // Counted only after the milk is laid on the shelf, so that whatever laying does to the
        // stock isn't taken for an effect of the panel.
        var stored = StoreHouseManager.HaveStorageCount(milk);
        game.Tap("Shelves/Shelf1001");
        game.Tap("goods-menu(Clone)/Buttons/Swap");
        game.Run(1f);
        // Closes the panel that Swap opened without choosing any goods. Afterwards both the
        // shelf's goods and the stored amount must be as before.
        MarketRestockPanel.Instance!.Close();
        game.Run(1f);
        Assert.True(shelf.Sells(milk));
        Assert.Equal(stored, StoreHouseManager.HaveStorageCount(milk));
    }

    [Fact]
    public void AFriendRequestCanBeSentWithTheGreetingThatItBeginsWith()
    {
        const int Neighbour = 2001;
        WQUIManager.Instance!.OpenCustomDialog<FriendQuestMessage>()!.Init(Neighbour, static () => { });
        game.Run(1f);
        // Nothing is typed before Send, so the text that the dialog starts with must be enough for
        // the request to go out.
        game.Tap("FriendRequest(Clone)/Send");
        Assert.False(FriendSystemServerManager.Instance!.IsStranger(Neighbour));
        game.Run(1f);
    }

    [Fact]
    public void NobodyIsAskedWhetherToTradeTicketsThatTheyLack()
    {
        WQUIManager.Instance!.OpenCustomDialog<MarketCarsPanel>();
        game.Run(1f);
        game.Tap("Cars(Clone)/Tabs/Store");
        game.Run(0.5f);
        // Calls the handler of the last car in the list directly, with no tickets added
        // beforehand.
        SceneObject.FindAll<MarketCarItem>()[^1].OnBuyCar();
        game.Run(1f);
        // The lack must be noticed before any question is asked: no dialog, only the short
        // message.
        Assert.Null(game.Find("GenericDialog(Clone)"));
        Assert.Equal(GameText.Of("LackofJYB"), game.Text("InfoToaster(Clone)"));
        MarketCarsPanel.Instance!.OnClose();
        game.Run(2f);
    }

    [Fact]
    public void UpgradingTheHallKeepsTheCustomerCountCorrect()
    {
        // Waits for at least two counted customers, because with none an incorrect count could
        // pass unnoticed.
        game.WaitFor(static () => MarketTools.NpcBuyerNumber_SelfMarket > 1, "Nobody comes", 60f);
        MarketHud.Instance!.UpgradeToNext();
        game.Run(10f);
        // The counter is kept apart from the hall, so it can drift when the hall changes. It is
        // compared with the counted buyers of the hall that is current now, read afresh after the
        // upgrade.
        Assert.Equal(SuperMarket.Instance!.Buyers.Count(static buyer => buyer.IsCountedIn), MarketTools.NpcBuyerNumber_SelfMarket);
    }

    /// <summary>
    /// Checks both sides of the moment: three seconds after the upgrade the buttons are still out,
    /// and at six seconds they are back.
    /// </summary>
    [Fact]
    public void NoButtonsCoverANewHallInItsFirstMoments()
    {
        MarketHud.Instance!.UpgradeToNext();
        game.Run(3f);
        Assert.True(MarketHUDTweenManager.Instance!.beenTweenOut);
        game.Run(3f);
        Assert.False(MarketHUDTweenManager.Instance.beenTweenOut);
    }

    [Fact]
    public void AMarketThatCannotBeReadIsNeitherEnteredNorPaid()
    {
        const int Riches = 1_000_000;
        var own = SuperMarket.Instance!;
        // Adds the whole amount that the next market level needs on top of the praise already
        // there, so the sum reaches it whatever the level is now.
        SuperMarketMgr.AddPrise(MarketConfManager.instance!.GetPriseByLevel((int)own.marketLevel + 1), excuteCallback: true);
        InventoryHelper.Currency!.Add("coin", Riches, "Test");
        game.Run(10f);
        JourneySteps.For(game)["close-dialogs"]("");
        game.Run(1f);
        // Drops errors collected so far, so that each Single below counts only what the damaged
        // markets cause.
        game.TakeErrors();
        var coins = InventoryHelper.CountOf("coin");
        var damaged = DamageMarkets();
        try
        {
            // Visit still returns true here, as the failure shows only while the market is being
            // loaded. It must then end with one error, without clouds on the screen and outside
            // visit mode.
            Assert.True(MarketVisitOthersManager.Visit((ulong)MarketConfManager.instance.lstPlayersConf[1].uid, VisitFocusArea.Market));
            game.Run(5f);
            Assert.False(CloudTransition.IsSeen || MarketHud.isVisitMode);
            Assert.Single(game.TakeErrors());

            MarketHud.Instance!.ShowUpgrade();
            game.Run(1f);
            // The second attempt goes through the upgrade window and must also log one error and
            // keep the same hall.
            game.Tap("UpgradeMarket(Clone)/Buy");
            game.Run(5f);
            Assert.Single(game.TakeErrors());
            Assert.Equal(own, SuperMarket.Instance);
            // Only a loss of coins counts as payment. The upper limit is open because customers
            // may have paid in the meantime.
            Assert.InRange(InventoryHelper.CountOf("coin"), coins, int.MaxValue);
        }
        finally
        {
            // Runs even if an assertion fails, since later tests need markets that can be read.
            damaged.Unload();
        }
        InventoryHelper.Currency.Remove("coin", Riches, "Test");
        JourneySteps.For(game)["close-dialogs"]("");
    }

    [Fact]
    public void ARushHourContinuesAfterUpgradingTheHall()
    {
        // Gives the energy that a rush hour needs, then lays goods and waits until they are on the
        // shelves before starting it.
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
        SuperMarket.Instance!.shelfList[0].Lay(SuperMarket.Instance.shelfList[0].goods[0]);
        game.WaitFor(static () => SuperMarket.Instance!.HasGoods, "Nothing lies on the shelves");
        MarketHud.Instance!.StartRushHour(SuperMarket.Instance);
        var end = SuperMarketMgr.Instance.mBurstEndTime;
        Assert.True(end > 0);
        MarketHud.Instance.UpgradeToNext();
        game.Run(6f);
        // Comparing the end time as well as the mode tells a continued rush hour from one that was
        // started anew by the upgrade.
        Assert.Equal((MarketMode.Burst, end), (SuperMarket.Mode(), SuperMarketMgr.Instance.mBurstEndTime));
    }

    [Fact]
    public void TheHudButtonsReturnAfterTwoOverlappingWindowsAreClosed()
    {
        JourneySteps.For(game)["book"]("Missions");
        game.Run(1f);
        var other = WQUIManager.Instance!.OpenDialogByName("MoneyTreeTips")!;
        // The window that was opened first is closed first, while the other still lies over it.
        // This order is the case under test.
        WQUIManager.CloseDialog(SceneObject.FindFirst<MarketMissionPanel>()!.Owner, immediately: true);
        game.Run(1f);
        WQUIManager.CloseDialog(other, immediately: true);
        game.Run(2f);
        // There is no assertion at the end: the proof is that Missions can be opened and closed
        // once more.
        JourneySteps.For(game)["book"]("Missions");
        game.Tap("MissionPanel(Clone)/Close");
        game.Run(2f);
    }

    [Fact]
    public void EscapeClosesAShelfMenuInsteadOfAskingToQuit()
    {
        var shelf = SuperMarket.Instance!.shelfList[0];
        game.Run(3f);
        // The shelf is emptied first, so that a click on it opens its menu.
        shelf.SoldOut();
        shelf.OnClick();
        game.Run(0.5f);
        Assert.NotNull(shelf.cur_ShanxinghuojiaUI);
        game.Strike(Key.Escape);
        game.Run(0.5f);
        // A question whether to quit would be an open dialog, so both conditions are needed: the
        // menu is gone and nothing has taken its place.
        Assert.True(shelf.cur_ShanxinghuojiaUI == null && !WQUIManager.Instance!.AnyOpenDialogs());
    }

    [Fact]
    public void TheGoalsTabShowsHowManyRewardsAreWaiting()
    {
        var mission = MarketMissionManager.Instance!.marketMisssionList[0];
        game.Run(2f);
        JourneySteps.For(game)["book"]("Missions");
        game.Run(1f);
        game.Tap("MissionPanel(Clone)/Tabs/Goals");
        Assert.Null(game.Find("Tabs/GoalsReady"));
        // Raises the progress to exactly the first target, which makes one reward ready. Init then
        // builds the open panel again so that it can show this.
        mission.missonCompleteNum = mission.misstionNum[0];
        SceneObject.FindFirst<MarketMissionPanel>()!.Init();
        game.Run(1f);
        Assert.Equal("1", game.Text("Tabs/GoalsReady/Text"));
        game.Tap("MissionPanel(Clone)/Missions/Collect");
        game.Run(1f);
        // Collecting the only waiting reward must remove the badge altogether rather than show a
        // zero.
        Assert.Null(game.Find("Tabs/GoalsReady"));
        game.Tap("MissionPanel(Clone)/Close");
        game.Run(2f);
    }

    [Fact]
    public void OffersTakeTurnsWithAPauseBetweenThem()
    {
        // At the constructor's praise of 10, no offer may open yet; with 5000 the first one does.
        Assert.False(MarketHud.canOpen());
        SuperMarketMgr.Instance.mPrise = 5000;
        game.Run(0.1f);
        Assert.True(MarketHud.canOpen());
        var type = GameCenter.CurLimit;
        // Ends the running offer now. The turn passes to the next type at once, but that offer
        // stays shut until its start time.
        SuperMarketMgr.Instance.LimitEndTime = WQTime.CurrentUnix();
        game.Run(0.5f);
        Assert.Equal((false, type + 1), (MarketHud.canOpen(), GameCenter.CurLimit));
        // Moves the start to now, which ends the pause. The type must be the same as during the
        // pause, so the turn advances once and not twice.
        SuperMarketMgr.Instance.LimitStartTime = WQTime.CurrentUnix();
        game.Run(0.5f);
        Assert.Equal((true, type + 1), (MarketHud.canOpen(), GameCenter.CurLimit));
        // Takes back the progress of this mission, because 5000 praise would otherwise keep
        // counting in later tests.
        MarketMissionManager.Instance!.GetMissionById((int)MarketMissionId.PraiseLevel)!.missonCompleteNum = 0;
        game.Run(3f);
    }

    [Fact]
    public void TheGemsPlusButtonOpensTheShopWhereWatchingAFilmPaysGems()
    {
        const int FilmCard = 13;
        game.Run(2f);
        var gems = Gems;
        game.Tap("Gems/More");
        game.WaitFor("Stores(Clone)");
        game.Run(2f);
        // First the shop is left without buying: the HUD must come back and the gems stay the
        // same.
        game.Strike(Key.Escape);
        game.Run(2f);
        Assert.False(MarketHUDTweenManager.Instance!.beenTweenOut);
        Assert.Equal(gems, Gems);

        game.Tap("Gems/More");
        game.Run(3f);
        StorePanel.Instance!.FindCell(FilmCard)!.Get<shopItemGrid>()!.OnClickBuy();
        // Waits for the whole length of the film and four seconds more for the reward to arrive.
        game.Run(VideoScreen.Seconds + 4f);
        Assert.Equal(gems + GameCenter.Instance!.video_reward_key, Gems);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void SpendingMostOfALargePurseNeedsConfirmation()
    {
        var paid = 0;
        // With 1000 coins, 400 is 40% and passes without a question, while 600 is 60% and is
        // asked. 140 of 150 is a larger share, but the purse is small. 600 with only 100 coins
        // isn't asked either; the callback runs at once.
        foreach (var (coins, price, isAsked) in new[] { (1000, 400, false), (1000, 600, true), (150, 140, false), (100, 600, false) })
        {
            HUD.SetCurrency("coin", coins);
            paid = 0;
            LargeSum.Ask("coin", price, () => paid = price);
            game.Run(0.5f);
            // While the question is open the callback must not have run, so paid is still 0.
            // Without a question it already equals the price.
            Assert.Equal((isAsked ? 0 : price, isAsked), (paid, game.Find("GenericDialog(Clone)/First") != null));
            if (isAsked)
                game.Tap("GenericDialog(Clone)/First");
            game.Run(1f);
            Assert.Equal(price, paid);
        }
    }

    [Fact]
    public void LearningASkillCostsItsPriceAndStopsAtTheHighestLevel()
    {
        var (model, purse) = (SuperMarketMgr.Instance, InventoryHelper.Currency!);
        purse.Remove("coin", purse.GetCount("coin"), "");
        var panel = WQUIManager.Instance!.OpenCustomDialog<MarketSkillPanel>()!;
        // The row is recognised by its button's name. Single throws unless exactly one row fits.
        var orders = panel.Owner.GetAllInChildren<MarketSkillItem>().Single(static row => row.BtnLevelUp.Name == "Btn_Levelup_3");
        orders.OnLevelUp();
        Assert.Equal(0, model.SkillAddStockCount);
        // The game offers a film instead, which pays coins.
        game.Run(1f);
        game.Strike(Key.Escape);

        // Brings the purse to exactly 2050 whatever it holds by now, so that the remainder below
        // is exact.
        purse.Add("coin", 2050 - purse.GetCount("coin"), "");
        var ordered = GlobalConfigSingleton.StockItemAmount;
        orders.OnLevelUp();
        // 2050 - 1050 shows a price of 1000 for the first level, which raises the amount of an
        // order by 2.
        Assert.Equal((1050, ordered + 2, GameText.Of("VLevel", 1)), (purse.GetCount("coin"), GlobalConfigSingleton.StockItemAmount, orders.levelLabel.Text));

        var skill = MarketSkillManager.Instance!.GetMarketSkill((int)SkillEffectType.JinhuoShuliang)!;
        // Sets the highest level directly. Another press must then change neither the level nor
        // the 1050 coins left.
        skill.level = skill.maxLevel;
        orders.OnLevelUp();
        Assert.Equal((skill.maxLevel, 1050), (skill.level, purse.GetCount("coin")));
        // The bonus is stored apart from the skill's level, so both have to be reset.
        skill.level = model.SkillAddStockCount = 0;
        panel.OnClose();
        game.Run(2f);
        Assert.False(WQUIManager.Instance!.AnyOpenDialogs());
    }

    [Fact]
    public void GoodsFinishUpgradingEvenIfTheFactoryWindowIsClosed()
    {
        var goods = MarketConfManager.instance!.markeGoods[^1];
        // Makes an upgrade that is already running and ends in two seconds, without opening any
        // window. Four seconds later, the level must have risen by one and the upgrade must have
        // stopped.
        var (level, upgrade) = (goods.level, SuperMarketMgr.AddGoodsUpGradeData(goods.id));
        (upgrade.upGradeState, upgrade.upGradeEndTime) = (1, WQTime.CurrentUnix() + 2);
        game.Run(4f);
        Assert.Equal((level + 1, false), (goods.level, upgrade.IsRunning));
    }

    [Fact]
    public void TheFactoryUpgradesLicensedGoodsAndGemsSpeedItUp()
    {
        var purse = InventoryHelper.Currency!;
        var milk = MarketConfManager.instance!.GetGoodDataById(1000)!;
        var panel = WQUIManager.Instance!.OpenCustomDialog<MarketGoodsUpGradePanel>()!;
        game.Run(1f);
        Assert.Equal(GameText.Of("VGoodsKind_1"), game.Text("GoodsFactory(Clone)/Kind1"));
        Assert.Null(game.Find("GoodsFactory(Clone)/BtnUpGrade_1000"));

        // Brings praise from 10 to 735. The panel is already open, so it is told to show the first
        // kind again.
        SuperMarketMgr.AddPrise(725, excuteCallback: true);
        panel.updateMsg(1);
        // Bubble tea has enough praise too, but no licence yet.
        Assert.Null(game.Find("GoodsFactory(Clone)/BtnUpGrade_1004"));
        purse.Add("YJ_A", 3, "");
        game.Tap("GoodsFactory(Clone)/BtnUpGrade_1000");
        game.Tap("GoodsUpgrade(Clone)/Buy");
        game.Run(1f);
        // The three licences are spent at once, but the level stays at 1 while the upgrade runs.
        Assert.Equal((0, 1), (purse.GetCount("YJ_A"), milk.level));

        // Read only now, so that the difference below is the price of speeding up alone.
        var gems = Gems;
        game.Tap("GoodsFactory(Clone)/Now");
        game.Run(1f);
        Assert.Equal((gems - 2, 2, 36), (Gems, milk.level, milk.sellPrice));
        game.Tap("GoodsFactory(Clone)/Close");
        game.Run(2f);
        milk.level = 1;
    }

    /// <summary>
    /// Even 5 seconds cost a gem, the same as 120. Longer waits cost more but not in proportion:
    /// 3300 seconds are over nine times 360, yet cost 5 gems instead of 2.
    /// </summary>
    [Theory]
    [InlineData(5, 1)]
    [InlineData(120, 1)]
    [InlineData(360, 2)]
    [InlineData(3300, 5)]
    public void LongerWaitsCostMoreGemsToSkip(long seconds, int gems) => Assert.Equal(gems, WQFastFinish.GetFastFinishCost(seconds));

    /// <summary>
    /// The days lie mostly at the borders: 19 January is still Capricorn and 20 January is
    /// Aquarius. Capricorn appears twice because it spans the turn of the year, from 22 December
    /// on.
    /// </summary>
    [Theory]
    [InlineData(1, 19, "Capricorn")]
    [InlineData(1, 20, "Aquarius")]
    [InlineData(3, 5, "Pisces")]
    [InlineData(3, 21, "Aries")]
    [InlineData(12, 22, "Capricorn")]
    public void EachBirthdayHasTheRightZodiacSign(int month, int day, string sign) =>
        Assert.Equal(GameText.Of(sign), MarketSkillPanel.GetConstellByBirthday(month, day));

    [Fact]
    public void TheMarketHudIsNotReplacedDuringATutorial()
    {
        var (ui, states) = (WQUIManager.Instance!, WQGameStateManager.Instance!);
        var market = ui.CurrentHud;
        var tutorial = states.PushGameState<ForcedQuestFlowState>()!;
        ui.SwitchHUD(PlayState.Instance!.HudPrefab);
        // The request for another HUD must be ignored while the tutorial state is on the stack.
        Assert.Same(market, ui.CurrentHud);
        states.PopGameState(tutorial);
        // Nor may the ignored request be carried out late, once the tutorial has ended.
        Assert.Same(market, ui.CurrentHud);
    }

    [Fact]
    public void ALessonAboutTheStorehouseTakesItsDoorAsWellAsItsButton()
    {
        var step = new LimitInteractionAction(new WQProtoAction { param1 = "Storehouse", param2 = "tap" });
        step.Start();
        game.Run(1f);
        // Taps the door in the hall rather than the button in the HUD. Both the panel and the
        // lesson's step must accept it.
        game.Tap("Hall/Storehouse");
        game.WaitFor("StoreHousePanel(Clone)");
        Assert.True(step.IsComplete());
        // Leaves the lesson's state, which would otherwise limit what later tests can tap.
        ForcedQuestFlowState.Leave();
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void AMessageCanBeAnsweredDuringALessonWhichThenContinues()
    {
        var step = new LimitInteractionAction(new WQProtoAction { param1 = "Storehouse", param2 = "tap" });
        step.Start();
        game.Run(1f);
        Assert.Equal(TargetElementType.HUDElem, ForcedQuestFlowState.elemType);

        var isAnswered = false;
        WQGenericDialog.Open("Oops!", "The disk is full.", "OK", () => isAnswered = true, null);
        game.Run(1f);
        // While the message is open, the light of the lesson is off and the message's button can
        // be tapped. Once answered, the light must return.
        Assert.False(Spotlight.Instance!.Owner.Find("Light")!.Active, "The message lies in the dark");
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.True(isAnswered);
        Assert.True(Spotlight.Instance.Owner.Find("Light")!.Active, "The lesson is forgotten");

        // A second kind of window, opened by its path, must be answerable during the same lesson
        // too.
        WQUIManager.Instance!.OpenDialogByName("ui/dialogs/About");
        game.Run(1f);
        game.Tap("About(Clone)/OK");
        game.Run(1f);
        // The Storehouse button is never tapped here, so the step has to be ended by force.
        step.ForceComplete();
        game.Run(1f);
    }

    [Fact]
    public void AFilmPaysGemsUnlessItIsClosedEarly()
    {
        JourneySteps.For(game)["praise"]("120");
        game.Run(6f);
        JourneySteps.For(game)["close-dialogs"]("");
        var gems = Gems;
        game.Run(2f);
        JourneySteps.For(game)["book"]("Work");
        game.Tap("Once/Film");
        game.Tap("VideoScreen(Clone)/Close");
        // Waits as long as a whole film would take, so that a reward paid late would be noticed as
        // well.
        game.Run(VideoScreen.Seconds + 4f);
        Assert.Equal(gems, Gems);

        game.Tap("Once/Film");
        game.Run(VideoScreen.Seconds + 4f);
        // After a complete film the player picks a card, and this one pays 5 gems.
        game.Tap("FreeVideo(Clone)/Cards/Two");
        game.Run(1f);
        Assert.Equal(gems + 5, Gems);
    }

    [Fact]
    public void VisitingAFriendsMarketLeavesThePlayersOwnUnchanged()
    {
        // Other tests have taken praise away, which never happens in play. A restart makes sure that no old level is still to be celebrated.
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.Run(3f);
        JourneySteps.For(game)["close-dialogs"]("");
        var own = SuperMarket.Instance!;
        var place = own.Owner.Position;
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        var saved = new WQBlobIO();
        // Keeps the save compressed, as it is handed on as the friend's data below. A decompressed
        // copy is made only for the version check.
        saved.ReadContentsFromLocalStorageImmediate(decompress: false);
        saved.Contents = WQBlobIO.Decompress(saved.CompressedContents!);
        Assert.True(WQGameManager.CheckFriendBlobVersion(saved.Contents));
        // The same save with only the required version raised from 7 to 8 must be refused, which
        // shows that this number decides.
        Assert.False(WQGameManager.CheckFriendBlobVersion(saved.Contents.Replace("\"RequiredAppVersion\":7", "\"RequiredAppVersion\":8")));
        // The player's own save plays the friend's. It was written before the house is added, so
        // the two markets differ in exactly that.
        FriendSystemManager.visitHomeBytes = saved.CompressedContents;
        // The friend's save has no house; the player's own market gets one.
        SuperMarketMgr.AddHouseData(1).level = 3;
        Assert.True(MarketDataManager.Instance!.ReceiveFriendBlob());
        SuperMarketMgr.Instance.someoneHouseDatas.Clear();
        game.Run(15f);

        var friend = MarketHud.Instance!.friend_Market;
        // A level of 3 here would mean that the friend's houses read the player's data.
        Assert.All(friend!.Owner.GetAllInChildren<MarketHouseControl>(), static house => Assert.Equal(0, house.HouseData!.level));
        // Both markets exist side by side during a visit: SuperMarket.Instance is still the
        // player's own, and the friend's is reached through the HUD.
        Assert.True(MarketHud.isVisitMode && friend != null && own == SuperMarket.Instance);
        Assert.Contains(friend!.Buyers, b => b.Owner.Active);
        Assert.Null(game.Find("Market_HUD(Clone)/Storehouse"));
        Assert.DoesNotContain(friend.Owner.GetAllInChildren<AnswersTap>(), static spot => spot.isOwn);
        var view = friend.Bg!.target.LocalPosition;
        // Both markets have the same object names.
        friend.Owner.Name = "Friend";
        // Litter could lie where the drag begins.
        friend.marketRubbishPool.ForEach(static litter => litter.Owner.Active = false);
        game.Drag("Friend/Background", new System.Numerics.Vector2(100f, 0f));
        Assert.NotEqual(view, friend.Bg.target.LocalPosition);

        // In the player's own market, work goes on.
        var shelf = own.shelfList[0];
        // Finishes a shelf upgrade at home during the visit. The goods of the player's shelf must
        // then be filled up to its restock number.
        shelf.shelfOffer!.state = MarketShelfState.Upgrade;
        shelf.Upgrade();
        Assert.All(SuperMarketMgr.Instance.GetShelfGoodDataById(shelf.shelfId), goods => Assert.Equal(shelf.shelfConf!.restockNum, goods.totalNum));

        game.Tap("Market_HUD(Clone)/Home");
        game.Run(3f);
        Assert.False(MarketHud.isVisitMode);
        // The variable still holds the friend's market, so being equal to null means that the
        // market was destroyed on leaving.
        Assert.Equal((place, true), (own.Owner.Position, friend == null));
        // AddHouseData returns the existing house if there is one, so the level set before the
        // visit can be read through it.
        Assert.Equal(3, SuperMarketMgr.AddHouseData(1).level);
        Assert.Equal(0, MarketTools.NpcBuyerNumber_OthersMarket);
        Assert.NotNull(game.Find("Market_HUD(Clone)/Storehouse"));
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void TheHallUpgradeWindowDoesNotOpenOnTheFarm()
    {
        // Leaving begins first and the upgrade is asked for straight after, while the market is
        // still there. The window must not turn up once the farm is shown.
        MarketHud.Instance!.OnBack();
        MarketHud.Instance.ShowUpgrade();
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(3f);
        Assert.Null(game.Find("UpgradeMarket(Clone)"));
        // Goes back, because later tests start in the market.
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
    }

    [Fact]
    public void ANewPraiseLevelThatAWindowHidesIsToldAgain()
    {
        new Shopkeeper(game).CloseDialogs();
        // Setting the last seen level one below the current one makes the current level count as
        // news again.
        InventoryHelper.SetFlag("praiseLevelSeen", SuperMarketMgr.Instance.curPriseLevel - 1);
        game.WaitFor(IsTold, "The new praise level is not told");
        // Covers the news before it has been visible for long, so it must not count as read.
        WQUIManager.Instance!.OpenCustomDialog<UpgradeMarket>();
        game.Run(6f);
        Assert.False(IsTold());
        new Shopkeeper(game).CloseDialogs();
        game.WaitFor(IsTold, "Nobody has read it", 5f);
        // This time the news stays in view for three seconds before a window covers it. That
        // counts as read, and it must not come back.
        game.Run(3f);
        WQUIManager.Instance.OpenCustomDialog<UpgradeMarket>();
        game.Run(1f);
        new Shopkeeper(game).CloseDialogs();
        game.Run(1f);
        Assert.False(IsTold());

        static bool IsTold() => MarketHud.Instance!.LevelUpShow!.Owner.ActiveInHierarchy;
    }

    [Fact]
    public void EarningsAndANewPraiseLevelWaitUntilThePlayerReturnsFromAVisit()
    {
        game.GoToTheFarm();
        // A sale whose customer has already reached the till, so that it would be collected if the
        // player were at home.
        var earned = new MarketSoldUnit(5, 3001, 3000, 40, -1) { isAtTill = true };
        SuperMarketMgr.PushSoldQueue(earned);
        InventoryHelper.SetFlag("praiseLevelSeen", SuperMarketMgr.Instance.curPriseLevel - 1);
        Assert.True(MarketVisitOthersManager.Visit((ulong)MarketConfManager.instance!.lstPlayersConf[0].uid, VisitFocusArea.Market));
        game.WaitFor("Market_HUD(Clone)/Home");
        game.Run(3f);
        // During a visit, the player's own till is not emptied.
        Assert.Contains(earned, SuperMarketMgr.Instance.soldUnitDatas);
        // The player's new praise level isn't celebrated there either.
        Assert.False(MarketHud.Instance!.LevelUpShow!.Owner.ActiveInHierarchy);
        game.Tap("Market_HUD(Clone)/Home");
        game.WaitFor(static () => MarketHud.Instance.LevelUpShow!.Owner.ActiveInHierarchy, "The new praise level is not told at home", 5f);
        game.Run(4f);
        // At home the sale has left the queue, so the earnings waited and were not lost.
        Assert.DoesNotContain(earned, SuperMarketMgr.Instance.soldUnitDatas);
        game.GoToTheFarm();
        // A player who is kept from leaving for the farm must not be led there later.
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        // Decorating keeps the player from leaving, so the call to Go can't lead to the farm.
        MarketNotifications.RaiseDecorateEditorMode(true);
        var isLed = false;
        OnTheFarm.Go(() => isLed = true);
        game.Run(1f);
        MarketNotifications.RaiseDecorateEditorMode(false);
        game.GoToTheFarm();
        // The player has reached the farm in another way by now. The action passed to Go must have
        // been dropped, not kept for this arrival.
        Assert.False(isLed);
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
    }

    [Fact]
    public void ALearnedSkillShowsItsBonusWhereItApplies()
    {
        var place = new SceneObject("Place", MarketHud.Instance!.Owner);
        // The skill is still at level 0 here, so there is no bonus to show.
        MarketHud.ShowSkillInfoTips(place, SkillEffectType.JiezhangShijian, default);
        Assert.Null(place.GetInChildren<UIShowSkillInfo>());

        var skill = MarketSkillManager.Instance!.GetMarketSkill((int)SkillEffectType.JiezhangShijian)!;
        skill.level = 4;
        MarketHud.ShowSkillInfoTips(place, SkillEffectType.JiezhangShijian, default);
        // The text starts with the time saved, the base cashier time minus the present one, with
        // one decimal and a minus sign.
        Assert.StartsWith($"-{MarketConst.m_CashierTime - MarketConst.CashierTime:F1}", place.GetInChildren<UIShowSkillInfo>()!.SkillInfo.Text);
        game.Run(3f);
        Assert.Null(place.GetInChildren<UIShowSkillInfo>());
        skill.level = 0;

        // The bonus of this skill is shown when the order arrives.
        var more = MarketSkillManager.Instance.GetMarketSkill((int)SkillEffectType.JinhuoShuliang)!;
        more.level = 1;
        var storehouse = WQUIManager.Instance!.OpenCustomDialog<StoreHousePanel>()!;
        game.Run(1f);
        var milk = MarketConfManager.instance!.GetGoodDataById(1000)!;
        StoreHouseManager.RaiseStockGoods(milk);
        game.Run(1f);
        // Placing the order must not show the bonus yet; it appears only after the goods' delivery
        // time has been skipped.
        Assert.Null(storehouse.Owner.GetInChildren<UIShowSkillInfo>());
        game.Skip(milk.timeConsuming);
        game.Run(1f);
        Assert.Equal($"+{MarketSkillManager.RateOf(SkillEffectType.JinhuoShuliang)}", storehouse.Owner.GetInChildren<UIShowSkillInfo>()!.SkillInfo.Text);
        more.level = 0;
        JourneySteps.For(game)["close-dialogs"]("");
    }

    [Fact]
    public void PricesInTheStorehouseTurnRedWithoutTheCoinsForThem()
    {
        StoreHouseManager.ShowStoreHousePanel(MarketConfManager.instance!.GetGoodDataById(1000)!);
        game.Run(1f);
        foreach (var price in (string[])["StoreHousePanel(Clone)/Card(Clone)1f95b/Priced/Price", "StoreHousePanel(Clone)/More/Cost/Text"])
        {
            HUD.SetCurrency("coin", 10000);
            // Keeps the outline with plenty of coins as the standard. No time runs between the
            // change of coins and the comparison, so the label must follow at once.
            var usual = game.Find(price)!.Get<Label>()!.outline;
            HUD.SetCurrency("coin", 0);
            Assert.NotEqual(usual, game.Find(price)!.Get<Label>()!.outline);
        }
        JourneySteps.For(game)["close-dialogs"]("");
    }

    [Fact]
    public void ACardTellsHowLongAnOrderTakesWithThePlayersSkill()
    {
        var quick = MarketSkillManager.Instance!.GetMarketSkill((int)SkillEffectType.JinhuoShijian)!;
        quick.level = 10;
        var milk = MarketConfManager.instance!.GetGoodDataById(1000)!;
        StoreHouseManager.ShowStoreHousePanel(milk);
        game.Run(1f);
        // Makes sure that the skill really shortens the order, as the text could otherwise match
        // without it.
        Assert.True(MarketSkillManager.StockSeconds(milk) < milk.timeConsuming);
        Assert.Equal(MarketTools.ShortTime(MarketSkillManager.StockSeconds(milk)), game.Text("StoreHousePanel(Clone)/Card(Clone)1f95b/Priced/Time"));
        quick.level = 0;
        JourneySteps.For(game)["close-dialogs"]("");
    }

    [Fact]
    public void ATapOnThePictureOfGoodsDoesNotOrderThem()
    {
        // Clears orders left by earlier tests, and the coins set next make sure that an order
        // wouldn't fail for lack of money.
        StoreHouseManager.StoreHouseStockList.Clear();
        HUD.SetCurrency("coin", 10_000);
        StoreHouseManager.ShowStoreHousePanel(MarketConfManager.instance!.GetGoodDataById(1000)!);
        game.Run(1f);
        // Converts the picture's position to the units that TapAt takes. Tapping a place instead
        // of a named object lets whatever lies there receive the tap.
        var picture = game.Find("StoreHousePanel(Clone)/Card(Clone)1f95b/Goods")!.Position / UIRoot.Unit;
        game.TapAt(picture.X, picture.Y);
        game.Run(0.5f);
        Assert.Empty(StoreHouseManager.StoreHouseStockList);
        JourneySteps.For(game)["close-dialogs"]("");
    }

    [Fact]
    public void GoodsCanBeDiscardedInTheStorehouse()
    {
        var milk = MarketConfManager.instance!.GetGoodDataById(1000)!;
        StoreHouseManager.addToStorage(milk, 3);
        StoreHouseManager.ShowStoreHousePanel(milk);
        game.Run(1f);
        game.Tap("StoreHousePanel(Clone)/Card(Clone)1f95b/Discard");
        game.Run(0.5f);
        // The question starts with the full amount. With 3 in store, one tap on Less gives 2, and
        // 3 - 2 leaves 1. This needs a storehouse without milk at the start.
        game.Tap("StoreHousePanel(Clone)/Selector/Less");
        game.Tap("StoreHousePanel(Clone)/Selector/Ok");
        Assert.Equal(1, StoreHouseManager.HaveStorageCount(milk));
        game.Run(0.5f);
        JourneySteps.For(game)["close-dialogs"]("");
    }

    /// <summary>By the time the player answers, the same card can show other goods.</summary>
    [Fact]
    public void AnotherTabDoesNotChangeWhatIsDiscarded()
    {
        var (milk, ice) = (MarketConfManager.instance!.GetGoodDataById(1000)!, MarketConfManager.instance.GetGoodsDatasByKind(2)[0]);
        StoreHouseManager.addToStorage(milk, 3);
        StoreHouseManager.addToStorage(ice, 3);
        var ices = StoreHouseManager.HaveStorageCount(ice);
        StoreHouseManager.ShowStoreHousePanel(milk);
        game.Run(1f);
        game.Tap("StoreHousePanel(Clone)/Card(Clone)1f95b/Discard");
        // Changes the tab while the question about the milk is open. The answer must still go to
        // the milk: all 3 are discarded and the ice stays.
        game.Tap("StoreHousePanel(Clone)/Tabs/Kind2");
        game.Tap("StoreHousePanel(Clone)/Selector/Ok");
        Assert.Equal((0, ices), (StoreHouseManager.HaveStorageCount(milk), StoreHouseManager.HaveStorageCount(ice)));
        JourneySteps.For(game)["close-dialogs"]("");

        // Repeats this in the other storehouse window, where milk has to be chosen by its tab
        // first.
        StoreHouseManager.addToStorage(milk, 3);
        StoreHouseManager.ShowStoreHouseStockPanel();
        game.Run(1f);
        game.Tap("StoreHouseStockPanel(Clone)/Tabs/Kind1");
        game.Tap("StoreHouseStockPanel(Clone)/Cards/Card(Clone)");
        game.Tap("StoreHouseStockPanel(Clone)/Tabs/Kind2");
        game.Tap("StoreHouseStockPanel(Clone)/Selector/Ok");
        Assert.Equal((0, ices), (StoreHouseManager.HaveStorageCount(milk), StoreHouseManager.HaveStorageCount(ice)));
        JourneySteps.For(game)["close-dialogs"]("");
    }

    /// <summary>
    /// The window's name also decides the setup: only the one with "Stock" in it is opened on top
    /// of the storehouse.
    /// </summary>
    [Theory]
    [InlineData("StoreHousePanel(Clone)", "Card(Clone)1f95b/Discard")]
    [InlineData("StoreHouseStockPanel(Clone)", "Cards/Card(Clone)")]
    public void EscapeAnswersTheQuestionBeforeItClosesTheStorehouse(string window, string discard)
    {
        var milk = MarketConfManager.instance!.GetGoodDataById(1000)!;
        StoreHouseManager.addToStorage(milk, 3);
        StoreHouseManager.ShowStoreHousePanel(milk);
        if (window.Contains("Stock"))
            StoreHouseManager.ShowStoreHouseStockPanel();
        game.Run(1f);
        game.Tap($"{window}/{discard}");
        // The first Escape may remove only the question, and the second one the window.
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.Null(game.Find($"{window}/Selector"));
        Assert.NotNull(game.Find(window));
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.Null(game.Find(window));
        JourneySteps.For(game)["close-dialogs"]("");
    }

    [Fact]
    public void ATutorialCannotRaiseASkillAboveItsHighestLevel()
    {
        var panel = WQUIManager.Instance!.OpenCustomDialog<MarketSkillPanel>()!;
        game.Run(1f);
        var skill = MarketSkillManager.Instance!.marketSkills[0];
        skill.level = skill.maxLevel;
        // Puts the game in tutorial mode just for this one call. The limit must hold there as
        // well.
        FTUEManager.SetOnRails(true);
        panel.Owner.GetAllInChildren<MarketSkillItem>().Find(item => item.BtnLevelUp.Name == "Btn_Levelup_" + skill.id)!.OnLevelUp();
        FTUEManager.SetOnRails(false);
        Assert.Equal(skill.maxLevel, skill.level);
        skill.level = 0;
        WQUIManager.CloseDialog(panel.Owner);
        game.Run(1f);
    }

    [Fact]
    public void EachSkillsLevelCountsTowardsItsOwnGoal()
    {
        var skills = MarketSkillManager.Instance!.marketSkills;
        // This query is lazy: each assertion runs it again and reads the progress of missions 14
        // to 17 at that moment.
        var goals = Enumerable.Range(14, 4).Select(static id => MarketMissionManager.Instance!.GetMissionById(id)!.missonCompleteNum);
        // Skills 0 to 3 get the levels 1 to 4. As the levels differ, two skills counted towards
        // each other's goals would be noticed.
        skills.ForEach(static s => s.level = s.id + 1);
        Assert.Equal([1, 2, 3, 4], goals);
        skills.ForEach(static s => s.level = 0);
        Assert.Equal([0, 0, 0, 0], goals);
    }

    [Fact]
    public void PraiseAndGemsFromTheFirstVersionAreImportedOnce()
    {
        var gems = Gems;
        Prefs.SetInt("oldprise", 12);
        Prefs.SetInt("oldmarketkey", 70);
        // The second restart must give the same numbers. Importing again would show as gems + 140.
        // Praise must be 12, not the sum of 10 and 12.
        for (var start = 0; start < 2; start++)
        {
            game.SaveAndRestart();
            game.WaitFor(() => MarketHud.Instance != null, "The market does not open again", 60f);
            Assert.Equal((12, gems + 70), (SuperMarketMgr.Instance.mPrise, Gems));
        }
    }

    [Fact]
    public void EscapeInAnotherMarketOffersTheWayHome()
    {
        game.Run(3f);
        Assert.True(MarketVisitOthersManager.Visit((ulong)MarketConfManager.instance!.lstPlayersConf[0].uid, VisitFocusArea.Market));
        game.WaitFor("Market_HUD(Clone)/Home");
        game.Run(3f);
        game.Strike(Key.Escape);
        // The first button accepts the way home. The Farm button then proves the arrival, as a
        // visited market has Home instead.
        game.Tap("GenericDialog(Clone)/First");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        Assert.False(MarketHud.isVisitMode || WQUIManager.Instance!.AnyOpenDialogs());
    }

    /// <summary>Sweeping in another market can earn praise.</summary>
    [Fact]
    public void APraiseLevelReachedDuringAVisitTakesEffectAtHome()
    {
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.Run(3f);
        Assert.True(MarketVisitOthersManager.Visit((ulong)MarketConfManager.instance!.lstPlayersConf[0].uid, VisitFocusArea.Market));
        game.WaitFor("Market_HUD(Clone)/Home");
        game.Run(3f);
        List<int> levels = [];
        // Listens only after the visit has begun, so that levels announced earlier don't count.
        MarketNotifications.MarketPriseLevel += levels.Add;
        var next = SuperMarketMgr.Instance.curPriseLevel + 1;
        // Adds praise in small steps until the next level is reached, whatever amount that takes,
        // while the player is still away.
        while (SuperMarketMgr.Instance.curPriseLevel < next)
            SuperMarketMgr.AddPrise(5, excuteCallback: true);
        game.Tap("Market_HUD(Clone)/Home");
        game.WaitFor(() => levels.Contains(next), "The new level opens nothing");
        game.Run(3f);
    }

    /// <summary>Makes all markets unreadable, as when the game was moved while it runs, until the bundle is unloaded.</summary>
    private static AssetBundle DamageMarkets()
    {
        var file = Path.Combine(Paths.Data, "markets");
        // The entries are created without any content, so the templates for levels 1 to 10 exist
        // but are empty. Create mode throws if the file is already there. The block closes the
        // archive before its bytes are read, since the zip's directory is written only then.
        using (var zip = ZipFile.Open(file, ZipArchiveMode.Create))
            for (var level = 1; level <= 10; level++)
                zip.CreateEntry($"templates/{MarketConfManager.instance!.GetMarketPrebpath(level)}.xml");
        var bytes = File.ReadAllBytes(file);
        // Sets the first byte of each signature found to 0. IndexOf counts from the start of the
        // slice, so place + next is the position in the file. With place 0 and next 4, byte 4 is
        // cleared and the search goes on at 5, until IndexOf returns -1.
        for (var place = 0; bytes.AsSpan(place).IndexOf(AssetBundle.Signature) is >= 0 and var next; place += next + 1)
            bytes[place + next] = 0;
        File.WriteAllBytes(file, bytes);
        var bundle = AssetBundle.Load(file, isForScenes: false)!;
        // Goes in front of the loaded bundles, so that its empty templates come before the real
        // ones. The caller has to unload it.
        Assets.Bundles.Insert(0, bundle);
        return bundle;
    }
}
