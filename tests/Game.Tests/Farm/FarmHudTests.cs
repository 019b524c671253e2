/*
 * Drives one running game through its farm screens: tests tap buttons by object path or call the
 * game's classes, let game time pass with Run, WaitFor or Skip, and assert on what is shown,
 * counted or stored. xUnit builds a new instance for each test case, but all of them share the one
 * StartedGame, so level, coins, settings and open windows carry over. The constructor therefore
 * returns to the farm, and tests often put back the level or goods they changed. Trips mostly go
 * out through Visit and come back through GoHome or the HUD's own GoHome. Count, World, DaysAgo
 * and FillSilo supply the values that are compared before and after.
 */
using System.Globalization;
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>The farm's buttons, pressed as a player would.</summary>
[Trait("Process", "Farms")]
public sealed class FarmHudTests : IClassFixture<StartedGame>
{
    private readonly GameDriver game;

    /// <summary>
    /// Runs again for every row of a theory, not once per method. It resets where the player is,
    /// but not counts, level or settings, so a test that depends on those has to set them itself.
    /// </summary>
    public FarmHudTests(StartedGame started)
    {
        game = started.Play;
        // News may have opened by now.
        JourneySteps.For(game)["close-dialogs"]("");
        game.GoToTheFarm();
    }

    [Fact]
    public void ClosingANewsCardClosesTheWholeNewsWindow()
    {
        // Opens a single card directly instead of going through the news button. The tap goes to
        // the card's own Close, while the assertion looks for the window around it, MotdMain,
        // which must be gone as well.
        MotdMainDialog.OpenCustomMotd(WQProtoDatabase.GetDataByTypeAndId<ProtoMotd>("SalesmanNews")!);
        game.Run(1f);
        game.Tap("SalesmanNews(Clone)/Close");
        game.Run(1f);
        Assert.Null(game.Find("MotdMain(Clone)"));
    }

    [Fact]
    public void TheNewsBeginsWithWhatThePlayerHasNotSeen()
    {
        // Kept so that the level can be put back at the end, as the game outlives this test.
        var own = WQLevelManager.CurLevel;
        JourneySteps.All["level"]("8");
        var first = Look();
        Assert.True(MotdManager.Instance!.JewelCount > 0);
        Assert.NotEqual(first, Look());
        JourneySteps.All["level"]($"{own}");

        // Reads the selected id while the window is still open and closes it afterwards, so that
        // the next call is a fresh opening. If neither opening selected a card, both results would
        // be null and the NotEqual above would fail.
        string? Look()
        {
            MotdManager.Instance!.OpenNews();
            game.Run(1f);
            var shown = MotdMainDialog.SelectedMotdId;
            JourneySteps.For(game)["close-dialogs"]("");
            return shown;
        }
    }

    /// <summary>The buttons are hidden while somebody speaks. The player may open a window in that time, and the lesson may end beside it.</summary>
    [Theory]
    [InlineData("NewLand")]
    [InlineData("Crafting")]
    public void FarmButtonsReturnWhenALessonEndsWhileAWindowIsOpen(string window)
    {
        // The sequence hides the HUD and then sits in WaitAction, so it stays unfinished until
        // RemoveSequence ends it below. That lets the test choose the moment at which the lesson
        // ends.
        var lesson = WQActionManager.Instance!.Execute([new() { actionType = nameof(HideHUD) }, new() { actionType = nameof(WaitAction), param1 = "99" }]);
        game.Run(1f);
        // Proves that the buttons are really hidden. Without this, the tap on Storage at the end
        // would succeed even if the lesson had never touched them.
        Assert.True(HUDTweenManager.Instance!.beenTweenOut);
        var opened = WQUIManager.Instance!.OpenDialogByName(window);
        game.Run(1f);
        // The order is the point: the lesson ends while the window is still open, and the window
        // closes a second later. The tap on Storage then serves as the check that the buttons are
        // back.
        WQActionManager.Instance.RemoveSequence(lesson);
        game.Run(1f);
        WQUIManager.CloseDialog(opened);
        game.Run(1f);
        game.Tap("Farm_HUD(Clone)/Storage");
        game.Run(1f);
        WQUIManager.Instance.CloseAllDialogs(immediately: false);
        game.Run(1f);
    }

    /// <summary>A speech bubble stays inside the window, wherever the speaker stands.</summary>
    [Fact]
    public void SpeechBubblesStayInsideTheWindow()
    {
        // Figures without a speech object have no place to attach a bubble. The NotEmpty check
        // keeps the loop from passing without having tested a single speaker.
        var speakers = SceneObject.FindAll<FigureTapReaction>().Where(static one => one.speech != null).ToArray();
        Assert.NotEmpty(speakers);
        foreach (var speaker in speakers)
        {
            WQTooltip.AddTooltip(speaker.Owner, speaker.speech, "A word");
            game.Run(0.05f);
            var bubble = SceneObject.FindFirst<WQTooltip>()!.Owner;
            // Adding half the picture's width tests the bubble's outer edge instead of its middle.
            // A picture 200 wide at x = -300 reaches 400 from the centre, which passes if the
            // screen is at least 800 units wide.
            Assert.InRange(MathF.Abs(bubble.LocalPosition.X) + bubble.Find("Picture")!.LocalScale.X / 2f, 0f, Screen.UnitWidth / 2f);
        }
    }

    [Fact]
    public void QueuedDialogsOpenOnTheFarm()
    {
        var ui = WQUIManager.Instance!;
        // The dialog is handed to the queue, which decides when to open it. The test therefore
        // waits for the window to appear instead of expecting it right after the call.
        ui.QueueDialog(ui.GetCustomDialogTemplate("GameSettings"));
        game.WaitFor("GameSettings(Clone)");
        game.Run(1f);
        game.Tap("GameSettings(Clone)/Close");
        game.Run(1f);
    }

    /// <summary>
    /// The index counts from 0, so three gifts with the last one yesterday give index 3, the fourth
    /// day, with its gift still to be taken. If the last was today, the index stays on the day just
    /// taken, 3 - 1 = 2. A full week of 7 starts over at 0, and so does a gap of two days in either
    /// direction or a text that is no date. A date of tomorrow is treated like today.
    /// </summary>
    [Theory]
    [InlineData(0, "", 0, true)]
    [InlineData(3, "yesterday", 3, true)]
    [InlineData(3, "today", 2, false)]
    [InlineData(3, "two days ago", 0, true)]
    [InlineData(3, "tomorrow", 2, false)]
    [InlineData(3, "in two days", 0, true)]
    [InlineData(7, "yesterday", 0, true)]
    [InlineData(7, "today", 6, false)]
    [InlineData(3, "no date", 0, true)]
    public void TheGiftCalendarShowsTodayAndWhetherItsGiftCanBeTaken(int signed, string last, int today, bool canTake)
    {
        // The name signTime is used twice: for a flag here and for a date text in Prefs below. The
        // flag is zeroed so that the rows start alike, whatever an earlier case has left.
        InventoryHelper.SetFlag("signTime", 0);
        Prefs.SetInt("signNum", signed);
        // Attribute arguments must be constants, so the rows use words that become dates here,
        // relative to the game's clock. Any other text passes through unchanged, which is how the
        // rows with no usable date reach the calendar.
        Prefs.SetString("signTime", last switch
        {
            "today" => DaysAgo(0),
            "yesterday" => DaysAgo(1),
            "two days ago" => DaysAgo(2),
            "tomorrow" => DaysAgo(-1),
            "in two days" => DaysAgo(-2),
            _ => last,
        });
        var calendar = WQUIManager.Instance!.OpenCustomDialog<SignInEveryDay>()!;
        game.Run(1f);
        // FindIndex gives the first selected day, or -1 if none is selected. As the rows expect 0
        // or more, a calendar without a selection fails here.
        Assert.Equal(today, Array.FindIndex(calendar.days, static day => day.selected.Active));
        Assert.Equal(canTake, calendar.signButton.IsUsable);
        calendar.closeReward();
        game.Run(1f);
    }

