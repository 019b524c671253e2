/*
 * Drives the little farm in a running game and checks what the player sees, earns and pays. xUnit
 * builds the class anew for each test but hands in the same started game, so the constructor first
 * closes dialogs and leaves the market. A test usually calls Open next, which empties the saved
 * animals and opens the window, then moves time on with Clock or Run, acts through taps or direct
 * calls, and compares Model with the views. Preferences, lessons, helper levels and screen size
 * outlive a test, which is why several tests end by putting them back.
 */
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>The little farm: small animals are fed, stroked, paired, bought and sold, and are still there the next day.</summary>
[Trait("Process", "Farms")]
public sealed class LittleFarmTests : IClassFixture<StartedGame>
{
    private const int Starter = ZaziZazuAnimalsCategory.Starter;

    private readonly GameDriver game;

    public LittleFarmTests(StartedGame started)
    {
        game = started.Play;
        JourneySteps.For(game)["close-dialogs"]("");
        // In the market, customers would go on paying.
        if (game.Find("Market_HUD(Clone)/Farm") != null)
            game.GoToTheFarm();
    }

    /// <summary>
    /// Read from Instance at each use, so the tests do not hold on to a manager across a restart.
    /// </summary>
    private static ZaziZazuManager Model => ZaziZazuManager.Instance!;

    private static int Coins => InventoryHelper.CountOf("coin");

    /// <summary>
    /// Gems lie in the inventory under "key", so the step "key 50" gives the player 50 gems.
    /// </summary>
    private static int Gems => InventoryHelper.CountOf("key");

    [Fact]
    public void FeedingAnAnimalPaysOnceEvenIfThePlayerLeavesMeanwhile()
    {
        Open();
        var animal = Animal(1);
        // One second more than the wait makes the animal hungry; the short run after it lets the
        // view notice.
        Clock.Source.Advance(animal.zaziZazuAnimalObject.GetWaitTime() + 1);
        game.Run(1f);
        Assert.Equal(ZaziZazuAnimalsState.hunger, animal.state);
        // Counts only the coins for the meal, as the market's customers go on paying.
        var (paid, record) = (0, animal.zaziZazuAnimalObject);
        WQEngineNotifications.InventoryCurrencyChangedEvent += (reason, currency, amount) => paid += (reason, currency) == ("FeedAnimals", "coin") ? amount : 0;
        // Both clicks come before the game runs again, so the second must be refused by state set
        // at once in the first.
        animal.OnHungerGroupClick();
        animal.OnHungerGroupClick();
        game.Run(0.5f);
        ZaziZazu.Instance!.OnCloseButtonClick();
        game.Run(5f);
        // Experience starts at 0 after Open, so it equals GrowExp only if one meal was counted; a
        // second would double both numbers.
        Assert.Equal((record.GrowCoin, record.GrowExp), (paid, record.exp));

        game.SaveAndRestart(1900f);
        game.WaitFor("Market_HUD(Clone)", 60f);
        // The record from before the restart is compared with the one loaded from the save, start
        // time included, so the meal is neither lost nor begun again.
        Assert.Equal((2, record.exp, record.startTime), (Model.GetAnimalsNum(), Model.zaziZazuAnimals[1].exp, Model.zaziZazuAnimals[1].startTime));
    }

    [Fact]
    public void NobodyPaysToFeedAnAnimalThatHasBecomeHungryMeanwhile()
    {
        Open();
        JourneySteps.All["have"]("key 50");
        var animal = Animal(1);
        animal.Feed();
        game.Run(5f);
        // The window opens while the animal is still growing and would charge gems; only then does
        // the clock make it hungry, so the price has to change in the open window.
        ZaziZazu.ShowAnimalsInfoGroup(animal);
        game.Run(1f);
        Clock.Source.Advance(animal.zaziZazuAnimalObject.GetWaitTime() + 1);
        game.Run(0.1f);
        Assert.Equal("0", game.Text("SmallAnimal(Clone)/Now/Price"));
        SceneObject.FindFirst<ZaziZazuAnimalsInfo>()!.OnFastGrowButtonClick();
        game.Run(5f);
        Assert.Equal(50, Gems);
        // Low progress shows that the press did feed the animal and a new wait has begun, though
        // all 50 gems are left.
        Assert.InRange(animal.zaziZazuAnimalObject.Progress, 0f, 0.5f);
    }

