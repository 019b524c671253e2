/*
 * Drives the farm's workshops through drags, taps and dialogs and checks what jobs cost, how long
 * they take and what they yield. Each test case gets its own game, which the constructor raises to
 * level 12, stocks with flour and eggs and leaves without gems, so later counts can be exact.
 * OpenBakery and Bake bring the oven to a known state; the tests then let time pass with Skip or
 * SaveAndRestart, or move a job's CompletesAtTime directly. Results are read largely through
 * Crafting, Bakery and Made, which ask the running game on each access.
 */
using Shopvane.LocalServices;
using System.Globalization;
using System.Numerics;

namespace Shopvane.FarmTests;

/// <summary>The workshops of the farm, operated with one finger.</summary>
[Trait("Process", "Farms")]
public sealed class CraftingTests : IDisposable
{
    /// <summary>
    /// The cards are reached by their place in the list, so a change in the order of goods breaks
    /// these paths. Oven serves both as workshop id and as the name of the object to tap.
    /// </summary>
    private const string Bread = "Crafting(Clone)/Left/1/Good(Clone)", Cookie = "Crafting(Clone)/Left/2/Good(Clone)", Oven = "Pastry_Oven_01";

    private readonly StartedGame started = new();
    private readonly GameDriver game;

    public CraftingTests()
    {
        game = started.Play;
        JourneySteps.All["level"]("12");
        Have("Flour_01", 20);
        Have("Egg_01", 20);
        game.GoToTheFarm();
        // Asking for int.MaxValue takes whatever gems the new game starts with, so the ones a test
        // hands out are the whole purse.
        InventoryHelper.Currency!.Remove("key", int.MaxValue, "test");
    }

    private static CraftingManager Crafting => CraftingManager.Instance!;

    private static WorkshopCollect Bakery => WorkshopCollect.GetInstanceById(Oven)!;

    private static int Made => FarmStorageManager.GetItemCount("Bread_01");

    public void Dispose() => started.Dispose();

    [Fact]
    public void QueuedBreadIsBakedInTurnEvenWhileTheGameIsClosed()
    {
        OpenBakery();
        game.Drag(Bread, Oven);
        game.Drag(Bread, "Crafting(Clone)/Queue");
        game.Drag(Bread, Oven);
        // Three loaves at two flour and one egg each: one is baking and two wait, which fills the
        // queue.
        Assert.Equal((14, 17, 2), (InventoryHelper.CountOf("Flour_01"), InventoryHelper.CountOf("Egg_01"), Bakery.WaitingJobCount));

        // The second waiting loaf ends two loaves after the running one: 2 times 180 is 360
        // seconds.
        Assert.Equal(360, Bakery.WaitingJobQueue[1].CompletesAtTime - Crafting.GetJobFinishSeconds(Bakery.GetId()));

        // The queue starts with two places; the next one can be bought.
        game.Drag(Bread, Oven);
        // The fourth drag is refused without payment, so the flour stays at 14.
        Assert.Equal((14, 2), (InventoryHelper.CountOf("Flour_01"), Bakery.WaitingJobCount));
        Have("key", 10);
        game.Tap("Crafting(Clone)/Queue/Buy");
        game.Tap("GenericDialog(Clone)/First");
        game.Drag(Bread, Oven);
        // The extra place took all ten gems; the one after it would cost 15.
        Assert.Equal((0, 3, 15), (InventoryHelper.CountOf("key"), Bakery.WaitingJobCount, Bakery.QueueSlotCost));

        // A loaf takes three minutes. After 450 seconds two are done, and the third is halfway.
        game.SaveAndRestart(450);
        game.GoToTheFarm();
        Assert.Equal((2, 1, 3), (Crafting.GetCompletedJobsById(Bakery.GetId())!.Count, Bakery.WaitingJobCount, Bakery.WaitingQueueSlots));
        // Three loaves need 540 seconds, so 90 remain at the restart, and the way to the farm uses
        // up part of them.
        Assert.InRange(Crafting.GetJobByName(Bakery.GetId())!.RemainingTimeInSeconds, 40, 90);

        game.SaveAndRestart(3600);
        game.GoToTheFarm();
        for (var i = 1; i <= 4; i++)
        {
            game.Tap(Oven);
            game.Run(2f);
            Assert.Equal(i, Made);
        }
        Assert.Equal(CraftingState.Idle, Crafting.GetState(Bakery.GetId()));
    }