    /// <summary>True: collected from the book with a single tap. False: by the button of its window.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TodaysGiftCanBeTakenOnceAndThenItsButtonDisappears(bool isByItself)
    {
        // Starts from a player who has taken no gift, so the first day is due. That is why index 0
        // is checked at the end.
        InventoryHelper.SetFlag("signTime", 0);
        Prefs.SetInt("signNum", 0);
        Prefs.SetString("signTime", "");
        // Both counts are taken before the gift, because the shared game may already hold any
        // amount. The wait below needs exactly 60 coins and 4 xp more, so one of the two alone is
        // not enough.
        var (coins, xp) = (Count("coin"), Count("xp"));
        if (isByItself)
        {
            SignInEveryDay.SignAtOnce(HUD.Instance!.Owner);
        }
        else
        {
            WQUIManager.Instance!.OpenCustomDialog<SignInEveryDay>();
            game.Tap("DailyGift(Clone)/Take");
        }
        game.WaitFor(() => Count("coin") == coins + 60 && Count("xp") == xp + 4, "The gift does not come");
        game.Run(1f);
        Assert.Null(game.Find("Farm_HUD(Clone)/Gift"));
        // Opens the calendar again to see what was recorded: the first day is marked as received
        // and the button can't be used. In the case without the window, this is its first opening.
        var calendar = WQUIManager.Instance!.OpenCustomDialog<SignInEveryDay>()!;
        game.Run(1f);
        Assert.Equal((true, false), (calendar.days[0].got.Active, calendar.signButton.IsUsable));
        calendar.closeReward();
        game.Run(1f);
    }

    [Theory]
    [InlineData("Take")]
    [InlineData("Days/Day2")]
    public void TodaysGiftCanBeTakenWhileTheCalendarShowsAnotherDay(string touched)
    {
        // One gift taken yesterday makes the second day due today. Tapping Day7 first moves the
        // selection away from it; then Take, or the card of the second day itself, must still take
        // the gift that is due. SignedDays goes from 1 to 2, not to 7, and the window closes by
        // itself.
        SignInRecord.Sign(1, Clock.LocalNow.Date.AddDays(-1));
        WQUIManager.Instance!.OpenCustomDialog<SignInEveryDay>();
        game.Run(1f);
        game.Tap("DailyGift(Clone)/Days/Day7");
        game.Run(1f);
        game.Tap("DailyGift(Clone)/" + touched);
        game.Run(2f);
        Assert.Equal((2, null), (SignInRecord.SignedDays, game.Find("DailyGift(Clone)")));
    }

    [Fact]
    public void AVisitCanEndEvenIfSomethingThereCannotBeShown()
    {
        // The handler throws when the visit mode changes. It is removed as soon as Visit returns,
        // so the way home runs without it and the test sees whether a visit that began with an
        // error can still end.
        WQGameManager.VisitModeChanged += Fail;
        Visit("Suki");
        WQGameManager.VisitModeChanged -= Fail;
        // Collects the errors that were provoked on purpose. Other tests assert that TakeErrors
        // returns nothing, so these must not be left behind.
        game.TakeErrors();
        HUD.Instance!.GoHome();
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(8f);

        static void Fail(bool isVisit) => throw new IOException("The game was moved");
    }

    [Fact]
    public void VisitingAFriendShowsTheirFarmAndLeavesThePlayersUnchanged()
    {
        // Compared twice: the friend's farm must differ from it, and after the return the player's
        // own farm must equal it again.
        var own = World();
        Visit("Suki");
        Assert.NotEqual(own, World());
        Assert.Equal("Suki", game.Text("Visit_HUD(Clone)/Corner/Name"));
        // While the friend's farm is loaded, saving has to refuse, or the player's save could
        // receive the wrong farm. Once back home, the same call must return true.
        Assert.False(WQGameManager.Instance!.SaveUserBlob(saveImmediate: true));

        // The like can be taken back: the first tap raises 12 to 13 and turns the button into
        // Liked, and a tap on that returns to 12.
        game.Tap("Visit_HUD(Clone)/Like");
        Assert.Equal("13 likes", game.Text("TopLeft/Likes"));
        game.Tap("Visit_HUD(Clone)/Liked");
        Assert.Equal("12 likes", game.Text("TopLeft/Likes"));

        // Only friends may pick.
        game.Tap("Left/Remove");
        game.Tap("GenericDialog(Clone)/First");
        game.WaitFor("Left/Add");
        Assert.Null(game.Find("BottomRight/Pick"));
        // For some players, the visit completes a quest.
        game.Run(1f);
        new Shopkeeper(game).CloseDialogs();
        game.Tap("Left/Add");
        // What the player must hold in the end: the strawberries already there plus one for each
        // strawberry field in the list. With 2 in stock and 5 such fields, that is 7. It is worked
        // out before picking, because picking empties the list.
        var berries = Count("Strawberry_01") + HUD.vistMillStages.Count(static field => field.Get<WQDataScript>()!.ProtoInstanceName == "Strawberry_Crop_01");
        // Counts the fields of all crops, unlike the line above, because the basket shows one
        // total for everything that was picked.
        var ripe = HUD.vistMillStages.Count;
        // The server hears the player, but its answer gets lost.
        var forms = SocialNet.Forms;
        // The first pick goes through BadLine and the second through the restored connection. The
        // exact comparison of the berries then proves that repeating the request neither loses the
        // harvest nor grants it twice.
        SocialNet.Forms = new BadLine(forms);
        game.Tap("BottomRight/Pick");
        game.Run(2f);
        SocialNet.Forms = forms;
        game.Tap("BottomRight/Pick");
        game.WaitFor(() => Count("Strawberry_01") == berries, "the berries never came");
        game.Run(2f);
        Assert.Equal($"{ripe}", game.Text("TopLeft/Basket/Amount"));

        // Pressing twice goes home only once, and the greeting there plays on the first visit.
        var greeting = WQQuestManager.Instance!.GetQuest("FTUE_Tobo_01")!;
        // Set back to Idle so that the greeting can play on this return, even if it was completed
        // earlier. The check for Complete below then shows that it really ran.
        greeting.runtimeState = ProtoQuestState.Idle;
        var hud = HUD.Instance!;
        hud.GoHome();
        hud.GoHome();
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(8f);
        Assert.Equal(ProtoQuestState.Complete, greeting.runtimeState);
        Assert.Equal(own, World());
        // Both flags must be down: one tells that a visit is on, the other that a trip is still
        // loading. The second GoHome must not have started another trip.
        Assert.False(WQGameManager.VisitMode || WQGameManager.VisitModeLoading);
        Assert.True(WQGameManager.Instance.SaveUserBlob(saveImmediate: true));
        Assert.Equal(berries, Count("Strawberry_01"));

        // The fields take most of a day to grow back.
        Visit("Suki");
        Assert.Empty(HUD.vistMillStages);
        Assert.Equal("0", game.Text("TopLeft/Basket/Amount"));
        var corn = SceneObject.FindAll<MillStage>().First(static field => field.Key.StartsWith("Corn", StringComparison.Ordinal));
        // The corn was picked a moment ago, so a little less than 18 hours remain. The upper bound
        // lies one second below 18 hours, which fails if the field had only started to grow on
        // this second visit.
        Assert.InRange(corn.remainTime(), 17 * WQTime.HOUR, 18 * WQTime.HOUR - 1);

        // The back key asks before leaving, and a second press answers "stay".
        PressUntilAsked();
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.True(WQGameManager.VisitMode && game.Find("GenericDialog(Clone)") == null);
        PressUntilAsked();
        game.Tap("GenericDialog(Clone)/First");
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(4f);
        Assert.Empty(game.TakeErrors());

        // BuiltInFarm asks by id, whereas Visit looks friends up by name.
        const string Suki = "1002";
        // Asked from home, without another visit. After 17 hours, the fields still lack part of
        // their last hour, so nothing is ripe; one hour more completes the 18.
        game.Skip(17 * WQTime.HOUR);
        Assert.False(BuiltInFarm.HasRipe(Suki));
        game.Skip(WQTime.HOUR);
        Assert.True(BuiltInFarm.HasRipe(Suki));
        // The market now shows what it sold in the meantime. Its coins must have arrived before the next test counts them.
        game.Run(1f);
        new Shopkeeper(game).CloseDialogs();
        game.Run(5f);

        // Presses several times, as a notice that has just opened may take the first press.
        void PressUntilAsked()
        {
            // The window is looked for before each press, because a press while the question is
            // open would answer it and close it again. After three presses the loop gives up
            // without failing, and the caller's next steps have to notice.
            for (var presses = 0; presses < 3 && game.Find("GenericDialog(Clone)") == null; presses++)
            {
                game.Strike(Key.Escape);
                game.Run(1f);
            }
        }
    }