    [Fact]
    public void FeedingAMateThatHasToGrowUpCostsWhatItsOwnWindowSays()
    {
        Open();
        JourneySteps.All["have"]("key 50");
        var (one, mate) = (Animal(1), Animal(2).zaziZazuAnimalObject);
        // Only the first animal is grown up; its mate stays young, which is what makes the game
        // offer to feed the mate for gems.
        one.zaziZazuAnimalObject.AddExp(Model.GetZaziZazuAnimalsExpByLevel(2));
        ZaziZazu.ShowAnimalsInfoGroup(one);
        game.Run(1f);
        SceneObject.FindFirst<ZaziZazuAnimalsInfo>()!.OnMood2ButtonClick();
        game.Run(1f);
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        // The expected price comes from the mate's own record, not from the animal whose window is
        // open.
        Assert.Equal(50 - mate.fastGrowCost, Gems);
    }

    [Fact]
    public void AllAnimalsCanBeSeenInHalfOfAScreen()
    {
        Screen.SetSize(960, 1080);
        Open();
        // The window is closed while the animals are added, so that opening it again has to place
        // all of them for the narrow screen.
        ZaziZazu.Instance!.OnCloseButtonClick();
        game.Run(1f);
        for (var i = 0; i < 30; i++)
            Model.NewAnimalsObj(Starter);
        ZaziZazuManager.OpenZaziZazuDialog();
        Assert.All(SceneObject.FindAll<ZaziZazuAnimals>(), static animal => Assert.InRange(animal.Owner.LocalPosition.X, -320f, 320f));
        // The game is shared, so later tests need the usual size back.
        Screen.SetSize(1280, 720);
    }

    [Fact]
    public void AHappyYoungAnimalStillGetsHungry()
    {
        Open();
        var (young, grownUp) = (Animal(1), Animal(2));
        grownUp.zaziZazuAnimalObject.AddExp(Model.GetZaziZazuAnimalsExpByLevel(2));
        // Both get a heart and the same happy state, so growth is the only difference left between
        // them when the wait runs out.
        foreach (var animal in (ZaziZazuAnimals[])[young, grownUp])
        {
            Assert.True(animal.AddMoodNum());
            animal.SwitchState(ZaziZazuAnimalsState.mood);
        }
        Clock.Source.Advance(young.zaziZazuAnimalObject.GetWaitTime() + 1);
        game.Run(0.1f);
        Assert.Equal((ZaziZazuAnimalsState.hunger, ZaziZazuAnimalsState.mood), (young.state, grownUp.state));
    }

