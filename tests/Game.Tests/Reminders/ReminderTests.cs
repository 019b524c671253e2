/*
 * Plays a started game and checks which reminders it queues when the player leaves, with their
 * minutes and texts. The class is itself the notification service: while Leave pauses the game,
 * the game calls Queue, which sorts what it gets into reminders and invitations to return. Leave
 * copies the reminders before it resumes the game, because coming back cancels them. The tests
 * share one game through the fixture, so levels, time, preferences and reminders that one of them
 * leaves behind are still there for the next.
 */
using System.Globalization;
using QX.Vdk;
using QX.Vdk.VLocalization;
using Shopvane.LocalServices;

namespace Shopvane.RemindersTests;

public sealed class ReminderTests : IClassFixture<StartedGame>, ILocalNotifications, IDisposable
{
    private const int Minute = 60, Hour = 3600;

    private readonly GameDriver game;
    private readonly List<(string Type, int Minutes, string Text)> queued = [];
    private readonly List<(int Day, string Text)> invitations = [];
    /// <summary>
    /// Unix time of the last departure. Leave sets it before the pause, and Queue measures from it.
    /// </summary>
    private long left;

    /// <summary>
    /// Runs before each test, since xUnit makes a new object for each. The lists start empty, but
    /// the game and its settings don't start anew, so reminders are switched on again here.
    /// </summary>
    public ReminderTests(StartedGame started)
    {
        game = started.Play;
        QXLocalNotifications.Service = this;
        NotificationManager.AreRemindersOn = true;
    }

    private static NotificationManager Manager => NotificationManager.Instance!;

    public void Dispose() => QXLocalNotifications.Service = null;

    void ILocalNotifications.Queue(OrderedMap notification)
    {
        var type = (string)((OrderedMap)notification["userInfo"]!)["trackerClass"]!;
        // The time comes as text in Unix seconds and becomes a distance from the departure: 4800
        // seconds later is minute 80. For invitations only whole days count, so two and a half
        // days give day 2.
        var seconds = long.Parse((string)notification["firedateunixts"]!, CultureInfo.InvariantCulture) - left;
        var text = (string)notification["alertBody"]!;
        // Kept apart so that tests can compare the whole result of Leave without invitations in
        // it.
        if (type.StartsWith("reactivation", StringComparison.Ordinal))
            invitations.Add(((int)(seconds / WQTime.DAY), text));
        else
            queued.Add((type, (int)Math.Round(seconds / (double)Minute), text));
    }

    void ILocalNotifications.Schedule() { }

    void ILocalNotifications.Clear() { }

    /// <summary>
    /// Invitations stay and pile up from one departure to the next. Tests that look at the texts of
    /// one departure clear them first.
    /// </summary>
    void ILocalNotifications.CancelAll() => queued.Clear();

    void ILocalNotifications.EnableBadging(bool enable) { }

    [Fact]
    public void RemindersOnlyComeToPlayersWhoHaveAgreedToThemAfterAReturn()
    {
        // Without this key the player has not answered yet, which is different from having
        // refused. The constructor has just switched reminders on, so the key goes after that.
        Prefs.DeleteKey("mutereminders");
        Leave();
        Assert.Empty(invitations);

        ComeBack();
        // The question must not come right upon the return: after 5 seconds it isn't there, within
        // the next 90 it has to be.
        game.Run(5f);
        Assert.Null(game.Find("GenericDialog(Clone)"));
        game.WaitFor("GenericDialog(Clone)", 90f);
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Leave();
        Assert.NotEmpty(invitations);
    }

    [Fact]
    public void WhoeverOnlyLooksAtTheSettingsHasNotRefusedReminders()
    {
        Prefs.DeleteKey("mutereminders");
        WQUIManager.Instance!.OpenCustomDialog<GameSettingsDialog>();
        game.Run(1f);
        new Shopkeeper(game).CloseDialogs();
        Assert.False(Prefs.HasKey("mutereminders"));
    }