    /// <summary>
    /// The two rows stand on both sides of the limit: at 23 the field is missing from the
    /// neighbour's farm, at 24 it is there.
    /// </summary>
    [Theory]
    [InlineData(23, false)]
    [InlineData(24, true)]
    public void AVisitorPicksWhiteGrapesFromTheLevelOnAtWhichThePlayerCanGrowThem(int level, bool canPick)
    {
        const string Ada = "1008";
        var own = Count("level");
        JourneySteps.All["level"]($"{level}");
        // Compares the beginning of the key, since a field's key may continue after the name of
        // its crop.
        Assert.Equal(canPick, BuiltInFarm.Fields(Ada).Keys.Any(static field => field.StartsWith("White_Grape_Crop_01", StringComparison.Ordinal)));
        JourneySteps.All["level"]($"{own}");
    }

    [Fact]
    public void TheMailboxOfAFriendDoesNotWaveWithThePlayersLetters()
    {
        // The letter makes the bubble appear at home first, so its absence at the friend's means
        // something. The last check proves that the visit merely hid the bubble and did not use up
        // the letter.
        LocalMail.Post("Hello!");
        game.WaitFor("Mailbox/News/Bubble");
        Visit("Suki");
        Assert.Null(game.Find("Mailbox/News/Bubble"));
        GoHome();
        Assert.NotNull(game.Find("Mailbox/News/Bubble"));
    }

    /// <summary>What they suggest can't be done on a friend's farm.</summary>
    [Fact]
    public void LessonsOfTheFarmWaitUntilAVisitIsOver()
    {
        Visit("Suki");
        // The action waits for dialogs to be closed, and none is opened here. If the lesson is
        // still incomplete after three seconds, it is the visit that holds it back.
        var lesson = WQActionManager.Instance!.Execute([new() { actionType = nameof(WaitForAllDialogsClosedAction) }], "FTUE_Test")!;
        game.Run(3f);
        Assert.False(lesson.IsComplete());
        GoHome();
        game.WaitFor(lesson.IsComplete, "The lesson does not go on");
    }

    [Fact]
    public void AFailedTripToASecondFriendLeavesThePlayerAtTheFirst()
    {
        Visit("Suki");
        // The size of the friend's loaded data is remembered along with the name. A failed trip
        // must replace neither, otherwise the first friend's farm would be shown with another's
        // fields.
        var ripe = SocialNet.friendEntityDic.Count;
        JourneySteps.All["network"]("off");
        Haoyou.Visit(Haoyou.friendInfoDic.Values.Single(static friend => friend.name == "Tobi"));
        game.Run(4f);
        // The connection must be back before GoHome and before the next test. The windows are
        // closed too, as a message about the failure may cover the Home button.
        JourneySteps.All["network"]("on");
        JourneySteps.For(game)["close-dialogs"]("");
        Assert.Equal(("Suki", ripe), (NeighborVisitManager.curFriendInfo!.name, SocialNet.friendEntityDic.Count));
        GoHome();
    }

    [Fact]
    public void GoingToTheMarketDuringAVisitLeadsBackToThePlayersOwnFarm()
    {
        Visit("Suki");
        // Leaves the visit without its Home button. The market's Farm button must then lead to the
        // player's own farm, and the save that succeeds at the end shows that the visit is really
        // over.
        MarketWay.Go(static () => { });
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(2f);
        Assert.Null(game.Find("Visit_HUD(Clone)"));
        Assert.True(WQGameManager.Instance!.SaveUserBlob(saveImmediate: true));
    }

    [Fact]
    public void ATruckThatIsStillAwayStaysHiddenAfterAVisit()
    {
        // The wait is raised to 120 before the truck leaves, so that it doesn't come back while
        // the visit runs. The former value is put back once the truck is hidden, for the sake of
        // later tests.
        var (truck, seconds) = (MoveTruckIns.GetInstance()!, MoveTruckIns.GetInstance()!.WaitTime);
        truck.WaitTime = 120f;
        truck.DriveAway(0f);
        game.WaitFor(() => !truck.Truck!.Active, "The truck does not leave", 60f);
        truck.WaitTime = seconds;
        Visit("Suki");
        GoHome();
        Assert.False(truck.Truck!.Active);
    }