    [Fact]
    public void PairingTwoHappyAnimalsCostsCoinsOnceAndBringsAChild()
    {
        Open();
        var (one, other) = (Animal(1), Animal(2));
        foreach (var animal in (ZaziZazuAnimals[])[one, other])
        {
            // A pair must be grown up and happy, so each gets the experience of level 2, then a
            // heart, and only then the matching state.
            animal.zaziZazuAnimalObject.AddExp(Model.GetZaziZazuAnimalsExpByLevel(2));
            Assert.True(animal.AddMoodNum());
            animal.SwitchState(ZaziZazuAnimalsState.mood);
        }
        var price = ZaziZazuManager.GetMoodPriceByCategory(one.Kind, other.Kind);
        // The purse holds just the price, so the pairing must work with the exact amount.
        JourneySteps.All["have"]($"coin {price}");
        // Counts only the coins for the pairing, as the market's customers go on paying.
        var spent = 0;
        WQEngineNotifications.InventoryCurrencyChangedEvent += (reason, currency, amount) =>
        {
            // Spending is reported as a negative amount, so subtracting it makes the sum positive:
            // a price of 80 arrives as -80 and counts as 80.
            if ((reason, currency) == ("ZaziZazuMood", "coin"))
                spent -= amount;
        };
        game.Drag(one.Owner.Name, other.Owner.Name);
        game.Run(1f);
        game.Tap("Pair/Yes");
        game.Run(6f);
        Assert.Equal((3, price), (Model.GetAnimalsNum(), spent));
        // The two animals from Open have the ids 1 and 2, so the child is number 3; its kind may
        // be the parents' or one of the next two.
        Assert.InRange(Model.zaziZazuAnimals[3].category.id, Starter, Starter + 2);
        Assert.NotNull(game.Find("NewAnimal(Clone)"));
        // Pairing uses up the heart, and the parent goes back to idle.
        Assert.Equal((0, ZaziZazuAnimalsState.idle), (one.zaziZazuAnimalObject.moodNum, one.state));
    }

    [Fact]
    public void ReachingLevelFourUnlocksTheSmallAnimalsWithoutARestart()
    {
        // The restart at level 3 makes the game load with the animals still locked; level 4 then
        // comes while it runs, so the button has to react by itself.
        JourneySteps.All["level"]("3");
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.GoToTheFarm();
        Assert.False(IsOpen());
        JourneySteps.All["level"]("4");
        game.WaitFor(IsOpen, "The small animals stay away", 20f);

        // A missing button counts as closed too, because the pattern does not match null.
        bool IsOpen() => game.Find("Farm_HUD(Clone)/SmallAnimals")?.Get<Button>() is { IsUsable: true };
    }

    [Fact]
    public void TheRobotCollectsTheAnimalsEarningsForAtMostAnHour()
    {
        Open();
        game.Tap("LittleFarm(Clone)/Robot");
        game.Run(1f);
        game.Tap("AnimalRobot(Clone)/Buy");
        game.Run(1f);
        game.Tap("Payment(Clone)/Pay");
        game.Run(1f);
        Assert.True(BuyJijiaDialog.IsBought);
        ZaziZazu.Instance!.OnCloseButtonClick();
        game.Run(1f);

        var animal = Model.zaziZazuAnimals[1];
        // Taken before the clock moves, since the robot's work changes the experience and may
        // change what a meal brings.
        var (paid, exp, aMinute, kind) = (0, animal.exp, animal.GrowExp, animal.category);
        // Counts coins only while the little farm is open, which leaves out what customers pay at
        // other times.
        WQEngineNotifications.ResourceChanged += (_, item, _, delta, _) => paid += item == "coin" && ZaziZazu.Instance != null ? delta : 0;
        // 9000 seconds are two and a half hours, well past the hour that the robot works.
        Clock.Source.Advance(9000);
        ZaziZazuManager.OpenZaziZazuDialog();
        game.Run(5f);
        // The robot first waits one growing time and then earns once a minute for the rest of the
        // hour. With a growing time of 600 seconds that is (3600 - 600) / 60 = 50 times.
        var minutes = (3600 - kind.growTime) / 60;
        Assert.Equal(minutes * aMinute, animal.exp - exp);
        // At least this much, because the second animal earns in the same window.
        Assert.True(paid >= minutes * kind.growCoin);
        // Animals of all kinds eat and earn within that hour.
        Assert.All(Model.zaziZazuAnimalsCategorys, static one => Assert.InRange(one.growTime, 60, 3540));
        Assert.Null(game.Find("LittleFarm(Clone)/Robot"));
        // The purchase is kept in the preferences, so without this the robot would work in later
        // tests too.
        Prefs.DeleteKey("isJijiaBuyed");
    }