    /// <summary>Who plays once a day finds the calendar of gifts after each greeting.</summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void TheQuestionAboutRemindersFollowsTheCalendarOfTheThirdDay(int day, bool isAsked)
    {
        Prefs.DeleteKey("mutereminders");
        Prefs.DeleteKey("calendar_day");
        // Sets the calendar up as if the player had last signed in yesterday, with one day fewer
        // than the case needs. Signing in now makes it the second or the third day.
        Prefs.SetInt("calendar_days", day - 1);
        SignInRecord.Sign(1, Clock.LocalNow.Date.AddDays(-1));
        SignInEveryDay.SignAction!(true);
        ComeBack();
        game.Tap("DailyGift(Clone)/Close");
        // WaitFor would fail where no question is due. This loop gives it the same 90 seconds and
        // lets the assertion decide: day 2 uses them all, day 3 stops as soon as the window is
        // there.
        for (var second = 0; second < 90 && game.Find("GenericDialog(Clone)") == null; second++)
            game.Run(1f);
        Assert.Equal(isAsked, game.Find("GenericDialog(Clone)") != null);
        new Shopkeeper(game).CloseDialogs();
    }

    [Fact]
    public void GoodsReadyAtAboutTheSameTimeShareOneReminder()
    {
        var now = WQTime.CurrentUnix();
        // The three goods are ready after 60, 70 and 80 minutes. Their shared reminder waits for
        // the last, at 80, and names the first two.
        Add(NotificationSubtype.Craft, 1, "flour", now + Hour, NotificationAggregation.CraftReady, "Flour_01");
        Add(NotificationSubtype.Craft, 1, "bread", now + Hour + 10 * Minute, NotificationAggregation.CraftReady, "Bread_01");
        Add(NotificationSubtype.Craft, 1, "juice", now + Hour + 20 * Minute, NotificationAggregation.CraftReady, "Apple_Juice_01");
        Add(NotificationSubtype.Others, 2, "flour", now + 5 * Hour, NotificationAggregation.None, "");
        Assert.Equal([("craft_ready", 80, "Sack of flour, loaf of bread and more: all ready!")], Leave());

        // Goods that were collected need no reminder. The others get their own time again.
        Manager.RemoveLocalNotification(NotificationSubtype.Craft, "bread");
        // Flour at 60 and juice at 80 are left, so the time stays the same, and both now fit into
        // the text.
        Assert.Equal([("craft_ready", 80, "Sack of flour and apple juice: fresh and ready!")], Leave());
        // The goods are still registered with the manager. Only the switch keeps Leave empty.
        NotificationManager.AreRemindersOn = false;
        Assert.Empty(Leave());
        NotificationManager.AreRemindersOn = true;
        Manager.RemoveLocalNotification(NotificationSubtype.Craft, "flour");
        Manager.RemoveLocalNotification(NotificationSubtype.Craft, "juice");
    }

    [Fact]
    public void RemindersNeverComeTooSoonOrTooManyAtOnce()
    {
        var now = WQTime.CurrentUnix();
        // Ready in 10 minutes, but told after 40.
        Add(NotificationSubtype.Building, 1, "soon", now + 10 * Minute, NotificationAggregation.None, "");
        Assert.Equal([("building_ready", 40, "soon")], Leave());
        Manager.RemoveLocalNotification(NotificationSubtype.Building, "soon");

        var noon = WQTime.DayStartSeconds() + 20 * Hour;
        // Five subtypes, so that the limit is seen to hold across all of them together. The
        // reminders are a minute apart: the first three come, and the last two are put on record
        // as skipped.
        NotificationSubtype[] kinds =
        [
            NotificationSubtype.Adventure, NotificationSubtype.Craft, NotificationSubtype.Collect, NotificationSubtype.Building, NotificationSubtype.Others,
        ];
        foreach (var (i, kind) in kinds.Index())
            Add(kind, 0, $"noon {i}", noon + i * Minute, NotificationAggregation.None, "");
        Assert.Equal(["noon 0", "noon 1", "noon 2"], Leave().Select(static reminder => reminder.Text));
        var record = Manager.Record.GetDialogText();
        // The pattern leaves the time open, as it depends on the day of the test. The order of the
        // two skipped reminders is checked as well.
        Assert.Matches("Skipped Notifs: \n\nnoon 3 : noon 3 : .*-- REASON: exceeds daily/hourly, or half hourly cap\n\nnoon 4", record);
        Assert.EndsWith("\nSent Notifs: \n", record);
        foreach (var (i, kind) in kinds.Index())
            Manager.RemoveLocalNotification(kind, $"noon {i}");
    }