    [Fact]
    public void OpeningTheBuildStoreDuringAVisitReturnsHomeFirst()
    {
        Visit("Suki");
        // The store is asked for directly, as from a link in some window. By the time it has
        // opened, the visit mode must already have ended.
        Market.OpenDialog("Windmill_01");
        game.WaitFor("Market(Clone)");
        Assert.False(WQGameManager.VisitMode);
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(2f);
    }

    /// <summary>
    /// The delay counts from the moment the trip is requested: 0.2 seconds falls into the journey,
    /// 4 seconds gives the trip time to arrive. Both levels lie above the 4 that Visit sets.
    /// </summary>
    [Theory]
    [InlineData(5, 0.2f)]
    [InlineData(6, 4f)]
    public void LevelsGainedWhileTravellingOrVisitingAreKeptAtHome(int level, float after)
    {
        Visit("Suki", () =>
        {
            game.Run(after);
            // Adds just the experience that is missing: with 500 required and 120 held, it would
            // be 380. It has to happen in the callback, because Visit itself returns only after
            // the arrival.
            InventoryHelper.Currency!.Add("xp", WQProtoDatabase.GetProtoLevelForLevel(level)!.xpRequirement - Count("xp"), "test");
        });
        GoHome();
        Assert.Equal(level, WQLevelManager.CurLevel);
    }

    /// <summary>Seeds that the player receives during the visit don't reduce the thanks.</summary>
    [Fact]
    public void SpeedSeedsUsedOnAFriendsFarmAreRewardedOnReturningHome()
    {
        Visit("Suki");
        var seeds = Count("speedseed");
        // Uses up the whole allowance of one visit. Every use must report success, since the
        // thanks that are awaited below depend on the full number.
        for (var i = 0; i < NeighborVisitManager.MostSpeedSeeds; i++)
            Assert.True(NeighborVisitManager.Instance!.UseSpeedSeed("Field", "", Vector3.Zero));
        game.Skip(19 * WQTime.HOUR);
        game.Run(1f);
        // The time that has passed must not lower the number of seeds used, which is what the
        // thanks at home are based on.
        Assert.Equal(NeighborVisitManager.MostSpeedSeeds, NeighborVisitManager.MySpeedSeed);
        GoHome();
        game.WaitFor(() => Count("speedseed") > seeds, "The fifth seed brings none");
        // The sales of the night are shown at home, not over the friend's fields.
        game.WaitFor("OfflineRewards(Clone)");
    }

    [Fact]
    public void AVisitorCanPickWhatTheirSeedHasRipened()
    {
        Visit("Mara");
        // The item is looked up from the field's own prototype, so the test doesn't depend on
        // which crop comes first in the list.
        var field = HUD.vistMillStages[0];
        var crop = WQProtoDatabase.GetDataByTypeAndId<ProtoMill>(field.Get<WQDataScript>()!.ProtoInstanceName)!.lootItem!;
        var held = Count(crop);
        field.OnTap();
        game.WaitFor(() => Count(crop) == held + 1, "The first piece never came");
        // The field has just been picked and is growing again. A seed ripens it once more, so the
        // second tap must bring another piece and raise the count to held + 2.
        Help(field);
        field.OnTap();
        game.WaitFor(() => Count(crop) == held + 2, "What the seed has ripened can't be picked");

        // A late crop only looks ripe then.
        var late = SceneObject.FindAll<MillStage>().First(static other => other.Wait && !SocialNet.friendEntityDic.ContainsKey(other.Key));
        Help(late);
        // Clears older notices so that the one read below can only come from the tap on this
        // field.
        WQToaster.DismissAllToasters();
        late.OnTap();
        Assert.StartsWith("Opens at level ", WQToaster.ActiveToaster!.Get<InfoToaster>()!.Description, StringComparison.Ordinal);
        GoHome();

        void Help(MillStage growing)
        {
            growing.OnTap();
            // The first offer explains what seeds do.
            game.Run(1f);
            WQUIManager.Instance!.CloseAllDialogs(immediately: false);
            game.Run(1f);
            // The field has to be tapped again, because the windows opened by the first tap were
            // closed. The seed is then used through FastFinish directly, not through a button.
            growing.OnTap();
            growing.Get<FastFinish>()!.PerformSpeedSeed();
            game.Run(1f);
        }
    }

    [Fact]
    public void ClosingTheGameDuringAVisitKeepsTheThanksForSpeedSeeds()
    {
        Visit("Suki");
        var seeds = Count("speedseed");
        // Stocks as many as the loop will use, so that its assertions don't depend on what earlier
        // tests have left.
        InventoryHelper.Currency!.Add("speedseedvisit", NeighborVisitManager.MostSpeedSeeds, "test");
        for (var i = 0; i < NeighborVisitManager.MostSpeedSeeds; i++)
            Assert.True(NeighborVisitManager.Instance!.UseSpeedSeed("Field", "", Vector3.Zero));
        // Restarts without going home, so the thanks can only come from what was saved during the
        // visit. The message below speaks of the fifth seed, but the loop follows MostSpeedSeeds.
        game.SaveAndRestart();
        game.GoToTheFarm();
        game.WaitFor(() => Count("speedseed") > seeds, "The fifth seed brings none");
    }

    [Fact]
    public void ClosingTheGameDuringARaidKeepsItsCoins()
    {
        Haoyou.Visit(FriendInfo.GetNPCInfo());
        game.WaitFor("Visit_HUD(Clone)/Home", 40f);
        game.Run(3f);
        // The first raid always succeeds.
        Prefs.DeleteKey("VashFirstSteal");
        // Makes the tree ready to be raided, so the test doesn't have to wait for it to grow.
        MoneyTreeManager.Instance!.VashState!.InitMature();
        // Asks OneSave instead of Count, because this test is about what survives closing. The
        // raised amount must be there a second after the raid, before the restart.
        var coins = OneSave.Held("coin");
        MoneyTreeScript.instance!.Steal();
        game.Run(1f);
        var raided = OneSave.Held("coin");
        Assert.True(raided > coins);
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        // At least as much, not exactly: other income may arrive while the game starts.
        Assert.True(OneSave.Held("coin") >= raided);
    }

    [Fact]
    public void ClosingTheGameDuringAVisitKeepsThePickedCrops()
    {
        Visit("Tobi");
        // As with the berries above: carrots in stock plus one for each carrot field, counted
        // before picking. The same number must be there again after the restart, neither lost nor
        // granted twice.
        var carrots = Count("Carrot_01") + HUD.vistMillStages.Count(static field => field.Get<WQDataScript>()!.ProtoInstanceName == "Carrot_Crop_01");
        game.Tap("BottomRight/Pick");
        game.WaitFor(() => Count("Carrot_01") == carrots, "the carrots never came");
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.Run(3f);
        Assert.Equal(carrots, Count("Carrot_01"));
        Assert.False(WQGameManager.VisitMode);
    }

