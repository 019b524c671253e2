/*
 * Checks that farm lessons survive interruptions: the arrow returns after a trip to the market,
 * and speakers wait until the player is where their words make sense. Each test gets a game of its
 * own with a new farm, because quests, items and land are changed for good. The constructor marks
 * the tutorial quests complete and goes to the farm; a test then starts or completes the quests it
 * is about. Results are read from BouncyArrow.Target, the active toaster and FTUENotifDialog.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>Players who leave a lesson for something else find it again where it was.</summary>
[Trait("Process", "Streets")]
public sealed class LeftLessonTests : IDisposable
{
    /// <summary>
    /// Name of the store button in the farm HUD, as found in BouncyArrow.Target when a lesson sends
    /// the player shopping.
    /// </summary>
    private const string Store = "btn-hud-generalStore";

    /// <summary>
    /// Created for each test instead of shared as a fixture, and therefore disposed of by this
    /// class.
    /// </summary>
    private readonly StartedGame started = new(isFarmNew: true);
    private readonly GameDriver game;

    public LeftLessonTests()
    {
        game = started.Play;
        // With all tutorial quests complete, none of them competes for the arrow with the one a
        // test starts.
        foreach (var quest in WQProtoDatabase.All<ProtoQuest>().Where(static quest => quest.id.Contains("FTUE_")))
            quest.runtimeState = ProtoQuestState.Complete;
        JourneySteps.All["level"]("3");
        JourneySteps.All["have"]("coin 5000");
        game.GoToTheFarm();
    }

    public void Dispose() => started.Dispose();

    [Theory]
    [InlineData("FTUE_PHASE2_01", Store)]
    // There is no mill to learn at: the player may have sold it.
    [InlineData("FTUE_PHASE2_03", Store)]
    [InlineData("FTUE_PHASE3_01", Store)]
    [InlineData("FTUE_PHASE1_03", "Tree_Stump_01")]
    // There is wheat to reap, but nothing is sown: the player may have sold the field where it grew.
    [InlineData("FTUE_PHASE1_01-1", "Wheat_Crop_01")]
    public void TheArrowOfALessonStaysOnTheFarmAndComesBackAfterOtherThings(string lesson, string target)
    {
        var quest = WQQuestManager.Instance!.GetQuest(lesson)!;
        WQQuestManager.Instance.StartQuest(quest);
        // A quest without tasks leaves the player nothing to complete, so it is completed here,
        // and the arrow has to be there all the same.
        if (quest.tasks.Length == 0)
            WQQuestManager.Instance.CompleteQuest(quest, shouldGrantRewards: true);
        ExpectArrow("The lesson points at nothing");

        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        // The target is on the farm, so in the market the arrow must be gone, not just out of
        // view.
        Assert.Null(BouncyArrow.Target);
        game.GoToTheFarm();
        ExpectArrow("The arrow is lost on the way back");

        GiveBackAHen();
        ExpectArrow("The arrow is lost after something was given back");

        // Another helper borrows the arrow and hides it again; the lesson has to take it back by
        // itself.
        QuestHelp.PointAt(GameActionUtils.FindInWorld("Order_Board_01")!);
        QuestHelp.HideArrow(frozen: true);
        ExpectArrow("The arrow is lost after another one");

        // Compares only the start of the name, as objects in the world may carry more than their
        // id. Without a target the comparison yields null, which is not true, so the wait goes on
        // for up to 30 seconds.
        void ExpectArrow(string complaint) =>
            game.WaitFor(() => BouncyArrow.Target?.Name.StartsWith(target, StringComparison.Ordinal) == true, complaint, 30f);
    }

    /// <summary>The lesson waits until the player has a mill, and all later ones wait for it.</summary>
    [Fact]
    public void APlayerWhoSoldTheMillBeforeItsLessonIsLedToANewOne()
    {
        // The inventory gets a windmill while none is placed on the farm, so the lesson has to
        // lead to the store.
        InventoryHelper.AddItem("items", "Windmill_01", 1, "");
        WQQuestManager.Instance!.StartQuest(WQQuestManager.Instance.GetQuest("FTUE_PHASE2_01")!);
        game.WaitFor(static () => BouncyArrow.Target?.Name == Store, "The lesson points at nothing", 30f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheViewFollowsTheArrowOnlyWhenThatDisturbsNobody(bool isLed)
    {
        const string Board = "Order_Board_01";
        OnTheFarm.Go(static () => WQRtsCameraController.FocusCameraAt(GameActionUtils.FindInWorld(Board)!.Position + new Vector3(-2500f, 0f, 0f), null));
        // The shorter run leaves the player still being led when the arrow appears; the longer one
        // lets that pass first.
        game.Run(isLed ? 12f : 50f);
        var view = Camera.Main!.Owner.Position;
        for (var second = 0; second < 6; second++)
        {
            // A hand on its way to the next click.
            if (!isLed)
                InputQueue.Add(new InputEvent(InputKind.PointerMove, Pointer.Position + Vector2.One));
            game.Run(1f);
            if (second == 0)
                WQActionManager.Instance!.Execute([new WQProtoAction { actionType = nameof(ShowWorldArrowAction), param4 = Board }]);
        }
        Assert.Equal((Board, view), (BouncyArrow.Target?.Name, Camera.Main.Owner.Position));
        game.Run(6f);
        Assert.Equal(isLed, Camera.Main.Owner.Position == view);
    }

    [Fact]
    public void APlayerWithoutStumpsIsLedToOtherDebrisOnTheirLand()
    {
        // Removes the stumps on the player's own land one after another, until the search finds
        // none or only one in the wild. DestroyNow matters here: a stump that lingered could be
        // found again and keep the loop going.
        while (LessonTarget.Find("Tree_Stump_01") is { } stump && !LandExpansionManager.IsWild(stump.Position))
            SceneObject.DestroyNow(stump);
        WQQuestManager.Instance!.StartQuest(WQQuestManager.Instance.GetQuest("FTUE_PHASE1_03")!);
        game.WaitFor(static () => BouncyArrow.Target != null, "The lesson points at nothing", 30f);
        Assert.False(LandExpansionManager.IsWild(BouncyArrow.Target!.Position));
    }

    [Fact]
    public void TheFirstArrowAtTheMillDoesNotPointAtTheFieldWhileThePresentOfWheatIsOnItsWay()
    {
        JourneySteps.All["place"]("Windmill_01");
        // With no wheat in stock the lesson has to hand some out, which is the time when the arrow
        // could stray to the field.
        JourneySteps.All["have"]("Wheat_01 0");
        WQQuestManager.Instance!.StartQuest(WQQuestManager.Instance.GetQuest("FTUE_PHASE2_03")!);
        // Stops at the first target of any kind, so even a brief wrong arrow fails the check
        // below.
        game.WaitFor(static () => BouncyArrow.Target != null, "The lesson points at nothing", 30f);
        Assert.StartsWith("Windmill_01", BouncyArrow.Target!.Name);
    }

    [Fact]
    public void TheArrowToTheStoreRestsWhileThePlayerCanPayNothingThere()
    {
        var hens = WQQuestManager.Instance!.GetQuest("FTUE_PHASE3_01")!;
        WQQuestManager.Instance.CompleteQuest(hens, shouldGrantRewards: true);
        game.WaitFor(IsShown, "The lesson points at nothing", 30f);
        // Sets the number of coins and does not add to it: the 5000 from the constructor drop to
        // 20, too few for the arrow to stay.
        JourneySteps.All["have"]("coin 20");
        game.Run(3f);
        Assert.False(IsShown());
        JourneySteps.All["have"]("coin 100");
        // The arrow was hidden when the game was saved, so after the restart it must be worked out
        // anew from the quest and the 100 coins.
        game.SaveAndRestart();
        game.GoToTheFarm();
        game.WaitFor(IsShown, "The arrow is lost after a restart", 30f);

        static bool IsShown() => BouncyArrow.Target?.Name == Store;
    }

    [Fact]
    public void APlayerWhoOnlyLooksInOnTheFarmHearsNobodyFromThereInTheMarket()
    {
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        WQQuestManager.Instance!.StartQuest(WQQuestManager.Instance.GetQuest("FTUE_PHASE1_01")!);
        // Tab goes to the farm and, 1.3 seconds later, back again, before the lesson has begun to
        // speak. Six seconds in the market then have to pass without a word.
        game.Strike(Key.Tab);
        game.Run(1.3f);
        game.Strike(Key.Tab);
        game.Run(6f);
        Assert.Equal((true, false), (MarketHud.Instance!.Owner.ActiveInHierarchy, FTUENotifDialog.IsShown));
        game.GoToTheFarm();
        game.WaitFor(static () => FTUENotifDialog.IsShown, "The lesson never begins");
        FTUENotifDialog.HideDialog();
    }

    [Fact]
    public void APlayerWhoGoesToTheFarmBeforeTheLastWordsInTheMarketMeetsTobias()
    {
        // The constructor completed these quests, so they are reset for the guide to have
        // something to begin.
        foreach (var lesson in (string[])["QST_FTUE_SuperMarket_05", "QST_FTUE_SuperMarket_08", "FTUE_PHASE1_01"])
            WQQuestManager.ResetQuest(WQQuestManager.Instance!.GetQuest(lesson)!);
        FTUEManager.BeginFarmGuide();
        game.WaitFor(static () => FTUENotifDialog.IsShown, "Nobody comes");
        Assert.Equal(Label.Localise("Quest:FTUE_Farm_Hello"), FTUENotifDialog.Instance!.BodyText.Text);
        FTUENotifDialog.HideDialog();
    }

    [Fact]
    public void AdviceIsGivenOnTheFarmOneByOneAndWaitsForThePlayer()
    {
        const string Hens = "FTUE_Farm_Hens", Bake = "FTUE_Farm_Bake";
        foreach (var lesson in (string[])["FTUE_PHASE3_01", "FTUE_PHASE4_01"])
            WQQuestManager.Instance!.CompleteQuest(WQQuestManager.Instance.GetQuest(lesson)!, shouldGrantRewards: true);
        game.WaitFor(static () => IsHeard(Hens), "Nobody speaks of hens");
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        // Looks every half second for 15 seconds, because advice given in the market could be gone
        // again by the end of a single long run.
        for (var end = Clock.Time + 15f; Clock.Time < end; game.Run(0.5f))
            Assert.False(IsHeard(Bake), "Somebody speaks of the farm in the market");
        game.GoToTheFarm();
        game.WaitFor(static () => IsHeard(Bake), "Nobody speaks of the oven");
    }

    [Fact]
    public void NobodySpeaksOfAStumpInTheMarketToAPlayerWhoLeftJustBefore()
    {
        const string Clear = "FTUE_Farm_Clear";
        var lesson = WQQuestManager.Instance!.GetQuest("FTUE_PHASE1_03")!;
        WQQuestManager.Instance.StartQuest(lesson);
        // Waits until the start sequence has reached its WaitAction, so the player leaves just
        // before the words. While there is no sequence yet, the condition is simply false.
        game.WaitFor(() => lesson.onStartActionSequence?.cur_Action is WaitAction, "There are no tools");
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(4f);
        // In the market neither the words nor the arrow may appear; both have to come after the
        // return.
        Assert.Equal((false, null), (IsHeard(Clear), BouncyArrow.Target));
        game.GoToTheFarm();
        game.WaitFor(static () => IsHeard(Clear), "Nobody speaks of the stump");
        game.WaitFor(static () => BouncyArrow.Target != null, "Nothing points at it");
    }

    [Fact]
    public void TheBakersBreadIsThereWhenTobiasSpeaksOfIt()
    {
        var before = StoreHouseManager.storageTotalCount;
        WQQuestManager.Instance!.StartQuest(WQQuestManager.Instance.GetQuest("FTUE_Shop_Bread")!);
        game.WaitFor(static () => IsHeard("FTUE_Shop_Bread"), "Tobias says nothing");
        // Checked as soon as the line is heard, so the six goods must have arrived before the
        // words and not after them.
        Assert.Equal(before + 6, StoreHouseManager.storageTotalCount);
    }

    [Fact]
    public void NobodyIsAskedToFillACoolerThatIsBeingUpgraded()
    {
        game.Tap("Farm_HUD(Clone)/Market");
        game.Tap("Shelves/Shelf1001");
        game.Tap("Buttons/Upgrade");
        game.Tap("ShelfUpgradePanel(Clone)/Buy");
        game.WaitFor(static () => SuperMarketMgr.Instance.GetShelfDataById(1001)!.state == MarketShelfState.Upgrade, "Nothing is upgraded");
        // Clears the mark that the lessons are over, so that the two started below can speak.
        Prefs.SetInt(Lessons.AreOver, 0);
        JourneySteps.All["lessons"]("SuperMarket_03");
        JourneySteps.All["lessons"]("SuperMarket_04");
        game.WaitFor(static () => FTUENotifDialog.IsShown, "Nobody speaks", 30f);
        // Looks at whatever is said first, so a request to fill the shelf under upgrade would fail
        // here.
        Assert.Equal(GameText.Of("MarketFtueSpeechBubble_3_3"), FTUENotifDialog.Instance!.BodyText.Text);
    }

    [Fact]
    public void EscapeGoesOnWhileSomebodyWaitsForThat()
    {
        FTUENotifDialog.ShowText("Look there!", "", "magnus");
        var reading = WQActionManager.Instance!.Execute([new WQProtoAction { actionType = nameof(WaitAction), param1 = "20" }])!;
        game.WaitFor(static () => FTUENotifDialog.OffersNext, "The speaker never waits");
        game.Strike(Key.Escape);
        // Far less than the 20 seconds of the WaitAction, so only the key can have completed it.
        // The same press must also leave Fold.Current null.
        game.Run(0.1f);
        Assert.Equal((true, null), (reading.IsComplete(), Fold.Current));
        FTUENotifDialog.HideDialog();
    }

    /// <summary>
    /// True while the current toaster shows the localised text of this line. With no living toaster
    /// the left side is null and the answer is false.
    /// </summary>
    private static bool IsHeard(string line) =>
        WQToaster.ActiveToaster.Alive()?.Get<InfoToaster>()?.Description == Label.Localise("Quest:" + line);

    /// <summary>
    /// Buys a hen and presses Escape while it waits to be placed, which gives it back. It returns
    /// without waiting, so the caller has to wait for the arrow.
    /// </summary>
    private void GiveBackAHen()
    {
        const string Hen = "Chicken_Basic_01";
        Market.OpenDialog(Hen);
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        game.Tap($"Market(Clone)/{SceneObject.FindAll<MarketCard>().Find(static card => card.ItemId == Hen)!.Owner.Name}/Buy");
        game.WaitFor("Placement_HUD(Clone)");
        game.Run(1f);
        game.Strike(Key.Escape);
    }
}