    [Fact]
    public void AFriendVisitOrABriefLookDoesNotLoseTheRobotsEarnings()
    {
        Open();
        ZaziZazu.Instance!.OnCloseButtonClick();
        game.Run(1f);
        Prefs.SetInt("isJijiaBuyed", 1);
        var (animal, exp) = (Model.zaziZazuAnimals[1], Model.zaziZazuAnimals[1].exp);
        Clock.Source.Advance(9000);
        // First a visit, then the player's own farm for only 0.3 seconds; neither may collect the
        // earnings or start the robot's time again.
        foreach (var isVisit in (bool[])[true, false])
        {
            WQUIManager.Instance!.OpenCustomDialog<ZaziZazu>()!.Setup(isVisit);
            game.Run(0.3f);
            ZaziZazu.Instance!.OnCloseButtonClick();
            game.Run(1f);
        }
        Assert.Equal(exp, animal.exp);
        ZaziZazuManager.OpenZaziZazuDialog();
        game.Run(5f);
        // A look of five seconds is long enough to collect, and the earnings are still waiting.
        Assert.True(animal.exp > exp);
        Prefs.DeleteKey("isJijiaBuyed");
    }

    [Fact]
    public void ClosingTheLittleFarmOpenedOnTheWayToTheFarmLeadsToTheFarm()
    {
        HUD.OnSuperMarketClick();
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        // The way back has only begun when the little farm opens, with no run in between, so two
        // changes of place overlap.
        MarketHud.Instance!.OnBack();
        ZaziZazuManager.OpenZaziZazuDialog();
        game.Run(4f);
        ZaziZazu.Instance!.OnCloseButtonClick();
        game.Run(2f);
        Assert.Equal((PlayState.Instance, true), (WQGameStateManager.Instance!.CurrentState, OnTheFarm.IsThere));
        Assert.Null(game.Find("Market_HUD(Clone)"));
    }

    /// <summary>
    /// An egg may hold an animal, coins or gems, so the test adds up both kinds of outcome. A new
    /// animal gives 3 - 2 + 0 = 1 and a find gives 2 - 2 + 1 = 1, while an egg opened twice would
    /// give 2.
    /// </summary>
    [Fact]
    public void AnEggOpensOnlyOnceAndTakesUpNoAnimalPlace()
    {
        Open();
        Model.AddAnimal(ZaziZazuAnimalsCategory.Egg);
        // The egg gets id 3 in the model, yet the count stays at the two animals that Open
        // brought.
        Assert.Equal((2, true), (Model.GetAnimalsNum(), Model.HaveEgg()));
        var egg = Animal(3);
        var (finds, animals) = (0, Model.GetAnimalsNum());
        WQEngineNotifications.ResourceChanged += (_, item, _, delta, _) => finds += item is "coin" or "key" && delta > 0 ? 1 : 0;
        egg.OnHitGroupClick();
        egg.OnHitGroupClick();
        game.Run(5f);
        Assert.False(Model.HaveEgg());
        Assert.Equal(1, Model.GetAnimalsNum() - animals + finds);
    }

    [Fact]
    public void BuyingForAFullFieldOffersAPlaceFirstAndGemsCoverMissingCoins()
    {
        Open();
        while (!Model.IsFull)
            Model.AddAnimal(Starter);
        JourneySteps.All["have"]("coin 5");
        JourneySteps.All["have"]("key 500");
        var kind = Model.GetZaziZazuAnimalsCategoryByID(3)!;
        ZaziZazu.Buy(kind);
        game.Run(1f);
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        // The answer buys only the place: 20 gems go, the limit rises from 10 to 11, and the
        // animal itself is not bought yet.
        Assert.Equal((10, 11, 480), (Model.GetAnimalsNum(), Model.animalsMaxNum, Gems));

        ZaziZazu.Buy(kind);
        game.Run(1f);
        game.Tap("BuyThrough(Clone)/Buy");
        game.Run(1f);
        // The second attempt finds room. The 5 coins are used up first and gems pay the rest, so
        // they end below 480.
        Assert.Equal((11, 0), (Model.GetAnimalsNum(), Coins));
        Assert.InRange(Gems, 0, 479);
    }