    [Fact]
    public void AReminderThatOthersDelayForTooLongDoesNotCome()
    {
        var now = WQTime.CurrentUnix();
        Add(NotificationSubtype.Others, 2, "arrival", now + Hour, NotificationAggregation.None, "");
        // Due one minute after the arrival and of use until minute 120. Behind the arrival it
        // would have to wait past that, so it is dropped. Once the arrival is removed, it comes at
        // its own minute 61.
        Manager.AddLocalNotification(
            NotificationSubtype.Others, 2, "departure", "departure", now + Hour + Minute, NotificationAggregation.None, "", lastTime: now + 2 * Hour);
        Assert.Equal([("arrival", 60, "arrival")], Leave());
        Manager.RemoveLocalNotification(NotificationSubtype.Others, "arrival");
        Assert.Equal([("departure", 61, "departure")], Leave());
        Manager.RemoveLocalNotification(NotificationSubtype.Others, "departure");
    }

    [Fact]
    public void AReminderComesWhenWorkshopGoodsAreReady()
    {
        CraftingManager.Instance!.StartWork("Windmill_01", [], 2 * Hour, "Flour_01", 1, 0);
        // Looks for one reminder instead of comparing the whole list, because the shared game may
        // have others of its own.
        Assert.Contains(("craft_ready", 120, "Sack of flour: fresh and ready!"), Leave());
        game.Skip(3 * Hour);
        Assert.DoesNotContain(Leave(), static reminder => reminder.Type == "craft_ready");
    }

    [Fact]
    public void AReminderComesWhenOrderedMarketGoodsHaveArrived()
    {
        // The range below allows a minute for rounding and an hour for delays by other reminders:
        // goods that take 3 hours may be announced from minute 179 to 240.
        var goods = MarketConfManager.instance!.markeGoods.MaxBy(static one => one.timeConsuming)!;
        StoreHouseManager.RaiseStockGoods(goods);
        var reminder = Assert.Single(Leave(), static reminder => reminder.Text.Contains("storehouse"));
        Assert.InRange(reminder.Minutes, goods.timeConsuming / Minute - 1, goods.timeConsuming / Minute + 60);
        game.Skip(goods.timeConsuming);
        // Skipping only moves the time. The game needs a moment to run before it notices the
        // arrival.
        game.Run(1f);
        Assert.DoesNotContain(Leave(), static reminder => reminder.Text.Contains("storehouse"));
    }

    [Fact]
    public void RemindersOfTheNextDaySurviveARestart()
    {
        // Uses up what today offers, so that the knight, the wheel and the chest each have
        // something to announce for the next day.
        HeroManager.Instance!.SpawnAndRegisterFreeKnight("Knight_Free_01");
        while (SocialDailyBonusManager_New.Instance!.SpinsLeft > 0)
            SocialDailyBonusManager_New.Instance.ChoosePrize();
        for (var chest = 0; chest < 3; chest++)
        {
            game.Skip(Minute);
            game.Run(1f);
            // Single also checks that a minute was enough: it throws if no chest, or more than
            // one, is ready to collect.
            DailyTreasureChest.Deeds().Single().Collect!(WQUIManager.Instance!.Owner);
        }
        // Nothing that the game queues while it closes and starts again may reach the lists. What
        // Leave returns then comes from the restarted game alone.
        QXLocalNotifications.Service = null;
        game.SaveAndRestart();
        game.WaitFor(static () => WQStartupManager.Finished, "The game has not started", 60f);
        QXLocalNotifications.Service = this;
        var texts = Leave().ConvertAll(static reminder => reminder.Text);
        Assert.All(["knight", "wheel", "chest"], topic => Assert.Contains(texts, text => text.Contains(topic, StringComparison.Ordinal)));
    }