    [Fact]
    public void OnceAFieldDidNotFitAVisitorOnlyPicksSingleFieldsUntilTheWayHome()
    {
        // With no room left, goods that the silo counts don't fit, while wheat still does. The
        // amount of corn is kept so that exactly that much can be removed again.
        var corn = FillSilo(room: 0);
        Visit("Pablo");
        var (before, fields) = (Count("Wheat_01"), HUD.vistMillStages.ToLookup(static field => field.Get<WQDataScript>()!.ProtoInstanceName));
        // Trying a carrot field with a full silo is what switches off picking everything at once.
        // The Pick button then brings nothing, not even wheat that would fit, but a tap on a
        // single wheat field still works.
        fields["Carrot_Crop_01"].First().OnTap();
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
        game.Run(1f);
        game.Tap("BottomRight/Pick");
        game.Run(2f);
        Assert.Equal(before, Count("Wheat_01"));
        fields["Wheat_Crop_01"].First().OnTap();
        game.WaitFor(() => Count("Wheat_01") == before + 1, "the wheat never came");
        // Removed before the way home, so that later tests find room in the silo. Back home,
        // isCanSteal must be true again, which allows picking everything on the next visit.
        InventoryHelper.Currency!.Remove("Corn_01", corn);
        HUD.Instance!.GoHome();
        game.WaitFor("Farm_HUD(Clone)/Market", 40f);
        game.Run(3f);
        Assert.True(MillStage.isCanSteal);
    }

    [Fact]
    public void AVisitorPicksEverythingAtOnceIfTheSiloHasRoomForAllButTheWheat()
    {
        // What another test has picked there is ripe again.
        game.Skip(WQTime.HOUR);
        game.Run(1f);
        JourneySteps.For(game)["close-dialogs"]("");
        Visit("Pablo");
        // Filled after the arrival, because the room is worked out from the fields that are ripe
        // there. With 9 fields, 4 of them wheat, it is 5: one place for each crop that counts and
        // none for the wheat.
        var corn = FillSilo(room: HUD.vistMillStages.Count(static field => field.Get<WQDataScript>()!.ProtoInstanceName != "Wheat_Crop_01"));
        game.Tap("BottomRight/Pick");
        game.Run(1f);
        Assert.Empty(HUD.vistMillStages);
        InventoryHelper.Currency!.Remove("Corn_01", corn);
        HUD.Instance!.GoHome();
        game.WaitFor("Farm_HUD(Clone)/Market", 40f);
        game.Run(3f);
    }

    /// <summary>
    /// The body has ten bytes. The rows give a negative length, one far beyond the body, one that
    /// covers it entirely and one that is no number, and none of them may start a visit.
    /// </summary>
    [Theory]
    [InlineData("-1")]
    [InlineData("9999999")]
    [InlineData("10")]
    [InlineData("")]
    public void AnInvalidVisitResponseLeavesThePlayerAtHome(string length)
    {
        var response = new HTTP.Response(new byte[10]);
        response.headers.Set("memoryLen", length);
        // The handler is called directly, without the request that would normally come before it.
        // The clouds are therefore drawn by hand, and the test checks that the failure takes them
        // away again.
        CloudTransition.yunShow(isShowLoadingText: true, null);
        Haoyou.VisitFriendHandle(FriendInfo.GetNPCInfo(), HTTP.Request.Answered("http://shopvane.invalid/", response));
        game.Run(4f);
        Assert.False(WQGameManager.VisitMode || CloudTransition.flag);
        Assert.NotNull(game.Find("Farm_HUD(Clone)/Market"));
    }

    [Fact]
    public void VisitingANeighbourFromTheMarketLeadsToTheirFarm()
    {
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        Haoyou.Visit(FriendInfo.GetNPCInfo());
        game.WaitFor("Visit_HUD(Clone)/Home", 40f);
        Assert.True(WQGameManager.VisitMode);
        game.Run(3f);
        game.Tap("Visit_HUD(Clone)/Home");
        // The short limit requires the sign to appear at the start of the journey. After the
        // arrival it must be gone.
        game.WaitFor("Clouds/OnTheWay", 2f);
        game.WaitFor("Farm_HUD(Clone)/Market", 40f);
        Assert.Null(game.Find("Clouds/OnTheWay"));
        game.Run(2f);
    }

    [Fact]
    public void TheCastleLeadsToWhereAKnightStands()
    {
        var knight = HeroManager.Instance!.SpawnAndRegisterFreeKnight("Gardener_01")!;
        // Only the figure is there; its owner stays in the middle of the farm.
        Assert.NotEqual(knight.Owner.Position.X, knight.RenderLoc.X, 1f);
        var castle = WQUIManager.Instance!.OpenCustomDialog<CastleKeepDialog>()!;
        game.Run(1f);
        castle.knightsTab.Owner.SendMessage("OnClick");
        game.Run(1f);
        // Single demands exactly one card with an active knight group, so a knight left over from
        // elsewhere would make this throw. That is also why the knight is destroyed at the end.
        SceneObject.FindAll<CastleKeepKnightCard>().Single(static card => card.knightGroup.Active).OnGoToHeroClick();
        game.Run(3f);
        Assert.Equal(knight.RenderLoc.X, WQRtsCameraController.GetCameraFocus(Vector3.Zero).X, 1f);
        HeroManager.Instance.DestroyHero(knight.UniqueId);
    }

    [Fact]
    public void TheCastleLeadsToWhereAFriendStrolls()
    {
        const string Suki = "1002";
        // The constant holds the id, and nameof gives its name as the friend's name. That way both
        // stay next to each other.
        HeroManager.Instance!.SpawnAndIntroduceFriend(new FriendInfo(Suki, nameof(Suki), 1, 1, canSteal: false));
        var friend = HeroManager.Instance.GetHero(Suki)!;
        WQUIManager.Instance!.OpenCustomDialog<CastleKeepDialog>();
        game.Run(1f);
        game.Tap("CastleKeep(Clone)/Hands/List/Cards/Card(Clone)");
        game.Run(2f);
        // The tolerance is 60 instead of the 1 used for the standing knight, because the friend
        // may have walked on since the camera moved there.
        Assert.Equal(FriendWalkManager.Find(friend)!.Position.X, WQRtsCameraController.GetCameraFocus(Vector3.Zero).X, 60f);
        // Nobody stands there a second time.
        Assert.Null(friend.Owner.GetInChildren<Figure>());
        HeroManager.Instance.DestroyHero(Suki);
    }

    /// <summary>The list opens on the farm, too, for a player who sends a car out. Cars can only park at markets.</summary>
    [Fact]
    public void VisitingAMarketFriendFromTheFarmLeadsToTheirMarket()
    {
        WQUIManager.Instance!.OpenCustomDialog<FriendSystemPanel>();
        game.Run(1f);
        game.Tap("MarketFriends(Clone)/Friend");
        // Two buttons tell the markets apart: Home is waited for at the friend's, Storehouse at
        // the player's own.
        game.WaitFor("Market_HUD(Clone)/Home", 40f);
        game.Run(3f);
        game.Tap("Market_HUD(Clone)/Home");
        game.WaitFor("Market_HUD(Clone)/Storehouse", 40f);
        game.Run(2f);
    }