    [Fact]
    public void AnAnimalInTheListForMostOfThePurseIsOnlyBoughtAfterAQuestion()
    {
        Open();
        JourneySteps.All["have"]("coin 500");
        var animals = Model.GetAnimalsNum();
        game.Tap("Corner/Shop");
        game.Run(1f);
        game.Tap("Side/Shop/Buy");
        game.Run(1f);
        // Nothing may change before the answer. The animal costs 400 of the 500 coins, which
        // leaves 100 afterwards.
        Assert.Equal((animals, 500), (Model.GetAnimalsNum(), Coins));
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.Equal((animals + 1, 100), (Model.GetAnimalsNum(), Coins));
    }

    [Fact]
    public void HeartsRefillWhileTheGameIsClosedAndUnknownAnimalsStaySaved()
    {
        Open();
        var now = WQTime.CurrentUnix();
        // Category 777 matches no known kind. Such an animal must not be counted or shown, but its
        // data has to come out again at the next save.
        var stranger = new OrderedMap { ["id"] = 7L, ["level"] = 3L, ["startTime"] = now + 500L, ["category"] = 777L, ["moodNum"] = 1L, ["exp"] = 40L };
        Model.RestoreFromBlobData(new OrderedMap
        {
            ["ZaziZazuMoodNum"] = 3L, ["ZaziZazuMoodStartTime"] = now - 1900L, ["ZaziZazuEggStartTime"] = now + 9999L,
            ["ZaziZazuAnimalsNum"] = 7L, ["7"] = stranger,
        });
        // The numbers fit one heart every 600 seconds: 1900 seconds bring 3 hearts to the saved 3
        // and leave 100 over, so 500 remain until the next. The saved 7 places are raised to 10.
        Assert.Equal((6, 10, 0), (Model.ZaziZazuMoodNum, Model.animalsMaxNum, Model.GetAnimalsNum()));
        Assert.InRange(Model.GetSecondsLeft(), 498, 500);
        // The egg's start lies in the future, so its progress must stay near 0 instead of turning
        // negative.
        Assert.InRange(Model.EggProgress, 0f, 0.01f);
        Assert.Equal(777, Assert.IsType<BlobSaveDictionary>(Model.GetBlobDataToSave()["7"])["category"]);
    }

    [Fact]
    public void HeartsAlsoRefillWhileTheComputerSleeps()
    {
        Open();
        Model.ZaziZazuMoodNum = 3;
        // The rest of the current heart, two more of 600 seconds and one second to spare take 3
        // hearts to 6.
        game.Skip(Model.GetSecondsLeft() + 1201);
        game.Run(0.1f);
        Assert.Equal(6, Model.ZaziZazuMoodNum);
    }

    [Fact]
    public void AFriendsAnimalsCanOnlyBeLookedAt()
    {
        Open();
        Model.AddAnimal(3);
        ZaziZazu.Instance!.OnCloseButtonClick();
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        // The player's own save is copied under the friend's name, so the friend's farm has the
        // two first animals and the one just added.
        var saved = new WQBlobIO();
        saved.ReadContentsFromLocalStorageImmediate(decompress: false);
        var friends = new WQBlobIO(WQGameManager.FriendBlobName, isBackedUp: false) { CompressedContents = saved.CompressedContents };
        Assert.True(friends.WriteContentsToLocalStorageImmediate());
        game.Run(1f);
        // Emptying the player's own animals proves that the three seen later come from the
        // friend's save, and that the visit adds none to the player's.
        Model.RestoreFromBlobData([]);

        ZaziZazu.curFriendInfo = new FriendInfo("9", "Ada", 3, 12, canSteal: false);
        Model.LoadFriendBlob();
        game.Run(1f);
        Assert.Equal((3, 0), (SceneObject.FindAll<ZaziZazuAnimals>().Count, Model.GetAnimalsNum()));
        Assert.Equal("Ada", game.Text("LittleFarm(Clone)/Friend/Name"));
        game.Tap(SceneObject.FindAll<ZaziZazuAnimals>()[0].Owner.Name);
        SceneObject.FindAll<ZaziZazuAnimals>()[0].OnRandomClick();
        game.Run(0.5f);
        Assert.Null(game.Find("SmallAnimal(Clone)"));
    }