    [Fact]
    public void TheWayToMakeGoodsLeadsToAWorkshopWithRoomAndWaitsIfThereIsNone()
    {
        OpenBakery();
        for (var i = 0; i < 3; i++)
            game.Drag(Bread, Oven);
        game.Tap("Crafting(Clone)/Corner/Close");
        // They have room for more, though their jobs cost more to finish.
        foreach (var (workshop, good) in (ReadOnlySpan<(string, string)>)[("Windmill_01", "Flour_01"), ("Dairy_01", "Butter_01")])
            WorkshopManager.Instance!.StartCrafting(WorkshopCollect.GetInstanceById(workshop)!.GetId(), good, 1, 36000, []);
        Assert.StartsWith("The queue is full", WorkshopCollect.DelayOf("Cookie_01", 1)?.Words);
        Assert.NotEqual(Bakery, WorkshopCollect.Best);
        Assert.Null(EverydayWorkGuide.DelayOf(EverydayWorkType.生产));

        foreach (var other in SceneObject.FindAll<WorkshopCollect>().FindAll(static one => one != Bakery))
            SceneObject.DestroyNow(other.Owner);
        Assert.StartsWith("The queue is full", EverydayWorkGuide.DelayOf(EverydayWorkType.生产)?.Words);
    }

    [Fact]
    public void TheOvensBubbleShowsFinishedBreadBeforeTheNextCountdown()
    {
        OpenBakery();
        game.Drag(Bread, Oven);
        game.Drag(Bread, Oven);
        game.Tap("Crafting(Clone)/Corner/Close");
        game.Run(1f);
        Assert.Equal((true, false), CountsAndIsReady());
        // Ends the job by moving its finish to the present; the run that follows lets the game
        // notice it.
        Crafting.GetJobByName(Bakery.GetId())!.CompletesAtTime = WQTime.CurrentUnix();
        game.Run(1f);
        Assert.Equal((false, true), CountsAndIsReady());
        // Taking the finished loaf out uncovers the countdown of the second one.
        game.Tap(Oven);
        game.Run(1f);
        Assert.Equal((true, false), CountsAndIsReady());

        static (bool, bool) CountsAndIsReady()
        {
            var bubble = Bakery.Get<FastFinish>()!.Pick!;
            return (bubble.ProgressBar!.Owner.Active, bubble.thingsToShowWhenReady[0].Active);
        }
    }

    [Fact]
    public void SettingTheClockBackNeverLengthensAJob()
    {
        Bake();
        // Moving the finish a day later looks to the job like a clock set back by a day; the
        // remaining time has to be cut to one loaf's 180 seconds at the most.
        Crafting.GetJobByName(Bakery.GetId())!.CompletesAtTime += 86400;
        game.Run(1f);
        Assert.InRange(Crafting.GetJobByName(Bakery.GetId())!.RemainingTimeInSeconds, 1, 180);
    }

    [Fact]
    public void MissingIngredientsAreBoughtOnlyIfThePlayerHasEnoughGems()
    {
        OpenBakery();
        game.Drag(Cookie, Oven);
        game.Run(1f);
        game.Tap("CraftingBuyoutNotice(Clone)/Buy");
        game.Run(1f);
        Assert.Null(Crafting.GetJobByName(Bakery.GetId()));
        Assert.Equal(20, InventoryHelper.CountOf("Flour_01"));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);