    /// <summary>
    /// The limit lies somewhere between the two absences: after 10 seconds the view stays where the
    /// player left it, after 130 it is back in the middle.
    /// </summary>
    [Theory]
    [InlineData(10f, false)]
    [InlineData(130f, true)]
    public void TheFarmViewReturnsToTheMiddleOnlyAfterALongAbsence(float seconds, bool isMiddle)
    {
        var eye = WQRtsCameraController.Instance!;
        // Gives a known middle to measure from. The pan then moves the view away, so that being
        // within 1 unit of the middle later can only mean that it was reset.
        eye.ShowStart();
        var middle = eye.Owner.Position;
        eye.Pan(new Vector2(-300f, 100f));
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(seconds);
        game.GoToTheFarm();
        Assert.Equal(isMiddle, Vector3.Distance(middle, eye.Owner.Position) < 1f);
    }

    [Fact]
    public void TheQuestArrowAppearsWhenNoExperienceIsEarnedForAWhile()
    {
        var arrow = ArrowQuestIcon.instance!.questArrow!;
        JourneySteps.All["level"]("5");
        game.Run(4f);
        // The new level has brought new quests, which get the arrow at once. They would get in the way.
        WQAlertManager.RemoveAlertsByCategory(WQQuestManager.NEW_QUEST_ALERT_CATEGORY);
        // Gaining experience starts the wait afresh. The arrow is still hidden after 9 seconds and
        // shown after 11, and one more point of experience hides it again almost at once.
        InventoryHelper.Currency!.Add("xp", 1, "test");
        game.Run(9f);
        Assert.False(arrow.Active);
        game.Run(2f);
        Assert.True(arrow.Active);
        InventoryHelper.Currency.Add("xp", 1, "test");
        game.Run(0.1f);
        Assert.False(arrow.Active);
    }

    [Fact]
    public void TheArrowOverLandForSaleRestsWhileAnotherPointsToTheBook()
    {
        JourneySteps.All["level"]("5");
        // Enough coins for land to count as within reach, since the arrow over it is the one being
        // tested.
        HUD.SetCurrency("coin", 50_000);
        game.Run(4f);
        JourneySteps.For(game)["close-dialogs"]("");
        // The arrow to the book is switched off first, so that the one over the land can appear at
        // all. Switching it on again must then silence the other within a tenth of a second.
        HUD.SetTaskArrow(false);
        game.WaitFor(PointsAtLand, "No arrow shows which land can be had");
        HUD.SetTaskArrow(true);
        game.Run(0.1f);
        Assert.Equal((true, false), (ArrowQuestIcon.IsPointing, PointsAtLand()));

        // Asks for ActiveInHierarchy, because an arrow that is active itself is still invisible
        // when something above it is switched off.
        static bool PointsAtLand() => SceneObject.FindAll<ForSaleSignPost>().Exists(static sign => sign.arrow.ActiveInHierarchy);
    }

    [Fact]
    public void AfterWorkAnIdlePlayerIsToldAboutTheQuestBookOnceADay()
    {
        var arrow = ArrowQuestIcon.instance!.questArrow!;
        JourneySteps.All["level"]("5");
        game.Run(4f);
        JourneySteps.For(game)["close-dialogs"]("");
        WQAlertManager.RemoveAlertsByCategory(WQQuestManager.NEW_QUEST_ALERT_CATEGORY);
        Work();
        // The first idle spell of the day brings the speaker and keeps the arrow back. A tap that
        // closes the speech lets the arrow take over.
        game.WaitFor(static () => FTUENotifDialog.IsShown, "Nobody speaks", 11f);
        Assert.False(arrow.Active);
        game.Run(1f);
        game.TapAt(0f, 250f);
        game.Run(0.1f);
        Assert.Equal((false, true), (FTUENotifDialog.IsShown, arrow.Active));
        JourneySteps.For(game)["close-dialogs"]("");

        // The same work a second time on the same day: the arrow comes, but nobody speaks.
        Work();
        game.Run(11f);
        Assert.Equal((false, true), (FTUENotifDialog.IsShown, arrow.Active));

        // Gains experience ten times, 5 seconds apart, which makes 50 seconds of play. The pauses
        // are shorter than the idle time that brings the arrow, so nobody may have spoken by the
        // end.
        void Work()
        {
            for (var i = 0; i < 10; i++)
            {
                InventoryHelper.Currency!.Add("xp", 1, "test");
                game.Run(5f);
            }
            Assert.False(FTUENotifDialog.IsShown);
        }
    }

    [Fact]
    public void AGiftTakenBeforeItsButtonAppearsIsNotOfferedAgain()
    {
        var level = Count("level");
        // At level 1 the gift button isn't there yet. Today's gift is recorded in that state, and
        // the rise to level 2, which would bring the button, must not offer it again.
        HUD.SetCurrency("level", 1);
        SignInRecord.Sign(1, Clock.LocalNow.Date);
        SignInEveryDay.SignAction!(true);
        HUD.SetCurrency("level", 2);
        game.Run(1f);
        Assert.Null(game.Find("Farm_HUD(Clone)/Gift"));
        HUD.SetCurrency("level", level);
    }

    [Fact]
    public void OneRedPacketADayWaitsInTheBookAndOthersFloatPast()
    {
        var level = Count("level");
        HUD.SetCurrency("level", 22);
        JourneySteps.For(game)["close-dialogs"]("");
        var coins = Count("coin");
        OpenRedPacket();
        // A tap beside the packet or on its X doesn't lose the gifts, whether it was opened or not.
        game.TapAt(400f, 0f);
        game.Run(1f);
        game.Tap("RedPacket(Clone)/Close");
        game.Run(3f);
        // An exact amount, so the gifts must have arrived once, although there was both a tap
        // beside the packet and one on its X.
        Assert.Equal(coins + DailyCoins.RoundGrown("coin", 30), Count("coin"));

        Assert.False(BezierHongBao.WaitsInBook);
        JourneySteps.For(game)["close-dialogs"]("");
        // Sends a packet across the screen. With the Help window open for a minute it must not fly
        // past unseen, so it can still be caught 17 seconds after the window has closed.
        BezierHongBao.Instance!.move1();
        // It waits for a player who is reading.
        JourneySteps.All["open"]("Help");
        game.Run(60f);
        JourneySteps.For(game)["close-dialogs"]("");
        game.Run(17f);
        game.Tap("RedPackets/Moving");
        game.Run(1f);
        // At a high level, a packet that was caught is worth more.
        Assert.InRange(XMLNode.ToInt(game.Text("RedPacket(Clone)/Gifts/One/Text")[1..]), 100, 900);
        HUD.SetCurrency("level", level);
        game.Tap("RedPacket(Clone)/Close");
        game.Run(1f);
        Assert.Null(game.Find("RedPackets/Moving"));
        // The next one doesn't show behind a window where this one was caught, only to be gone when that closes.
        JourneySteps.All["open"]("Help");
        BezierHongBao.Instance.move1();
        game.Run(1f);
        // The middle of the screen is 0, so the left edge lies at minus half the width. On a
        // screen 1000 units wide, the packet must still wait at an x below -500.
        Assert.True(BezierHongBao.Instance.obj.LocalPosition.X < Screen.UnitWidth / -2f);
        JourneySteps.For(game)["close-dialogs"]("");
        // Two flights were started above, so the loop counts on from the third. Its nine calls
        // make eleven in all, the number that must be stored.
        for (var flight = 3; flight <= 11; flight++)
            BezierHongBao.Instance.move1();
        Assert.Equal(11, Prefs.GetInt("HongBaoNum"));
        // A player who leaves the game open overnight gets new packets.
        game.Skip(86_400);
        BezierHongBao.Instance.move1();
        Assert.Equal(2, Prefs.GetInt("HongBaoNum"));
    }