    /// <summary>
    /// The expected numbers fit a rise with each second level: a twentieth for coins, 20 to 21, and
    /// a tenth for the price, which begins at a quarter of 100. Halves go to the even number, so
    /// 27.5 gives 28 and 32.5 gives 32.
    /// </summary>
    [Theory]
    [InlineData(1, 20, 25)]
    [InlineData(3, 21, 28)]
    [InlineData(5, 22, 30)]
    [InlineData(7, 23, 32)]
    public void HigherLevelAnimalsEarnAndSellForMore(int level, int coins, int price)
    {
        Open();
        var animal = new ZaziZazuAnimalObject(99, Starter) { level = level, category = new() { growCoin = 20, salePrice = new("coin,100") } };
        Assert.Equal((coins, price), (animal.GrowCoin, animal.SaleCoin));
    }

    [Fact]
    public void CompanionsMakeAMealBringMoreFromTheirFirstLevel()
    {
        Pet[] helpers = [PetManager.GetPetById((int)JueseEnum.QUELT)!, PetManager.GetPetById((int)JueseEnum.HARNVOLD)!];
        var animal = new ZaziZazuAnimalObject(1, Starter);
        // Both values are worked out when read, so the same animal shows the helpers' bonus
        // without being made again.
        var (coins, exp) = (animal.GrowCoin, animal.GrowExp);
        foreach (var helper in helpers)
            helper.Level = 1;
        Assert.Equal((coins + 1, exp + 1), (animal.GrowCoin, animal.GrowExp));
        // The pets belong to the shared game; left at level 1 they would raise the numbers that
        // other tests expect.
        foreach (var helper in helpers)
            helper.Level = 0;
    }

    [Fact]
    public void WhatAnAnimalBecomesForMoneyEarnsAndSellsForMore()
    {
        Open();
        foreach (var kind in Model.zaziZazuAnimalsCategorys.Where(static kind => !kind.IsEgg))
            if (ZaziZazuTransform.getTransformAnimal(kind) is { } next)
                Assert.True(
                    next.growCoin > kind.growCoin && next.growCoin * kind.growTime > kind.growCoin * next.growTime
                    && WithRobot(next) > WithRobot(kind)
                    && next.growExp >= kind.growExp && next.salePrice.amount > kind.salePrice.amount,
                    $"{kind.Title} becomes {next.Title}, which is worse");

        // The robot feeds for an hour, and an animal that eats seldom brings it less.
        static int WithRobot(ZaziZazuAnimalsCategory kind) => (3600 - kind.growTime) / 60 * kind.growCoin;
    }

    [Fact]
    public void EachPaymentMakesAnAnimalOneStepRarerEvenIfThePlayerHasLeft()
    {
        Open();
        var animal = Model.zaziZazuAnimals[1];
        // The rounds build on each other: "Later" leaves kind 0 as it is, and each "Pay" moves one
        // step along 0, 1, 2, 42, 43, 44.
        foreach (var (answer, kind) in ((string, int)[])[("Later", 0), ("Pay", 1), ("Pay", 2), ("Pay", 42), ("Pay", 43), ("Pay", 44)])
        {
            ZaziZazuTransform.Open(animal);
            game.Run(1f);
            game.Tap("AnimalTransform(Clone)/Buy");
            game.Run(1f);
            // The player closes the little farm before answering the bank.
            ZaziZazu.Instance.Alive()?.OnCloseButtonClick();
            game.Run(1f);
            game.Tap("Payment(Clone)/" + answer);
            game.Run(1f);
            Assert.Equal(kind, animal.category.id);
        }
        // Kind 44 has nothing rarer after it, so the window must not open at all.
        ZaziZazuTransform.Open(animal);
        Assert.Null(game.Find("AnimalTransform(Clone)"));
    }

