/*
 * Interrupts lessons by saving and restarting the game, then checks that they go on, end or keep
 * silent as they should. JourneySteps bring the player into the needed situation, the game driver
 * lets time pass and taps, and WaitFor fails with its message if something doesn't come about in
 * time. The tests share one StartedGame through the class fixture, so each finds what an earlier
 * one left behind, and has to set the preferences, goods and windows it depends on.
 */
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>After a restart in the middle of a lesson, it goes on as soon as no window is open.</summary>
[Trait("Process", "Streets")]
public sealed class ReturnToLessonTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void ResumedLessonWaitsUntilOpenWindowsAreClosed()
    {
        var game = started.Play;
        JourneySteps.All["praise"]("100");
        // Lessons about something new don't begin while the shelves are empty.
        JourneySteps.All["stock"]("");
        // Set here because the game is shared: the test about new land leaves this preference at
        // 1.
        Prefs.SetInt("skipQuest", 0);
        JourneySteps.All["lessons"]("StarNpc");
        // The lesson must have begun before the restart, or there would be nothing to resume.
        game.WaitFor("InfoToaster(Clone)", 20f);
        game.SaveAndRestart(secondsLater: 2 * WQTime.HOUR);
        game.WaitFor("Market_HUD(Clone)", 60f);
        WQUIManager.Instance!.OpenDialogByName("GameSettings");
        // Ten seconds with the settings open, in which the lesson has to wait.
        game.Run(10f);
        // It goes on after the player has filled the shelves.
        JourneySteps.All["stock"]("");
        game.Tap("GameSettings(Clone)/Close");
        game.WaitFor(static () => !WQUIManager.Instance.AnyOpenDialogs(), "The settings can't be closed");
        // First, the note beside the book says what it has to say.
        game.WaitFor("InfoToaster(Clone)", 40f);
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void TheFirstCustomerIsNotAnnouncedAgainAfterPaying()
    {
        var game = started.Play;
        game.WaitFor("Market_HUD(Clone)", 60f);
        // An earlier test may have left windows open in the shared game.
        JourneySteps.For(game)["close-dialogs"]("");
        Prefs.SetInt("skipQuest", 0);
        JourneySteps.All["lessons"]("SuperMarket_04");
        JourneySteps.All["lessons"]("StorageHouse_2");
        // The level rises above 1 once the customer has paid, so the restart falls after the
        // payment and before the lesson's end.
        game.WaitFor(static () => SuperMarketMgr.Instance.curPriseLevel > 1, "The first customer doesn't pay", 90f);
        game.SaveAndRestart();
        game.WaitFor(static () => FTUENotifDialog.IsShown, "The lesson doesn't go on", 60f);
        // Comparing the text shows at which point the lesson goes on: after the payment, not at
        // the announcement.
        Assert.Equal(GameText.Of("MarketFtueSpeechBubble_4_1"), FTUENotifDialog.Instance!.BodyText.Text);
        game.Tap("Market_HUD(Clone)/Storehouse");
        game.Run(9f);
        game.Tap("StoreHousePanel(Clone)/Close");
        // Plays the lesson to its end, so that the shared game isn't left on rails for another
        // test.
        game.WaitFor(static () => !FTUEManager.IsOnRails(), "The lesson never ends", 30f);
    }

    [Fact]
    public void PlayersWhoCloseTheGameDuringALessonOfTheLittleFarmAreFreeAfterwards()
    {
        var game = started.Play;
        // Two lessons that wait meanwhile: one until no window is open, one until the player is on the farm.
        JourneySteps.All["praise"]("100");
        Prefs.SetInt("skipQuest", 0);
        JourneySteps.All["lessons"]("StarNpc");
        game.GoToTheFarm();
        WQQuestManager.Instance!.StartQuest(WQQuestManager.Instance.GetQuest("FTUE_PHASE1_03")!);
        JourneySteps.All["lessons"]("QST_FTUE_Rangeland");
        ZaziZazuManager.Enter();
        // Makes sure that the restart really interrupts a lesson.
        game.WaitFor(FTUEManager.IsFTUEActive, "Nothing is taught", 30f);
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        JourneySteps.All["open"]("Help");
        game.Run(3f);
        // Free means both that no lesson leads the player and that no filter limits what can be
        // tapped. The tap on Close below then has to work as well.
        Assert.Equal((false, true), (FTUEManager.IsOnRails(), Pointer.Allows is null));
        game.Tap("Help(Clone)/Close");
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void NewLandLessonSpeaksOnceSurvivesARestartAndEndsWhenSomeoneIsSent()
    {
        const string lesson = "FTUE_PHASE12_01";
        var game = started.Play;
        Prefs.SetInt("skipQuest", 1);
        // Level, coins, food and land are prepared before the pond is placed, since the lesson is
        // expected to begin as soon as the pond is there.
        JourneySteps.All["level"]("12");
        JourneySteps.All["have"]("coin 10000");
        JourneySteps.All["have"]("Bread_01 2");
        JourneySteps.All["have"]("Cheese_01 1");
        game.GoToTheFarm();
        LandExpansionManager.Instance!.CompleteExpansion("-1,-2");
        JourneySteps.All["place"]("Pond_01 -4 -12");
        game.WaitFor(IsPondShown, "Nobody shows the pond", 30f);
        game.SaveAndRestart();
        game.GoToTheFarm();
        var isToldAgain = false;
        game.WaitFor(
            () =>
            {
                // The message could come and go before the arrow appears, so it is looked for at
                // each check and remembered once seen.
                isToldAgain |= FTUENotifDialog.IsShown;
                return IsPondShown();
            },
            "Nobody shows the pond again",
            30f);
        Assert.False(isToldAgain);
        // Taking away the bread alone is enough to remove the arrow, though the cheese is still
        // there. The lesson must only pause: it isn't completed until someone is sent.
        JourneySteps.All["have"]("Bread_01 0");
        game.WaitFor(static () => !IsPondShown(), "Players without food are sent to the pond");
        Assert.False(WQQuestManager.isQuestCompleted(lesson));
        WQGameNotifications.RaiseAdventureEvent("Pond_01", "started", [], [], "");
        game.Run(1f);
        Assert.True(WQQuestManager.isQuestCompleted(lesson));
        Assert.False(IsPondShown());
        Assert.Empty(game.TakeErrors());

        // Without an arrow the name is null, and the comparison with true makes that false. Only
        // the beginning of the name is compared, so an ending added to it does no harm.
        static bool IsPondShown() => BouncyArrow.Target?.Name.StartsWith("Pond_01", StringComparison.Ordinal) == true;
    }

    [Fact]
    public void PendingFarmMessageSurvivesRestartsAndAppearsOnce()
    {
        var game = started.Play;
        WQQuestManager.Instance!.CompleteQuest(WQQuestManager.Instance.GetQuest("FTUE_MoneyTree_01")!, shouldGrantRewards: true);
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        // The farm isn't visited between the two restarts, so the message is still pending and has
        // to be saved a second time.
        game.Run(2f);
        game.SaveAndRestart();
        Assert.True(IsSaid());
        game.SaveAndRestart();
        // The first call has shown the message. This one has to look for the full twenty seconds
        // before it can say no.
        Assert.False(IsSaid());

        // Not a plain question: it goes to the farm, which is where the message appears, and then
        // looks once a second. Only a toast with exactly the expected words counts, so other
        // notices don't disturb it.
        bool IsSaid()
        {
            game.GoToTheFarm();
            var words = Label.Localise("Quest:FTUE_Farm_Tree");
            for (var second = 0; second < 20; second++)
            {
                if (game.Find("InfoToaster(Clone)/Line")?.Get<Label>()?.Text == words)
                    return true;
                game.Run(1f);
            }
            return false;
        }
    }
}