    [Fact]
    public void ClosingTheGameWithARedPacketOpenKeepsItsGifts()
    {
        var coins = Count("coin");
        WQUIManager.Instance!.OpenCustomDialog<HongBaoDialog>();
        game.Run(1f);
        // The packet is never tapped or closed before the restart, so its coins can't depend on
        // the player dismissing the window.
        game.SaveAndRestart();
        game.GoToTheFarm();
        Assert.True(Count("coin") > coins);
    }

    [Fact]
    public void StoredGoodsCanBeSold()
    {
        // The items are copied first, because setting their counts may change the collection
        // during the loop. With everything at 0, the two goods set below are all that the silo
        // holds.
        foreach (var (item, _) in FarmStorageManager.SiloItems.ToArray())
            JourneySteps.All["have"](item + " 0");
        JourneySteps.All["have"]("Wheat_01 3");
        JourneySteps.All["have"]("Corn_01 6");
        var coins = Count("coin");
        game.Run(1f);
        game.Tap("Farm_HUD(Clone)/Storage");
        game.Run(1f);
        // The card that is found first is the corn. The sale takes the whole stack of 6 and leaves
        // the 3 wheat alone, so the coins must rise by six times the price of one.
        game.Tap("Storage(Clone)/List/Cards/Card(Clone)/Sale");
        game.Run(1f);
        game.Tap("GenericDialog(Clone)/First");
        game.Run(4f);
        Assert.Equal((0, 3, coins + 6 * ItemManager.Instance!.GetItem("Corn_01")!.offerPrice), (Count("Corn_01"), Count("Wheat_01"), Count("coin")));
        game.Tap("Storage(Clone)/Close");
        game.Run(1f);
    }

    [Fact]
    public void TheHaveAndGiveCommandsChangeItemCounts()
    {
        // The command have sets a count and give adds to it. Taking 9 from 7 stops at 0 instead of
        // going to -2, and setting 2 and then 1 leaves 1, not 3. The well is counted among the
        // granted market items instead of the currency.
        JourneySteps.All["have"]("Planks_01 7");
        JourneySteps.All["give"]("Planks_01 -9");
        Assert.Equal(0, Count("Planks_01"));
        JourneySteps.All["have"]("Well_01 2");
        JourneySteps.All["have"]("Well_01 1");
        Assert.Equal(1, InventoryHelper.GrantedMarketItems!.GetCount("Well_01"));
    }

    [Fact]
    public void OnlyOneOfferADayOpensAutomatically()
    {
        var level = WQLevelManager.CurLevel;
        JourneySteps.All["level"]("8");
        // With yesterday stored, the first call counts as the first start of a new day and must
        // open an offer. The second call comes on the same day and must return null.
        Prefs.SetString("FirstLoginData_Day", DaysAgo(1));
        IAPManager_New.OffersByChance = true;
        var offer = HUD.openAutoDialog();
        IAPManager_New.OffersByChance = false;
        Assert.NotNull(offer);
        game.Run(1f);
        WQUIManager.CloseDialog(offer!.Owner);
        game.Run(1f);
        Assert.Null(HUD.openAutoDialog());
        JourneySteps.All["level"]($"{level}");
    }

    [Fact]
    public void TheMonthCardButtonIsShownOnlyWhileAGiftIsWaiting()
    {
        Assert.Null(game.Find("Farm_HUD(Clone)/MonthCard"));
        // A gift package only opens at the first start of a day.
        Prefs.SetString("FirstLoginData_Day", DaysAgo(0));
        Assert.Null(HUD.openAutoDialog());
        var publisher = (LocalPublisher)GameCenter.Sdk!;
        (publisher.Switches["IsMonthcardbuyed"], publisher.Switches["MonthcardCollect"]) = (20L, 1L);
        // Makes the game ask the publisher again; changing the switches alone doesn't tell it
        // anything.
        GameCenter.Instance!.GetPackList();
        game.WaitFor("Farm_HUD(Clone)/MonthCard");
        var gems = Count("key");
        MonthCard.Open();
        game.Run(1f);
        game.Tap("GiftPackage(Clone)/Buy");
        game.Run(1f);
        Assert.Equal((gems + 2, false), (Count("key"), MonthCard.IsGiftWaiting));
        // The publisher must also report the gift as taken, otherwise the next GetPackList would
        // announce it again. The button has to be gone after that answer, too.
        publisher.Switches["MonthcardCollect"] = 0L;
        GameCenter.Instance.GetPackList();
        game.Run(1f);
        Assert.Null(game.Find("Farm_HUD(Clone)/MonthCard"));

        // After midnight the publisher has the next gift.
        publisher.Switches["MonthcardCollect"] = 1L;
        // GetPackList is deliberately not called here: the button must come back because the game
        // asks again by itself on the new day.
        game.Skip(WQTime.DAY);
        game.WaitFor("Farm_HUD(Clone)/MonthCard");
        publisher.Switches["MonthcardCollect"] = 0L;
        GameCenter.Instance.GetPackList();
    }

    [Fact]
    public void TheChosenFaceAppearsOnTheFarmAndMarketHuds()
    {
        game.Tap("Farm_HUD(Clone)/Who");
        game.Run(1f);
        game.Tap("Profile(Clone)/New");
        game.Run(1f);
        var dialog = GameRegister.Instance!;
        // Chooses the face with id 5 through the dialog's own handler. That id must turn up as
        // face-05 on both HUDs, on the market's even though the player hasn't gone there.
        dialog.OnIconSelected(dialog.Owner.GetAllInChildren<CharacterCard>().Single(static card => card.icon.id == 5));
        game.Tap("GameRegister(Clone)/Choose");
        game.Run(1f);
        game.Tap("Profile(Clone)/Back");
        game.Run(1f);
        Assert.Equal("face-05", game.Find("Farm_HUD(Clone)/Corner/Face")!.Get<Sprite>()!.SpriteName);
        Assert.Equal("face-05", MarketHud.Instance!.Owner.Find("Corner/Face")!.Get<Sprite>()!.SpriteName);
    }