    [Fact]
    public void NewPlayersAreTaughtToFeedAndPairAnimals()
    {
        ResetLessons();
        // Clears the daily work counted by earlier tests, so that the single pairing below gives
        // exactly 1.
        EverydayWorkManager.Instance!.ClearData();
        Open();
        game.WaitFor(() => ZaziZazu.Instance!.IsTeaching("QST_FTUE_Rangeland_02"), "Nothing is taught");
        game.Run(3f);
        game.Tap("hungerGroup");
        // Between two lessons, the player's hands are still held.
        game.WaitFor(() => !Animal(1).IsBusy, "It eats for ever");
        Animal(1).OnRandomClick();
        game.Run(0.1f);
        Assert.Equal((true, null), (Lessons.IsFTUEActive(), game.Find("SmallAnimal(Clone)")));
        game.WaitFor(() => ZaziZazu.Instance!.IsTeaching(ZaziZazuForceUseToolAction.Lesson), "Nobody wants to meet", 30f);
        game.Run(2f);
        // During the lesson on pairing a plain tap must not open the animal's window, or it would
        // cover the drag that the lesson waits for.
        game.Tap(Animal(2).Owner.Name);
        game.Run(1f);
        Assert.Null(game.Find("SmallAnimal(Clone)"));
        game.Drag(Animal(1).Owner.Name, Animal(2).Owner.Name);
        game.WaitFor(() => ZaziZazu.Instance!._quest is null, "The lessons do not end", 60f);
        Assert.Equal((3, 1), (Model.GetAnimalsNum(), EverydayWorkManager.Instance.getTaskDoneTimes((int)EverydayWorkType.牧场)));
        Assert.False(FTUEManager.IsFTUEActive());
    }

    [Fact]
    public void APlayerWithASingleAnimalIsNotHeldByTheLessonOnPairing()
    {
        ResetLessons();
        // With the feeding lesson done, the pairing lesson comes next, and it cannot be followed
        // with one animal.
        ZaziZazuGuideManager.CompleteQuest(WQQuestManager.Instance!.GetQuest(ZaziZazuGuideManager.Order[0])!);
        Open();
        Model.SaleAnimals(Animal(1));
        ZaziZazu.Instance!.OnCloseButtonClick();
        game.Run(2f);
        // Open would empty the model and bring both animals back, so the window is opened
        // directly.
        ZaziZazuManager.OpenZaziZazuDialog();
        game.WaitFor(() => ZaziZazu.Instance!._quest is null, "The lessons do not end", 30f);
        Assert.False(FTUEManager.IsFTUEActive());
    }

    [Fact]
    public void ThePlayerMustWaitBeforeTellingOthersOfAnAnimalAgain()
    {
        JourneySteps.All["level"]("6");
        Open();
        var told = new List<int>();
        TellOfAnimal.Told += kind => told.Add(kind.id);
        // Each round also runs one second after opening the window. The second look therefore
        // comes about 2 seconds after the first telling and finds no button, while the third comes
        // more than 30 seconds later and finds it again.
        foreach (var (wait, isThere) in ((int, bool)[])[(1, true), (1, false), (30, true)])
        {
            game.Run(wait);
            ZaziZazu.ShowAnimalsInfoGroup(Animal(1));
            game.Run(1f);
            Assert.Equal(isThere, game.Find("SmallAnimal(Clone)/Window/Tell") is { Active: true });
            if (isThere)
                game.Tap("SmallAnimal(Clone)/Window/Tell");
            SceneObject.FindFirst<ZaziZazuAnimalsInfo>()!.OnCloseClick();
        }
        Assert.Equal([Starter, Starter], told);
    }