        Have("key", 3);
        OpenBakery();
        game.Drag(Cookie, Oven);
        game.Run(1f);
        game.Tap("CraftingBuyoutNotice(Clone)/Buy");
        game.Run(1f);
        Assert.Equal("Cookie_01", Crafting.GetJobReward(Bakery.GetId()));
        // One of three gems paid for what was missing, and the cookie used two flour from the
        // barn.
        Assert.Equal((18, 2), (InventoryHelper.CountOf("Flour_01"), InventoryHelper.CountOf("key")));
    }

    [Fact]
    public void TheGoButtonOfAMissingIngredientLeadsToWhereItIsMade()
    {
        InventoryHelper.Currency!.Remove("Flour_01", 20, "test");
        OpenBakery();
        game.Drag(Bread, Oven);
        game.Run(1f);
        game.Tap("CraftingBuyoutNotice(Clone)/Left/Go");
        game.Run(3f);
        Assert.False(WQUIManager.Instance!.AnyOpenDialogs());
        Assert.Same(SceneObject.FindActive("Windmill_01"), BouncyArrow.Target);
        Assert.InRange(LessonOverlay.DistanceFromMiddle(BouncyArrow.Target!), 0f, 0.4f);
    }

    [Fact]
    public void WhoLacksFlourThatLiesReadyInTheMillIsLedThereBeforeGemsAreSpent()
    {
        InventoryHelper.Currency!.Remove("Flour_01", 20, "test");
        OpenBakery();
        game.Drag(Bread, Oven);
        game.Run(1f);
        // No flour is ready in the mill yet, so the notice offers no way to fetch it.
        Assert.Null(game.Find("CraftingBuyoutNotice(Clone)/Fetch"));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        // A job of 0 seconds is finished by the next run, which puts flour ready in the mill
        // without waiting.
        WorkshopManager.Instance!.StartCrafting(WorkshopCollect.GetInstanceById("Windmill_01")!.GetId(), "Flour_01", 1, 0, []);
        game.Run(1f);

        OpenBakery();
        game.Drag(Bread, Oven);
        game.Run(1f);
        Assert.Equal("Already made: Sack of flour", game.Text("CraftingBuyoutNotice(Clone)/Words"));
        game.Tap("CraftingBuyoutNotice(Clone)/Fetch");
        game.Run(3f);
        Assert.Same(SceneObject.FindActive("Windmill_01"), BouncyArrow.Target);
    }

    [Fact]
    public void TheArrowStaysWhileAWorkshopHandsOutOldGoods()
    {
        var mill = WorkshopCollect.GetInstanceById("Windmill_01")!;
        for (var i = 0; i < 2; i++)
        {
            WorkshopManager.Instance!.StartCrafting(mill.GetId(), "Flour_01", 1, 0, []);
            game.Run(1f);
        }
        QuestHelp.PointAt(mill.Owner);
        game.Run(2f);
        // Two jobs are ready: the first tap leaves one, the second none, and the arrow stays
        // through both. The list may be null once nothing is left, hence the fallback to 0. The
        // tap after the loop opens the dialog and removes the arrow.
        for (var left = 1; left >= 0; left--)
        {
            game.Tap("Windmill_01");
            game.Run(1f);
            Assert.Equal((left, mill.Owner), (Crafting.GetCompletedJobsById(mill.GetId())?.Count ?? 0, BouncyArrow.Target));
        }
        game.Tap("Windmill_01");
        game.Run(1f);
        Assert.Equal((true, null), (mill.IsCraftingDialogOpen, BouncyArrow.Target));
    }

    [Fact]
    public void TheWholeFarmIsBackEvenIfTheOvenIsClosedByDoubleClick()
    {
        var eye = WQRtsCameraController.Instance!;
        var distance = eye.GetPerspectiveDistance();
        OpenBakery();
        // Taken before the first tap, because that tap closes the dialog and the button can't be
        // relied on for the second. Dividing by UIRoot.Unit turns the position into the
        // coordinates that TapAt expects.
        var close = game.Find("Crafting(Clone)/Corner/Close")!.Position / UIRoot.Unit;
        for (var i = 0; i < 2; i++)
        {
            game.TapAt(close.X, close.Y);
            game.Run(0.1f);
        }
        game.Run(2f);
        Assert.Equal(distance, eye.GetPerspectiveDistance(), 1f);
    }

    [Fact]
    public void LeadingToBreadPointsAtReadyLoavesOrElseOpensTheOven()
    {
        Bake();
        game.Skip(200);
        game.Run(1f);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        LeadToBread();
        Assert.Equal((Bakery.Owner, false), (BouncyArrow.Target, Bakery.IsCraftingDialogOpen));
        game.Tap(Oven);
        game.Run(2f);
        Assert.Equal((1, null), (Made, BouncyArrow.Target));

        // The loaf is gone, so this time the way leads into the open dialog; tapping its close
        // button relies on it being there.
        LeadToBread();
        game.Tap("Crafting(Clone)/Corner/Close");
        game.Run(2f);
        Assert.InRange(LessonOverlay.DistanceFromMiddle(Bakery.Owner), 0f, 0.4f);

        void LeadToBread()
        {
            // Starts from the barge with the bakery away from the middle, so that finding it near
            // the middle later is the result of being led there.
            WQRtsCameraController.FocusCameraAt(SceneObject.FindActive("PikesBarge_01")!.Position, null);
            game.Run(2f);
            Assert.True(LessonOverlay.DistanceFromMiddle(Bakery.Owner) > 0.5f);
            GameActionUtils.GotoCrafting("Bread_01");
            game.Run(2f);
        }
    }

    [Fact]
    public void FinishingAJobCostsTheShownPriceAndStartsTheNextOne()
    {
        OpenBakery();
        game.Drag(Bread, Oven);
        game.Drag(Bread, Oven);
        Have("key", 5);
        game.Run(1f);
        // Read from the button, so that the gems taken are compared with the price the player saw.
        var price = game.Number("Crafting(Clone)/Queue/Running/Finish/Price");
        var told = 0;
        WQGameNotifications.CraftingJobDone += (_, _) => told++;
        game.Tap("Crafting(Clone)/Queue/Running/Finish");
        game.Run(2f);
        Assert.Equal(1, told);
        Assert.Equal((5 - price, 1, 0), (InventoryHelper.CountOf("key"), Made, Bakery.WaitingJobCount));
        // The second loaf's three minutes begin when the first is paid off, so nearly all of the
        // 180 seconds remain.
        Assert.InRange(Crafting.GetJobByName(Bakery.GetId())!.RemainingTimeInSeconds, 170, 180);
    }

    /// <summary>The next job takes over the button that ends the running one.</summary>
    [Theory]
    [InlineData(0.1f, 5)]
    [InlineData(0.4f, 4)]
    public void WhoFinishesALoafAMomentTooLatePaysNothingForTheNextOne(float seconds, int gems)
    {
        // A tap 0.1 seconds after the change is ignored and leaves five gems; after 0.4 seconds it
        // counts as meant for the new loaf and costs one.
        OpenBakery();
        Have("key", 5);
        game.Drag(Bread, Oven);
        game.Drag(Bread, Oven);
        game.Run(0.1f);
        var first = Crafting.GetJobByName(Bakery.GetId())!;
        var button = game.Find("Crafting(Clone)/Queue/Running/Finish")!.Position / UIRoot.Unit;
        first.CompletesAtTime = WQTime.CurrentUnix();
        // Comparing with the first job object tells that the oven has moved on, since both loaves
        // are the same good.
        game.WaitFor(() => Crafting.GetJobByName(Bakery.GetId()) != first, "The next loaf is not begun");
        game.Run(seconds);
        game.TapAt(button.X, button.Y);
        game.Run(1f);
        Assert.Equal(gems, InventoryHelper.CountOf("key"));
    }

    [Fact]
    public void ConfirmingAFinishAfterTheJobHasEndedCostsNothing()
    {
        OpenBakery();
        game.Drag(Bread, Oven);
        game.Drag(Bread, Oven);
        Have("key", 12);
        // The job is stretched to 3 hours 40 minutes, because an ordinary loaf is finished without
        // a question, and this test needs the dialog to be open while the job ends.
        var first = Crafting.GetJobByName(Bakery.GetId())!;
        (first.DurationInSeconds, first.CompletesAtTime) = (13_200, WQTime.CurrentUnix() + 13_200);
        game.Run(1f);
        game.Tap("Crafting(Clone)/Queue/Running/Finish");
        game.WaitFor("GenericDialog(Clone)/First");
        game.Skip(13_200);
        game.Run(1f);
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        // The question was about the first loaf, so the late yes neither takes gems nor finishes
        // the second one.
        Assert.Equal(12, InventoryHelper.CountOf("key"));
        Assert.Equal(CraftingState.Working, Crafting.GetState(Bakery.GetId()));
    }

    /// <summary>The first of two loaves takes three minutes, the second nine tenths of that.</summary>
    [Fact]
    public void ABiggerBakeryMakesSeveralLoavesAtOnceInLessTime()
    {
        foreach (var (item, count) in new[] { ("coin", 700), ("Nails_01", 4), ("Rope_01", 3) })
            Have(item, count);
        var coins = InventoryHelper.CountOf("coin");
        OpenBakery();
        game.Tap("Crafting(Clone)/Levels/Level1/Open/Buy");
        // That is most of the coins, so the player is asked.
        game.Tap("GenericDialog(Clone)/First");
        game.Run(4f);
        Assert.Equal((1, coins - 700, 0), (Bakery.GetLevel(), InventoryHelper.CountOf("coin"), InventoryHelper.CountOf("Nails_01")));
        // The bigger oven bakes two of everything.
        game.Tap(Cookie);
        Assert.Equal(2, SceneObject.FindFirst<CraftingDialog>()!.GetAmount());

        game.Drag(Bread, Oven);
        var job = Crafting.GetJobByName(Bakery.GetId())!;
        // 180 + 162 = 342 seconds for two loaves, and four of the 20 flour are used.
        Assert.Equal((2, 342, 16), (job.RewardCount, job.DurationInSeconds, InventoryHelper.CountOf("Flour_01")));
        game.Tap("Crafting(Clone)/Levels/Level0/Reached");
        game.Drag(Bread, Oven);
        // With the amount of level 0 chosen, the bigger oven bakes a single loaf again for two
        // flour: 16 - 2 = 14.
        Assert.Equal((1, 14), (Bakery.WaitingJobQueue[0].RewardCount, InventoryHelper.CountOf("Flour_01")));

        game.SaveAndRestart(3600);
        game.GoToTheFarm();
        game.Tap(Oven);
        game.Run(2f);
        // One tap hands out the first job with both its loaves; the single loaf stays in the oven.
        Assert.Equal((1, 2), (Bakery.GetLevel(), Made));

        // The amount is saved for each item, but the one chosen last applies to all.
        WorkshopManager.Instance!.RestoreFromBlobData(Json.ReadMap($$"""
            { "lastcraftamount": { "{{Bakery.GetId()}},Bread_01": 1, "{{Bakery.GetId()}},Cookie_01": 2 } }
            """)!);
        // ChosenAmount asks for the workshop alone: of the two saved entries the cookie's 2, which
        // comes last, beats the bread's 1.
        Assert.Equal(2, WorkshopManager.Instance.ChosenAmount(Bakery.GetId()));
        WorkshopManager.Instance.ChooseAmount(Bakery.GetId(), "Bread_01", 1);
        Assert.Equal(1, WorkshopManager.Instance.ChosenAmount(Bakery.GetId()));
    }

    [Fact]
    public void WhoOnlyLacksTheCoinsForABiggerBakeryReadsThatItIsCoins()
    {
        Have("Nails_01", 4);
        Have("Rope_01", 3);
        OpenBakery();
        game.Tap("Crafting(Clone)/Levels/Level1/Open/Buy");
        game.Run(1f);
        Assert.StartsWith("More coins needed: 200.", game.Text("BuyoutNotice(Clone)/Center"));
    }

    [Fact]
    public void WhatAnotherLevelLacksCostsWhatTheNoticeSaysAlsoWhenSomeOfItComesInMeanwhile()
    {
        const string Buy = "BuyoutNotice(Clone)/Buy";
        Have("coin", 700);
        Have("key", 100);
        OpenBakery();
        game.Tap("Crafting(Clone)/Levels/Level1/Open/Buy");
        game.Run(1f);
        var first = Price();
        Have("Nails_01", 4);
        game.Run(1f);
        var now = Price();
        // With the nails in hand the rope alone is still to be paid, so the price falls but stays
        // above zero.
        Assert.InRange(now, 1, first - 1);
        game.Tap(Buy);
        // The notice keeps its price after the tap, and the same number is taken from the 100 gems
        // below.
        Assert.Equal(now, Price());
        game.Run(4f);
        Assert.Equal((1, 100 - now), (Bakery.GetLevel(), InventoryHelper.CountOf("key")));

        int Price() => int.Parse(game.Text(Buy + "/Text"), CultureInfo.InvariantCulture);
    }

    /// <summary>The same key leads from a story to the workshop, so a player may press it once more.</summary>
    [Fact]
    public void TheSpaceKeyDoesNotPayForTheNextLevel()
    {
        foreach (var (item, count) in Bakery.LevelUpRequirements!)
            Have(item, count);
        // A rich player isn't asked before paying.
        Have("coin", 100_000);
        OpenBakery();
        game.Strike(Key.Space);
        game.Run(1f);
        Assert.Equal(0, Bakery.GetLevel());
    }

    /// <summary>Of three loaves, the first takes three minutes, the others four fifths of that.</summary>
    [Fact]
    public void TheBiggestBakeryBakesThreeLoavesInExactly468Seconds()
    {
        // LevelUpRequirements is null at the highest level, which ends the loop. The assertion on
        // the upgrade matters too: if one failed, the requirements would stay and the loop
        // wouldn't end.
        while (Bakery.LevelUpRequirements is { } costs)
        {
            foreach (var (item, count) in costs)
                Have(item, count);
            Assert.True(Bakery.PerformUpgrade());
        }
        OpenBakery();
        game.Tap("Crafting(Clone)/Levels/Level2/Reached");
        game.Drag(Bread, Oven);
        Assert.Equal(468, Crafting.GetJobByName(Bakery.GetId())!.DurationInSeconds);
    }

    [Fact]
    public void AFullBarnLeavesTheBreadInTheOven()
    {
        Bake();
        game.Skip(200);
        game.Run(1f);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);
        // Added straight to the inventory, which fills the barn past the point where a loaf still
        // fits.
        Have("Flour_01", 500);
        game.Tap(Oven);
        game.Run(1f);
        Assert.Equal(0, Made);
        Assert.Equal(CraftingState.Done, Crafting.GetState(Bakery.GetId()));
    }

    [Fact]
    public void DraggingAnIngredientToTheOvenStartsBakingAndUpdatesTheCounts()
    {
        OpenBakery();
        Assert.Equal("20/2", game.Text("Crafting(Clone)/Recipe/Requirement(Clone)/Good"));
        // Let go 30 units to the side, short of the oven, the ingredient starts nothing.
        game.Drag("Crafting(Clone)/Recipe/Ingredient(Clone)", new Vector2(30f, 0f));
        game.Run(1f);
        Assert.Null(Crafting.GetJobByName(Bakery.GetId()));
        game.Drag("Crafting(Clone)/Recipe/Ingredient(Clone)", Oven);
        game.Run(1f);
        Assert.Equal("Bread_01", Crafting.GetJobReward(Bakery.GetId()));
        Assert.Equal("18/2", game.Text("Crafting(Clone)/Recipe/Requirement(Clone)/Good"));
    }

    [Fact]
    public void ATapOnlyShowsTheRecipeEvenWhereACardLiesBeforeTheOven()
    {
        JourneySteps.All["level"]("36");
        Have("Cream_01", 2);
        Have("Blueberry_Jam_01", 1);
        // In this narrow window the card lies in front of the oven, so the tap could be taken for
        // a drop on it.
        game.Resize(960, 1080);
        Bakery.OnWorkshopTapped();
        game.Run(2f);
        game.Tap("Crafting(Clone)/Left/6/Good(Clone)");
        game.Run(1f);
        Assert.Equal("Birthday_Cake_01", SceneObject.FindFirst<CraftingDialog>()!.SelectedItem);
        Assert.Null(Crafting.GetJobByName(Bakery.GetId()));
    }

    [Fact]
    public void IngredientsDraggedToAFullOvenAreReturned()
    {
        const string First = "Crafting(Clone)/Recipe/Ingredient(Clone)";
        OpenBakery();
        // Three rounds fill the oven and its two waiting places; the fourth is refused, so three
        // times two flour is all that leaves the 20.
        for (var i = 0; i < 4; i++)
        {
            game.Drag(First, Oven);
            game.Run(1.5f);
        }
        Assert.Equal((2, 14), (Bakery.WaitingJobCount, InventoryHelper.CountOf("Flour_01")));
        Assert.All(SceneObject.FindAll<CraftingIngredientCell>(), static cell => Assert.Equal(1f, cell.Icon!.Alpha));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(90)]
    public void SellingAWorkshopDeliversFinishedGoodsAndReturnsTheIngredientsOfAllOthers(int nailsInTheBarn)
    {
        var flour = InventoryHelper.CountOf("Flour_01");
        OpenBakery();
        game.Drag(Bread, Oven);
        // The first loaf's flour is spent for good, because that loaf is delivered; the two others
        // are refunded, so the sale must bring the count back to this number.
        var flourLeft = InventoryHelper.CountOf("Flour_01");
        game.Drag(Bread, Oven);
        game.Drag(Bread, Oven);
        game.Tap("Crafting(Clone)/Corner/Close");
        game.SaveAndRestart();
        game.GoToTheFarm();
        Crafting.GetJobByName(Bakery.GetId())!.CompletesAtTime = WQTime.CurrentUnix();
        game.Run(2f);
        // Read now, because Bakery gives null once the workshop is sold.
        var id = Bakery.GetId();
        Assert.NotNull(Crafting.PeekFirstCompletedJob(id));

        InventoryHelper.Currency!.Add("Nails_01", nailsInTheBarn);
        var experience = OneSave.Held("xp");
        var told = 0;
        WQGameNotifications.CraftingJobDone += (_, _) => told++;
        EntityPlacementController.Instance!.SelectEntity(Bakery.Owner, sellEnabled: true);
        EntityPlacementController.Instance.Sell();
        Assert.EndsWith("\nYou also get back the ingredients of unfinished goods.", game.Text("GenericDialog(Clone)/Description"));
        // If the program is killed, the saved game has either the bakery or what came out of it.
        OneSave.Check(
            game, EntityPlacementController.Instance.OnSellConfirm, static () => (WQEntitiesManager.GetWorldEntitiesByProtoId(Oven).Count, OneSave.Purse));
        Assert.Equal((1, 1, CraftingState.Idle), (Made, told, Crafting.GetState(id)));
        Assert.True(InventoryHelper.CountOf("xp") > experience);
        // If the first loaf had cost nothing, the check below would pass even for a refund of
        // everything.
        Assert.True(flourLeft < flour);
        Assert.Equal(flourLeft, InventoryHelper.CountOf("Flour_01"));
        Assert.Null(WorkshopCollect.GetInstanceById(id));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheQuestionBeforeASaleNamesTheLossOfWhatThePlayerPaidForTheWorkshop(bool isLevel)
    {
        OpenBakery();
        Have("key", 50);
        // Two ways to have paid: the missing materials of a level bought with gems, or an extra
        // queue place. Either has to bring up the same sentence.
        if (isLevel)
            Assert.True(Bakery.PerformUpgrade(agreedPrice: 50));
        else
            game.Tap("Crafting(Clone)/Queue/Buy");
        game.Drag(Bread, Oven);
        game.Tap("Crafting(Clone)/Corner/Close");
        game.Run(1f);
        EntityPlacementController.Instance!.SelectEntity(Bakery.Owner, sellEnabled: true);
        EntityPlacementController.Instance.Sell();
        Assert.EndsWith("\nWhat you paid for its level and its queue is lost.", game.Text("GenericDialog(Clone)/Description"));
        game.Tap("GenericDialog(Clone)/Buttons/Second");
    }

    /// <summary>
    /// Far from its target the counter moves by 2, near it by 1: from 10 to 20 it goes 12, 14, 16
    /// and then singly from 17. The same holds downwards. Starting at 0 it shows the target at
    /// once.
    /// </summary>
    [Theory]
    [InlineData(10, 20, new[] { 12, 14, 16, 17, 18, 19, 20 })]
    [InlineData(20, 10, new[] { 18, 16, 14, 13, 12, 11, 10 })]
    [InlineData(0, 20, new[] { 20 })]
    public void ARequirementCounterStepsToItsNewNumber(int shown, int target, int[] steps)
    {
        foreach (var step in steps)
            Assert.Equal(step, shown = CraftingRequirementCell.NextNumber(shown, target));
    }

    /// <summary>A player who wants more than is being baked is led to the open window; one who wants no more is told when it is ready.</summary>
    [Fact]
    public void BreadCountsAsInTheWorksOnlyOnceEnoughIsBeingBaked()
    {
        Bake();
        // One loaf is baking, so a wish for two isn't covered yet and there is no reason to wait.
        Assert.Null(WorkshopCollect.DelayOf("Bread_01", 2));
        Assert.StartsWith("In the works", WorkshopCollect.DelayOf("Bread_01", 1)?.Words);
        GameActionUtils.GotoCrafting("Bread_01");
        game.Run(1f);
        Assert.True(Bakery.IsCraftingDialogOpen);
        game.Drag(Bread, Oven);
        game.Run(1f);
        Assert.StartsWith("In the works", WorkshopCollect.DelayOf("Bread_01", 2)?.Words);
    }

    [Fact]
    public void ABusyOvensDialogFinishesTheBreadForGems()
    {
        Bake();
        Have("key", 5);
        var price = Bakery.PriceToFinish;
        Bakery.PopGenericFastFinishDialog(null);
        game.Run(1f);
        game.Tap("GenericDialog(Clone)/First");
        game.Run(2f);
        Assert.Equal((5 - price, 1), (InventoryHelper.CountOf("key"), Made));
    }

    private static void Have(string item, int count) => InventoryHelper.Currency!.Add(item, count, "test");

    /// <summary>
    /// Call it while no finished goods lie in the oven, because a tap hands those out instead of
    /// opening the dialog. The last run gives the dialog time to settle.
    /// </summary>
    private void OpenBakery()
    {
        game.Tap(Oven);
        game.WaitFor("Crafting(Clone)");
        game.Run(2f);
    }

    /// <summary>
    /// Leaves one loaf baking for 180 seconds with the dialog closed; it isn't collected here, so a
    /// test passes the time itself.
    /// </summary>
    private void Bake()
    {
        OpenBakery();
        game.Drag(Bread, Oven);
        game.Tap("Crafting(Clone)/Corner/Close");
        game.Run(2f);
    }
}