    [Fact]
    public void AMissingCharacterCanBeDownloadedEvenAfterAFailedAttempt()
    {
        WQUIManager.Instance!.OpenCustomDialog<GameRegister>();
        game.Run(1f);
        var dialog = GameRegister.Instance!;
        dialog.OnIconSelected(dialog.Owner.GetAllInChildren<CharacterCard>().Single(static card => card.icon.id == 19));
        // Spoils the answers to downloads, so that the first attempt fails. No figure may be
        // placed, and the Get button must survive, as the second attempt presses it again.
        StandIns.Web.Answers["published/"] = AnswerKind.Wrong;
        game.Tap("GameRegister(Clone)/Stage/Download/Get");
        game.Run(2f);
        Assert.Equal(0, dialog.characterContainer.Children.Count);
        StandIns.Web.Answers.Clear();
        game.Tap("GameRegister(Clone)/Stage/Download/Get");
        game.WaitFor("GameRegister(Clone)/Stage/Figure/skipper(Clone)");
        Assert.Null(game.Find("GameRegister(Clone)/Stage/Download"));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void ANeighboursFarmHasItsOwnLayoutAndThePlayersStaysUnchanged()
    {
        game.GoToTheFarm();
        var own = Plan();
        Visit("Suki");
        var garden = Plan();
        // The player goes straight on to the next neighbour.
        Haoyou.Visit(Haoyou.friendInfoDic.Values.Single(static friend => friend.name == "Tobi"));
        game.WaitFor(() => Plan() != garden, "Tobi's farm looks like Suki's");
        Assert.Equal("Pasture", Plan().Name);
        // The layout changes before the trip has finished loading, so a second wait is needed
        // before going home.
        game.WaitFor(static () => !WQGameManager.VisitModeLoading, "Tobi's farm never comes", 60f);
        game.Run(5f);
        HUD.Instance!.GoHome();
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(8f);
        Assert.Equal(own, Plan());
        Assert.Empty(game.TakeErrors());

        // Sums up a layout as a tuple, which compares by value: the name of its plan, the place of
        // the house and whether the paths are shown. The name is null when the land holds no
        // FarmPlan.
        static (string? Name, Vector3 House, bool HasPaths) Plan()
        {
            var land = SceneObject.FindFirst<FarmPlans>()!.Owner.Parent!;
            return (land.GetAllInChildren<FarmPlan>().FirstOrDefault()?.Owner.Name, land.Find("Farmhouse")!.LocalPosition, land.Find("Paths")!.Active);
        }
    }

    [Fact]
    public void ANewDayBringsANewGiftEvenIfTheGameStaysOpen()
    {
        SignInRecord.Sign(1, Clock.LocalNow.Date);
        // Tells the HUD that today's gift is taken, so the flags start from the opposite of what
        // is expected. A day passes without a restart, and both must have turned round.
        SignInEveryDay.SignAction!(true);
        game.Skip(WQTime.DAY);
        game.Run(1f);
        Assert.Equal((true, false), (HUD.Instance!.IsGiftWaiting, HUD.Instance.IsGiftTaken));
        // The new day must also count as a login in the daily tasks, although the game was not
        // started again.
        Assert.Equal(1, EverydayWorkManager.Instance!.getTaskDoneTimes((int)EverydayWorkType.登录游戏));
    }

    [Fact]
    public void ACalendarThatIsOpenOverMidnightLeavesTheGiftOfTheNewDay()
    {
        SignInRecord.Sign(1, Clock.LocalNow.Date.AddDays(-1));
        WQUIManager.Instance!.OpenCustomDialog<SignInEveryDay>();
        game.Run(1f);
        // Midnight passes while the calendar shows the second day. Taking that gift raises
        // SignedDays from 1 to 2, but it must count for the day on which the calendar was opened,
        // so the new day's gift is still waiting.
        game.Skip(WQTime.DAY);
        game.Tap("DailyGift(Clone)/Take");
        game.Run(2f);
        Assert.Equal(2, SignInRecord.SignedDays);
        Assert.Equal((true, false), (HUD.Instance!.IsGiftWaiting, HUD.Instance.IsGiftTaken));
    }

    /// <summary>
    /// Serves for crops, coins, level and experience alike, as all of them are looked up by name in
    /// the same currency store.
    /// </summary>
    private static int Count(string item) => InventoryHelper.Currency!.GetCount(item);

    /// <summary>
    /// Counts back from midnight of the game's current day, so a negative number lies ahead: -1 is
    /// tomorrow. The invariant culture keeps the text the same on machines with other regional
    /// settings.
    /// </summary>
    private static string DaysAgo(int days) => Clock.LocalNow.Date.AddDays(-days).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    private void OpenRedPacket()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.Run(1f);
        JourneySteps.For(game)["book"]("Work");
        game.Tap("Once/RedPacket");
    }

    /// <summary>Everything that was placed on the farm. Signs on land for sale are left out: they depend on the player's level.</summary>
    private static string World()
    {
        // Sorting makes the text independent of the order in which things were loaded, and
        // repeated names stay in it, so one field more or less shows. Positions are not part of
        // it.
        var names = WQEntitiesManager.Instance!.Owner.GetAllInChildren<WQDataScript>().Select(static thing => thing.ProtoInstanceName);
        return string.Join(' ', names.Where(static name => name != "").Order());
    }

    /// <summary>
    /// Needs the visit's HUD on screen, since it presses the Home button there. It returns two
    /// seconds after the farm's Market button has appeared.
    /// </summary>
    private void GoHome()
    {
        game.Tap("Visit_HUD(Clone)/Home");
        game.WaitFor("Farm_HUD(Clone)/Market", 40f);
        game.Run(2f);
    }

    /// <summary>Fills a silo of level 3, which takes wheat without counting it, up to the given room.</summary>
    /// <returns>How much corn that took.</returns>
    private static int FillSilo(int room)
    {
        // The upgrades stay after the test, so a later call finds the level reached and skips the
        // loop.
        while (FarmStorageManager.CurrentLevel(FarmStorageType.Silo) < 3)
            FarmStorageManager.Upgrade(FarmStorageType.Silo);
        // With a limit of 100, 40 items stored and a room of 5, this adds 55 corn and leaves 5
        // places. At least the wanted room must be free beforehand, or the amount would be
        // negative.
        var corn = FarmStorageManager.CurrentItemLimit(FarmStorageType.Silo) - FarmStorageManager.GetTotalItemsCount(FarmStorageType.Silo) - room;
        InventoryHelper.Currency!.Add("Corn_01", corn);
        return corn;
    }

    /// <summary>
    /// Must be called from the player's own farm, because it presses a button of that HUD. The
    /// callback runs right after the trip was requested, before the arrival. The method returns
    /// three seconds after the visit's Home button has appeared.
    /// </summary>
    private void Visit(string name, Action? onTheWay = null)
    {
        // Sets the level to 4 and leaves it there, so a test that needs another level during a
        // visit has to change it after this.
        JourneySteps.For(game)["level"]("4");
        game.Tap("Farm_HUD(Clone)/Friends");
        game.Run(1f);
        // Throws unless exactly one friend has this name, which shows a misspelt name at once
        // instead of as a timeout.
        var friend = Haoyou.friendInfoDic.Values.Single(f => f.name == name);
        Haoyou.Visit(friend);
        onTheWay?.Invoke();
        game.WaitFor("Visit_HUD(Clone)/Home");
        game.Run(3f);
    }
}