    [Fact]
    public void EscapeClosesTheAnimalShopFirstAndThenTheLittleFarm()
    {
        Open();
        game.Tap("Corner/Shop");
        game.Run(1f);
        game.Strike(Key.Escape);
        game.Run(1f);
        // The first Escape closes the shop alone; the little farm has to be still there.
        Assert.Equal((true, false), (ZaziZazu.Instance != null, ZaziZazu.Instance!.shop.isOpen));
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.True(ZaziZazu.Instance == null);
    }

    [Fact]
    public void ThePlayerCanLeaveTheLittleFarmDuringALesson()
    {
        ResetLessons();
        Open();
        game.WaitFor(static () => ForcedQuestFlowState.elemType == TargetElementType.HUDElem, "Nothing is taught");
        game.Tap("LittleFarm(Clone)/Home");
        game.Run(2f);
        Assert.Equal((true, false), (ZaziZazu.Instance == null, FTUEManager.IsOnRails()));
        // Unfinished lessons would hold the player's hands in the tests that follow.
        CompleteLessons();
    }

    [Fact]
    public void ALessonIsLearntOnceTheAnimalHasEatenEvenIfThePlayerLeavesThen()
    {
        ResetLessons();
        Open();
        game.WaitFor(static () => ForcedQuestFlowState.elemType == TargetElementType.HUDElem, "Nothing is taught");
        game.Tap("hungerGroup");
        game.Run(1f);
        ZaziZazu.Instance!.OnCloseButtonClick();
        game.Run(3f);
        // The first lesson not yet done is now the one on pairing, so the feeding lesson was
        // counted although the window closed before it could finish there.
        Assert.Equal(ZaziZazuForceUseToolAction.Lesson, ZaziZazuGuideManager.GetUnConmletedQuest()?.id);
        CompleteLessons();
    }

    [Fact]
    public void LeavingTheLittleFarmPausesItsLessonUntilThePlayerReturns()
    {
        ResetLessons();
        ZaziZazuGuideManager.CompleteQuest(WQQuestManager.Instance!.GetQuest(ZaziZazuGuideManager.Order[0])!);
        Open();
        game.WaitFor(static () => ZaziZazu.Instance!.IsTeaching(ZaziZazuForceUseToolAction.Lesson), "Nothing is taught");
        ZaziZazu.Instance!.OnCloseButtonClick();
        game.Run(15f);
        Assert.False(FTUEManager.IsFTUEActive());
        // Open empties the animals but not the lessons, so the pairing lesson is still due and has
        // to start again.
        Open();
        game.WaitFor(static () => ZaziZazu.Instance!.IsTeaching(ZaziZazuForceUseToolAction.Lesson), "It is not taught again");
        ZaziZazu.Instance!.OnCloseButtonClick();
        game.Run(3f);
        CompleteLessons();
    }

    /// <summary>
    /// To be called before Open, since the window starts the first lesson that is not done.
    /// </summary>
    private static void ResetLessons()
    {
        foreach (var lesson in ZaziZazuGuideManager.Order)
            WQQuestManager.ResetQuest(WQQuestManager.Instance!.GetQuest(lesson)!);
    }

    private static void CompleteLessons()
    {
        foreach (var lesson in ZaziZazuGuideManager.Order)
            ZaziZazuGuideManager.CompleteQuest(WQQuestManager.Instance!.GetQuest(lesson)!);
    }

    /// <summary>Opens the little farm as if for the first time.</summary>
    private void Open()
    {
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);
        Model.RestoreFromBlobData([]);
        ZaziZazuManager.OpenZaziZazuDialog();
        game.Run(2f);
    }

    /// <summary>
    /// Works only while the little farm is open, because it looks up the view that belongs to the
    /// record.
    /// </summary>
    private static ZaziZazuAnimals Animal(int id) => ZaziZazu.Instance!.GetZaziZazuAnimalsByObj(Model.zaziZazuAnimals[id])!;
}
