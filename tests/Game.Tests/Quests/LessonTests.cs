/*
 * Checks that lessons limit what the player can do only as long as needed, and that speaker,
 * arrow, windows, pause menu and customers do not get in each other's way. The tests share one
 * game and often set quest states, rails or the speaker directly instead of playing up to that
 * point. Many therefore begin by closing dialogs and end by hiding the speaker, removing the arrow
 * or leaving the rails. A new test has to do the same, or the next one meets a locked pointer or a
 * stray arrow.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>Lessons lead the player step by step, and always let go again.</summary>
[Trait("Process", "Streets")]
public sealed class LessonTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void ALessonInterruptedByARestartEventuallyReleasesThePlayer()
    {
        // The window is opened before the lessons are started, so the first one has something to
        // wait for.
        JourneySteps.All["open"]("Help");
        JourneySteps.All["lessons"]("");
        game.Run(1f);
        Assert.False(FTUEManager.IsOnRails(), "The first lesson begins behind a window");
        game.Tap("Help(Clone)/Close");
        game.Run(45f);
        Assert.True(FTUEManager.IsOnRails());
        // Saves in the middle of a lesson, while the player is on rails, which is the state that
        // could be restored without anything to end it.
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        // Nobody taps anything for these 400 seconds, so the lessons have to let go without the
        // player's help.
        game.Run(400f);
        Assert.False(FTUEManager.IsOnRails());
        Assert.Null(Pointer.Allows);
        Assert.True(MarketGuideManager.IsQuestCompleted("QST_FTUE_SuperMarket_05"));
        game.Tap("Market_HUD(Clone)/Storehouse");
        game.Tap("StoreHousePanel(Clone)/Close");
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void AWindowThatOpensDuringALessonCanBeClosed()
    {
        const string Lesson = "QST_FTUE_SuperMarket_04";
        JourneySteps.All["open"]("Help");
        SuperMarket.Instance!._quest = WQQuestManager.Instance!.GetQuest(Lesson);
        SuperMarket.Instance._quest!.runtimeState = ProtoQuestState.Active;
        // The sequence first waits for all windows to close and only then ends the quest. If the
        // limit on clicks also blocked the window's Close button, each would wait for the other
        // for ever.
        WQActionManager.Instance!.Execute(
            [new() { actionType = "WaitForAllDialogsClosedAction" }, new() { actionType = "ForceEndQuestAction", param1 = Lesson }]);
        FTUEManager.SetOnRails(true);
        game.Run(0.5f);
        // Makes sure that clicks really are limited, or the tap below would prove nothing.
        Assert.NotNull(Pointer.Allows);
        game.Tap("Help(Clone)/Close");
        game.WaitFor(static () => !FTUEManager.IsOnRails(), "The player stays locked in");
    }

    [Fact]
    public void EscapeInAWindowOfALessonIsAnsweredInFrontOfTheDarkVeil()
    {
        JourneySteps.All["open"]("Help");
        FTUEManager.SetOnRails(true);
        // Back is pressed with a window open and the player on rails. The rails are lifted again
        // before the checks, so a failure does not leave later tests locked in.
        WQHardware.Singleton.RespondToBackButton();
        FTUEManager.SetOnRails(false);
        var notice = WQToaster.ActiveToaster!.Get<InfoToaster>()!;
        // The notice has to be on the lesson layer, or the veil would cover it.
        Assert.Equal((GameText.Of("Toaster_BackButtonDisabled"), LessonOverlay.Layer), (notice.Description, notice.Owner.Layer));
        JourneySteps.For(game)["close-dialogs"]("");
    }

    [Fact]
    public void ALessonWaitsWhileThePlayerIsInTheGamesMenu()
    {
        const string Sign = "Storehouse";
        JourneySteps.For(game)["close-dialogs"]("");
        var lesson = SuperMarket.Instance!._quest = WQQuestManager.Instance!.GetQuest("QST_FTUE_SuperMarket_04")!;
        lesson.runtimeState = ProtoQuestState.Active;
        FTUENotifDialog.ShowText("Look there!", "", "magnus");
        // The step completes only with a tap on the Storehouse sign, so everything done in the
        // menu must leave it open.
        var step = WQActionManager.Instance!.Execute(
            [new() { actionType = nameof(MarketLimitInteractionAction), param1 = Sign, param2 = "tap", param3 = "5" }])!;
        FTUEManager.SetOnRails(true);
        game.Run(1f);
        // The menu can be opened by key or by button, and the lesson has to survive both, one
        // after the other.
        Action[] ways = [() => game.Strike(Key.Escape), () => game.Tap("Market_HUD(Clone)/Menu")];
        foreach (var open in ways)
        {
            open();
            game.Run(0.5f);
            // Tries the key of a window while the menu is open; no window may come up.
            game.Strike(Key.I);
            game.Run(4f);
            Assert.Null(WQUIManager.Instance!.TopWindow);
            game.Tap("Market_HUD(Clone)/Pause/Settings");
            game.Run(4f);
            game.Strike(Key.Escape);
            game.Run(0.5f);
            // After the settings are closed, no window is left, the step still waits and the arrow
            // is back on the sign.
            Assert.Equal((null, false, Sign), (WQUIManager.Instance.TopWindow, step.IsComplete(), BouncyArrow.Target?.Name));
        }
        game.Tap("Market_HUD(Clone)/" + Sign);
        Assert.True(step.IsComplete());
        FTUENotifDialog.HideDialog();
        // Puts quest, rails and dialogs back, as the next test plays in the same game.
        lesson.runtimeState = ProtoQuestState.Complete;
        FTUEManager.SetOnRails(false);
        JourneySteps.For(game)["close-dialogs"]("");
    }

    [Fact]
    public void SignsThatALessonHasSentAwayStayAwayAfterALookAtTheSettings()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        // HideHUD sends the signs away, and the WaitAction keeps the sequence going for five more
        // seconds.
        WQActionManager.Instance!.Execute([new() { actionType = nameof(HideHUD) }, new() { actionType = nameof(WaitAction), param1 = "5" }]);
        game.Run(1f);
        game.Strike(Key.Escape);
        game.Run(0.5f);
        game.Tap("Market_HUD(Clone)/Pause/Settings");
        // Ten seconds are twice the lesson's wait. If the wait ran on behind the settings, it
        // would be over and the signs would be back, so AreAway also shows that the lesson stood
        // still.
        game.Run(10f);
        game.Strike(Key.Escape);
        game.Run(2f);
        Assert.True(AreAway());
        game.WaitFor(static () => !AreAway(), "The signs never come back");

        static bool AreAway() => MarketHUDTweenManager.Instance!.beenTweenOut;
    }

    [Fact]
    public void AShelfsMenuClosesWhenALessonBeginsAsItCouldHoldItUpForEver()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.Tap("Shelves/Shelf1001");
        game.WaitFor(static () => MarketShelf.IsMenuOpen, "The shelf has no menu");
        ForcedQuestFlowState.activateState();
        // Checked without running a frame, so the menu has to close within activateState itself.
        Assert.False(MarketShelf.IsMenuOpen);
        ForcedQuestFlowState.Leave();
    }

    [Fact]
    public void InTheFirstLessonsOneThingIsToldAtATime()
    {
        // Inactive objects are included, as the news mark of the book may be hidden at this time.
        var book = game.WaitFor("Market_HUD(Clone)/Book").GetInChildren<QuestDoinker>(includeInactive: true)!;
        JourneySteps.All["stock"]("");
        JourneySteps.All["lessons"]("");
        // Clears the flag so that the loop below has an end to reach; with the flag still set it
        // would stop at once.
        InventoryHelper.SetFlag(FTUEManager.IS_FTUE_COMPLETE, 0);
        game.WaitFor(() => !book.tongue.Active, "Older news stays out");
        var (spoke, wasSpeaking, talked) = (0, false, new HashSet<MarketNpcBubble>());
        // Looks at every frame: between two sentences of the guide, somebody may begin to talk.
        for (var end = Clock.Time + 400f; !FTUEManager.IsFTUEComplete() && Clock.Time < end; game.Run(1f / 60f))
        {
            Assert.False(book.tongue.Active, "The book has news before its time");
            var talking = SceneObject.FindAll<MarketNpcBubble>().Where(static bubble => bubble.Owner.ActiveInHierarchy).ToHashSet();
            // Bubbles that were open when the guide began may stay, but no new one may join. If A
            // talks in the frame the guide starts, A alone passes in the next frame, while A and B
            // fail. The guide's first frame is not checked, as wasSpeaking is still false then.
            if (FTUENotifDialog.IsShown && wasSpeaking)
                Assert.True(talking.IsSubsetOf(talked), "Somebody talks while the guide speaks");
            (wasSpeaking, talked) = (FTUENotifDialog.IsShown, talking);
            spoke += wasSpeaking ? 1 : 0;
        }
        // Over 100 frames of speech are required, so a guide who never spoke cannot pass the loop
        // unnoticed.
        Assert.True(FTUEManager.IsFTUEComplete() && spoke > 100);
    }

    [Fact]
    public void ALessonWaitsForTheEndOfACelebration()
    {
        const string Lesson = "SuperMarket_05";
        JourneySteps.For(game)["close-dialogs"]("");
        // Leaves no other lesson open that could speak in place of the one under test.
        foreach (var quest in WQProtoDatabase.All<ProtoQuest>().Where(static quest => quest.id.Contains("FTUE_")))
            quest.runtimeState = ProtoQuestState.Complete;
        Prefs.SetInt("skipQuest", 0);
        // Asks for the level after the present one, so there is a rise to celebrate whatever
        // earlier tests have reached. At level 3 the command is "praise 4".
        JourneySteps.All["console"]($"praise {MarketConfManager.instance!.GetPriseLevel(SuperMarketMgr.Instance.mPrise) + 1}");
        game.WaitFor(IsCelebrating, "Nobody celebrates the new praise level");
        JourneySteps.All["lessons"](Lesson);
        game.WaitFor(static () => FTUENotifDialog.IsShown, "The lesson never begins", 30f);
        // The wait ends as soon as the speaker appears, so this catches a lesson that begins over
        // the celebration.
        Assert.False(IsCelebrating());
        game.WaitFor(static () => MarketGuideManager.IsQuestCompleted("QST_FTUE_" + Lesson), "The lesson never ends", 90f);

        static bool IsCelebrating() => MarketHud.Instance!.LevelUpShow!.Owner.ActiveInHierarchy;
    }

    /// <summary>
    /// Sowing that has begun proves a visit to the farm as well as sowing that is complete.
    /// </summary>
    [Theory]
    [InlineData(ProtoQuestState.Active)]
    [InlineData(ProtoQuestState.Complete)]
    public void APlayerWhoHasBeenToTheFarmIsNotIntroducedToIt(ProtoQuestState sowing)
    {
        const string WayToFarm = "QST_FTUE_SuperMarket_08";
        WQQuestManager.Instance!.GetQuest("FTUE_PHASE1_01")!.runtimeState = sowing;
        InventoryHelper.SetFlag("OpenedBook", 1);
        JourneySteps.All["praise"]("100");
        JourneySteps.All["stock"]("");
        Prefs.SetInt("skipQuest", 0);
        JourneySteps.All["lessons"]("SuperMarket_08");
        var isTold = false;
        // The condition also notes on each poll whether the speaker is shown. A single look at the
        // end would miss words that had come and gone.
        game.WaitFor(() =>
        {
            isTold |= FTUENotifDialog.IsShown;
            return MarketGuideManager.IsQuestCompleted(WayToFarm);
        }, "The lesson never ends", 90f);
        Assert.False(isTold);
    }

    [Fact]
    public void LaterLessonsKeepPointingWhileThePlayerDoesOtherThings()
    {
        JourneySteps.All["praise"]("2000");
        JourneySteps.All["have"]("coin 90000");
        JourneySteps.All["stock"]("");
        // Takes each market entry that has a lesson, so new entries of that kind are covered
        // without a change here.
        foreach (var entry in HudEntry.All.OfType<MarketEntry>().Where(static entry => entry.Lesson is not null))
        {
            var lesson = "QST_FTUE_SuperMarket_" + entry.Lesson;
            // Completes all tutorial quests again in each round, so that only the lesson of this
            // entry can point.
            foreach (var other in WQProtoDatabase.All<ProtoQuest>().Where(static quest => quest.id.Contains("FTUE_")))
                other.runtimeState = ProtoQuestState.Complete;
            Prefs.SetInt("skipQuest", 0);
            JourneySteps.All["lessons"](lesson);
            game.WaitFor(() => BouncyArrow.Target?.Name == entry.Name, "Nobody points at " + entry.Name, 60f);
            // These lessons only point: the player is not on rails and may click anything.
            Assert.Equal((false, true), (FTUEManager.IsOnRails(), Pointer.Allows is null));
            game.Run(1f);
            game.Tap("Market_HUD(Clone)/Storehouse");
            game.Run(1f);
            game.Tap("StoreHousePanel(Clone)/Close");
            game.Run(2f);
            // After a visit to another window the arrow is back at the entry, but the speaker does
            // not repeat himself.
            Assert.Equal((entry.Name, false), (BouncyArrow.Target?.Name, FTUENotifDialog.IsShown));
            entry.Choose();
            game.Run(1f);
            // The entry's name stands on both sides only to show in a failure message which round
            // went wrong.
            Assert.Equal((entry.Name, false, true), (entry.Name, BouncyArrow.IsAttached(), MarketGuideManager.IsQuestCompleted(lesson)));
            // Choosing an entry may leave the editor or a window open, which would disturb the
            // next round.
            MarketNotifications.RaiseDecorateEditorMode(false);
            WQUIManager.Instance!.CloseAllDialogs(immediately: false);
            game.Run(2f);
        }
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void TheEnergyCounterAppearsWithItsExplanationAndStays()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        JourneySteps.All["lessons"]("SuperMarket_07");
        // Takes energy away and gives one unit back, so the callback runs while there is too
        // little for a rush hour.
        SuperMarketMgr.AddEnergy(-MarketConst.burstNeedEnergy, excuteCallback: true);
        SuperMarketMgr.AddEnergy(1, excuteCallback: true);
        game.Run(1f);
        Assert.False(IsShown());
        // Nobody is sent into a rush hour with empty shelves.
        SuperMarket.Instance!.shelfList.ForEach(static shelf => shelf.FTUEClearGoods());
        // Now there is enough energy but the shelves are empty, so the counter stays hidden until
        // FullMarket.Stock fills them.
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
        game.Run(2f);
        Assert.False(IsShown());
        FullMarket.Stock();
        game.WaitFor(IsShown, "The energy isn't counted", 10f);
        // Uses the energy up before the restart. The counter must then be shown because it was
        // explained once, not because the bar is full.
        SuperMarketMgr.AddEnergy(-MarketConst.burstNeedEnergy, excuteCallback: true);
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.Run(1f);
        Assert.True(IsShown());

        static bool IsShown() => MarketHud.Instance!.energyCounter.Active;
    }

    [Fact]
    public void AFullEnergyBarAndEmptyStockAreExplainedByShortNotices()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        // Counted first, as the explanation of the energy bar has to bring at least 50 coins.
        var coins = InventoryHelper.CountOf("coin");
        // The bar may fill while a window is open.
        Expect("SuperMarket_07", "7_1", () =>
        {
            WQUIManager.Instance!.OpenCustomDialog<StoreHousePanel>();
            SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
            game.Run(1f);
            JourneySteps.For(game)["close-dialogs"]("");
        });
        Assert.True(InventoryHelper.CountOf("coin") >= coins + 50);

        // Asking for int.MaxValue takes out whatever is in stock. With shelf 1001 emptied as well,
        // the restock below finds nothing to put in.
        StoreHouseManager.removeFromStorage(MarketConfManager.instance!.GetGoodDataById(1000)!, int.MaxValue);
        SuperMarket.Instance!.shelfList.Find(static shelf => shelf.shelfId == 1001)!.FTUEClearGoods();
        JourneySteps.All["lessons"]("StorageHouse_2");
        game.Tap("Shelves/Shelf1001");
        game.Tap("menu(Clone)/Restock");
        Expect("StorageHouse_1", "Storage_1", () => game.Tap("RestockPanel(Clone)/Cards/Card(Clone)1f95b"));
        Assert.NotNull(SceneObject.FindFirst<StoreHousePanel>());
        JourneySteps.For(game)["close-dialogs"]("");
        game.Run(1f);

        // Starts the lesson, then runs the step that should set it off, and waits up to 10 seconds
        // for a toaster with exactly these words. The lesson must be complete by the time they are
        // read.
        void Expect(string lesson, string words, Action begin)
        {
            JourneySteps.All["lessons"](lesson);
            begin();
            var said = GameText.Of("MarketFtueSpeechBubble_" + words);
            game.WaitFor(() => game.Find("InfoToaster(Clone)/Line")?.Get<Label>()?.Text == said, "Nobody says: " + said, 10f);
            Assert.True(MarketGuideManager.IsQuestCompleted("QST_FTUE_" + lesson));
        }
    }

    [Fact]
    public void ALessonsSpeakerNeverCoversWhatTheArrowPointsAt()
    {
        var speaker = FTUENotifDialog.Instance!;
        FTUENotifDialog.ShowText("Look there!", "", "magnus");
        var hud = game.Find("Market_HUD(Clone)")!;
        var place = new SceneObject("Place", hud);
        BouncyArrow.AttachArrow(place, ArrowDirection.Down, 0f, 0f);
        Vector3[] places = [new(400f, 200f, 0f), new(-450f, -200f, 0f), new(0f, -300f, 0f), new(400f, -300f, 0f)];
        // He stays, goes to the other corner, or moves up.
        Assert.Equal([(0f, 0f), (350f, 0f), (0f, 340f), (0f, 0f)], places.Select(at =>
        {
            // Select is lazy, so each place is set, given a tenth of a second and measured before
            // the next one. The target at (-450, -200) sends the speaker 350 to the right, the one
            // at (0, -300) lifts him by 340, and the other two leave him at (0, 0).
            place.LocalPosition = at;
            game.Run(0.1f);
            return (speaker.room.LocalPosition.X, speaker.room.LocalPosition.Y);
        }));
        // The arrow is taken off before its target is destroyed.
        BouncyArrow.RemoveArrow();
        FTUENotifDialog.HideDialog();
        EngineObject.Destroy(place);
    }

    [Fact]
    public void ButtonsLeaveToTheSpeakerUnlessTheArrowPointsAtThem()
    {
        FTUENotifDialog.ShowText("Look there!", "", "magnus");
        Assert.Equal((false, false, false), Shown());
        BouncyArrow.AttachArrow(game.Find("Market_HUD(Clone)/Storehouse")!, ArrowDirection.Down, 0f, 0f);
        // Only the Storehouse sign has the arrow, and only Dock comes back, so the two belong
        // together on screen.
        Assert.Equal((false, true, false), Shown());
        BouncyArrow.RemoveArrow();
        FTUENotifDialog.HideDialog();
        Assert.Equal((true, true, true), Shown());

        (bool Book, bool Dock, bool Farm) Shown()
        {
            game.Run(0.5f);
            return (IsShown("Book"), IsShown("Dock"), IsShown("Farm"));
        }

        // Judged by scale, as a button that has left is still found by name; over half size counts
        // as shown.
        bool IsShown(string button) => game.Find("Market_HUD(Clone)/" + button)!.LocalScale.X > 0.5f;
    }

    [Fact]
    public void PresentsOverCustomersWaitWhileSomebodySpeaks()
    {
        game.WaitFor(static () => SceneObject.FindFirst<MarketNpcBuyer>() != null, "No customer comes", 60f);
        var customer = SceneObject.FindFirst<MarketNpcBuyer>()!;
        // The delays are set to zero, so a present that is missing after a second can only be held
        // back by the speaker.
        var config = GlobalConfigSingleton.config;
        (config.npcBubbleShowDelayMin, config.npcBubbleShowDelayMax) = (0, 0);
        FTUENotifDialog.ShowText("Look there!", "", "magnus");
        customer.ShowClickBubble();
        game.Run(1f);
        Assert.False(customer.HasPresent);
        FTUENotifDialog.HideDialog();
        // The present asked for earlier was put off and not dropped: it appears without a second
        // call of ShowClickBubble.
        game.Run(0.1f);
        Assert.True(customer.HasPresent);
    }

    [Fact]
    public void TappingALessonsSpeechBubbleNeverReachesTheButtonBehindIt()
    {
        FTUENotifDialog.ShowText("Look there!", "", "magnus");
        FTUENotifDialog.OfferNext(true);
        var speaker = FTUENotifDialog.Instance!;
        var sign = game.Find("Market_HUD(Clone)/Gems/More")!;
        // Places first the arrow and then the words right in front of a button.
        foreach (var part in new[] { speaker.next, speaker.bubble })
        {
            game.Run(1f);
            // Moves the whole speaker by the distance between the button's place on the lesson
            // layer and the chosen part, which brings that part right over the button. Z is left
            // out, so his depth does not change with the part's.
            speaker.Owner.Position += LessonOverlay.PlaceOf(sign.Position, sign.Layer) - part.Position with { Z = 0f };
            game.Run(0.1f);
            var place = Camera.Showing(sign.Layer)!.WorldToViewport(sign.Position);
            // The viewport runs from 0 to 1 and TapAt counts from the middle, so 0.5 is taken off
            // before scaling: a button at (0.5, 0.5) is tapped at (0, 0).
            game.TapAt((place.X - 0.5f) * Screen.UnitWidth, (place.Y - 0.5f) * Screen.UnitHeight);
            game.Run(1f);
            // A window here would mean that the tap went through the speaker to the button.
            Assert.Null(WQUIManager.Instance!.TopWindow);
        }
        speaker.Owner.LocalPosition = Vector3.Zero;
        FTUENotifDialog.HideDialog();
    }

    /// <summary>As when the window is snapped to one half of the screen.</summary>
    [Fact]
    public void ALessonCanBeReadInANarrowWindow()
    {
        Screen.SetSize(960, 1040);
        FTUENotifDialog.ShowText("Look there!", "", "magnus");
        game.Run(1f);
        var bubble = FTUENotifDialog.Instance!.bubble;
        var bounds = bubble.Get<Collider>()!.WorldBounds;
        var camera = Camera.Showing(bubble.Layer)!;
        // Both ends of the bubble have to lie between 0 and 1 across the viewport, so no words are
        // cut off at either side.
        Assert.InRange(camera.WorldToViewport(bounds.Min).X, 0f, 1f);
        Assert.InRange(camera.WorldToViewport(bounds.Max).X, 0f, 1f);
        FTUENotifDialog.HideDialog();
        // The size belongs to the shared game, so it is set back for the tests that follow.
        Screen.SetSize(1280, 720);
    }

    [Fact]
    public void DuringALessonAKeyOpensOnlyTheWindowTheArrowPointsAt()
    {
        FTUENotifDialog.ShowText("Look there!", "", "magnus");
        game.Strike(Key.I);
        game.Run(1f);
        // The key does nothing while somebody speaks, until the arrow points at the Storehouse
        // sign. Then the first press opens the window and the second closes it again.
        Assert.Null(WQUIManager.Instance!.TopWindow);
        BouncyArrow.AttachArrow(game.Find("Market_HUD(Clone)/Storehouse")!, ArrowDirection.Down, 0f, 0f);
        game.Strike(Key.I);
        game.Run(1f);
        Assert.NotNull(WQUIManager.Instance!.TopWindow);
        game.Strike(Key.I);
        game.Run(1f);
        Assert.Null(WQUIManager.Instance!.TopWindow);
        BouncyArrow.RemoveArrow();
        FTUENotifDialog.HideDialog();
    }

    [Fact]
    public void LessonsAreHiddenWhileThePauseMenuOrItsWindowsAreOpen()
    {
        // The lesson layer has a camera of its own, so one flag tells whether speaker and arrow
        // are drawn at all.
        var lessons = Camera.Showing(LessonOverlay.Layer)!;
        FTUENotifDialog.ShowText("Look there!", "", "magnus");
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.False(lessons.Enabled);
        game.Tap("Market_HUD(Clone)/Pause/Globe");
        game.Run(1f);
        Assert.False(lessons.Enabled);
        // One Escape from the window opened out of the menu is enough to bring the lesson back
        // into view.
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.True(lessons.Enabled);
        FTUENotifDialog.HideDialog();
    }
}