    [Fact]
    public void InvitationsToReturnMentionAnEventOnlyWhileItRuns()
    {
        JourneySteps.All["level"]("12");
        var now = WQTime.CurrentUnix();
        var next = WQEventManager.Instance!.GetNextEvent()!;
        // Goes to two days before the event, so that there are invitations from before its start
        // as well as from its time.
        game.Skip(next.NextStart - now - 2 * WQTime.DAY);
        WQEventManager.Instance.CheckForActiveEvents();
        var (from, to) = (next.startTime - WQTime.CurrentUnix(), next.endTime - WQTime.CurrentUnix());
        invitations.Clear();
        Leave();
        Assert.NotEmpty(invitations);
        // Invitations know only their day, so day n stands for the whole span from n to n + 1
        // days. With a start in 2 days and an end in 7, days 1 to 6 may mention the event, and day
        // 0 may not.
        Assert.All(
            invitations, day => Assert.True(!IsAbout(next.id, day.Text) || (day.Day + 1) * WQTime.DAY >= from && day.Day * WQTime.DAY < to, $"{day}"));
        // Without this, the check above would also pass if no invitation mentioned the event at
        // all.
        Assert.Contains(invitations, day => IsAbout(next.id, day.Text));
    }

    [Theory]
    [InlineData(5, false, false)]
    [InlineData(12, false, true)]
    [InlineData(12, true, false)]
    public void InvitationsToReturnMentionAnEventOnlyIfThePlayerHasSomethingToDoThere(int level, bool isDone, bool isMentioned)
    {
        const string Market = "WinterMarket";
        JourneySteps.All["level"]($"{level}");
        // A date in the next year lies ahead on whatever day the test runs, and Skip gets a
        // positive number.
        game.Skip((new DateTime(Clock.LocalNow.Year + 1, 12, 8) - Clock.LocalNow).TotalSeconds);
        WQEventManager.Instance!.CheckForActiveEvents();
        // With the quests of all its phases complete, the event has nothing left for the player.
        if (isDone)
            foreach (var phase in WQEventManager.Instance.GetEventById(Market)!.Phases)
                phase.quest!.runtimeState = ProtoQuestState.Complete;
        invitations.Clear();
        Leave();
        Assert.Equal(isMentioned, invitations.Exists(static day => IsAbout(Market, day.Text)));
    }

    [Fact]
    public void InvitationsToReturnMentionNewLandOnlyIfThePlayerCanBuySome()
    {
        // Levels 3 and 4 lie on either side of the limit.
        JourneySteps.All["level"]("3");
        Assert.False(NotificationManager.HasExpandableLand());
        JourneySteps.All["level"]("4");
        Assert.True(NotificationManager.HasExpandableLand());
    }

    /// <summary>
    /// Reports a day's absence to the market without moving the clock. The market is stocked first,
    /// so that goods can have been sold and the window with the earnings opens.
    /// </summary>
    private void ComeBack()
    {
        FullMarket.Stock();
        MarketHud.Instance!.ShowOffLineSoldCollect(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)");
        game.Tap("OfflineRewards(Clone)/Collect");
    }

    /// <summary>
    /// Compares with the event's texts numbered 0 to 2. An invitation with a higher number would
    /// not be recognised, so this range has to grow with the texts.
    /// </summary>
    private static bool IsAbout(string timedEvent, string text) =>
        Enumerable.Range(0, 3).Any(number => text == VLoc.T("App", $"Reactivation_{timedEvent}_{number}"));

    /// <summary>
    /// The id also serves as the text, which lets tests recognise a reminder by its id unless it is
    /// merged with its family.
    /// </summary>
    private static void Add(NotificationSubtype subtype, int tier, string id, long time, NotificationAggregation family, string item) =>
        Manager.AddLocalNotification(subtype, tier, id, id, time, family, item);

    /// <summary>Minimises the game and returns the reminders that are then scheduled.</summary>
    private List<(string Type, int Minutes, string Text)> Leave()
    {
        left = WQTime.CurrentUnix();
        App.Pause(true);
        // A copy, since resuming the game empties the list itself. The check two lines down makes
        // sure that it does.
        List<(string, int, string)> all = [.. queued];
        App.Pause(false);
        Assert.Empty(queued);
        game.Run(0.1f);
        return all;
    }
}
