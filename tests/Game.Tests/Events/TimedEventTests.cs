/*
 * Plays seasonal events in a started game that the tests share, from their start through the
 * collecting of prizes to their return next year. GoTo moves the clock, lets the event manager
 * look for events that begin or end, and hands back the regatta whatever the day. A typical test
 * joins an event with SetEventFtueStarted, fills the tasks of a part through AddProgress, jumps
 * past the end and checks what the closing card pays. Quest states, claimed rewards and the clock
 * outlive a test, so a test has to move to a fresh date or put back what it changed.
 */
using System.Globalization;
using Shopvane.LocalServices;

namespace Shopvane.EventsTests;

public sealed class TimedEventTests(StartedGame game) : IClassFixture<StartedGame>
{
    private const string Prize = "Boat_Race_01";

    /// <summary>The game may restart before the player has been on the farm, so this button never woke up.</summary>
    [Theory]
    [InlineData("ui/events/progress")]
    [InlineData("ui/events/orders-hud")]
    public void DestroyingAnUnseenEventButtonLeavesNoHandlers(string button)
    {
        var farm = new SceneObject("Farm") { Active = false };
        UIHelper.AddChild(farm, Assets.Load<SceneObject>(button)!);
        EngineObject.DestroyNow(farm);
        // A handler that still points to the destroyed button would be listed here.
        Assert.Empty(ForgottenHandlers.Find());
    }

    /// <summary>The last prize can be collected in the market, before the player has been on the farm.</summary>
    [Fact]
    public void EventFinishedInTheMarketHidesItsFarmButton()
    {
        var regatta = WQEventManager.Instance!.GetEventById("Regatta")!;
        // The quests belong to the shared game, so their states are copied and written back before
        // the last assert.
        var before = Array.ConvertAll(regatta.Phases, static phase => phase.quest!.runtimeState);
        var farm = new SceneObject("Farm") { Active = false };
        var button = UIHelper.AddChild(farm, Assets.Load<SceneObject>("ui/events/progress")!).Get<EventProgressHUD>()!;
        button.Setup(regatta);
        Assert.True(button.HudContainer.Active);
        foreach (var phase in regatta.Phases)
            phase.quest!.runtimeState = ProtoQuestState.Complete;
        // Only now does the button wake, with the parts already complete. It has to look at their
        // states itself then.
        farm.Active = true;
        // Read before the farm is destroyed, and asserted only after the states are back, so a
        // failure here leaves no changed quests behind.
        var isShown = button.HudContainer.Active;
        EngineObject.DestroyNow(farm);
        foreach (var (i, phase) in regatta.Phases.Index())
            phase.quest!.runtimeState = before[i];
        Assert.False(isShown);
    }

    /// <summary>Part 1 was done but not collected when the game was closed; the card that closes the event hands out all of it.</summary>
    [Fact]
    public void EventPrizesCanBeCollectedAfterItEndsAndItReturnsNextYear()
    {
        JourneySteps.All["level"]("12");
        var regatta = GoTo(new DateTime(2026, 6, 5));
        Assert.True(WQEventManager.isEventActive("Regatta"));
        regatta.SetEventFtueStarted();
        var part = regatta.Phases[0];
        foreach (var task in part.quest!.tasks)
            WQQuestManager.Instance!.AddProgress(task, task.amount);
        Assert.Equal(part, regatta.PhaseToCollect);

        // On the 17th the event only stays open for collecting; on the 20th that time is over as
        // well.
        GoTo(new DateTime(2026, 6, 17));
        Assert.True(WQEventManager.isEventActive("Regatta"), "Prizes can be collected for three more days");
        GoTo(new DateTime(2026, 6, 20));
        Assert.False(WQEventManager.isEventActive("Regatta"));
        Assert.NotNull(MotdMainDialog.OpenCustomMotd(MotdCardType.EndOfEvent, "Regatta"));
        game.Play.Run(1f);
        Assert.Equal((1, true), (InventoryHelper.GrantedMarketItems!.GetCount(Prize), WQAlertManager.AlertExistsForId(Prize)));
        Assert.All(part.intermediateRewards!, static reward => Assert.True(reward.runtimeClaimed));
        var name = WQProtoDatabase.GetDataByTypeAndId<ProtoData>(Prize)!.GetItemTitle();
        Assert.Contains(name, game.Play.Text("EndOfEventCard(Clone)/Head"), StringComparison.Ordinal);
        Assert.True(regatta.GetLastChanceBuyTimeLeft() > 0, "Who missed the last prize can buy it for a day");
        Assert.Null(MotdMainDialog.GetProtoMotdToShow(MotdCardType.EndOfEvent, "Regatta"));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Play.Run(1f);
        game.Play.GoToTheFarm();
        Market.OpenDialog("Pocket_Lighthouse_01");
        game.Play.WaitFor("Market(Clone)");
        game.Play.Run(1f);
        // The last prize, which the player missed, carries the time limit; the boat race was won
        // and doesn't.
        var limited = SceneObject.FindAll<MarketCard>().Where(static card => card.specialEventLimitedTime.ActiveInHierarchy);
        Assert.Equal(["Pocket_Lighthouse_01"], limited.Select(static card => card.ItemId));
        // Order sorts the ids, because these two must be at the front but either may come first.
        Assert.Equal([Prize, "Pocket_Lighthouse_01"], SceneObject.FindAll<MarketCard>().Take(2).Select(static card => card.ItemId).Order());
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);

        GoTo(new DateTime(2027, 6, 5));
        // The new year clears the joining, the progress and the claimed rewards, but not the item
        // that was won.
        Assert.Equal((false, 0, 0), (regatta.isEventFtueStarted, part.CountDone(), part.intermediateRewards!.Count(static reward => reward.runtimeClaimed)));
        Assert.Equal(1, InventoryHelper.GrantedMarketItems.GetCount(Prize));
        // Last year's prize is set up only now, and this year's still has to be won.
        InventoryHelper.GrantedMarketItems.Remove(Prize, 1, "");
        var prizes = UIHelper.AddChild(new SceneObject("Prizes"), Assets.Load<SceneObject>("ui/events/prizes")!);
        prizes.Get<EventRewardsPanel>()!.Setup(regatta);
        Assert.DoesNotContain(prizes.GetAllInChildren<EventRewardCell>(), static cell => cell.rewardCompleteGroup.Active);
        EngineObject.DestroyNow(prizes);
    }

    /// <summary>The news show several cards side by side. Players also press the button of one that isn't in the middle.</summary>
    [Fact]
    public void TheClosingCardPaysWhereverItStandsInTheRow()
    {
        const string Eggs = "HenHoliday";
        JourneySteps.All["level"]("12");
        GoTo(new DateTime(2038, 4, 10));
        var eggs = WQEventManager.Instance!.GetEventById(Eggs)!;
        Assert.True(WQEventManager.isEventActive(Eggs));
        eggs.SetEventFtueStarted();
        var part = eggs.Phases[0];
        foreach (var task in part.quest!.tasks)
            WQQuestManager.Instance!.AddProgress(task, task.amount);
        GoTo(new DateTime(2038, 5, 2));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        var (prize, amount) = eggs.PrizeOf(part);
        var before = InventoryHelper.CountOf(prize);
        var first = WQProtoDatabase.GetDataByTypeAndId<ProtoMotd>("Regatta_Soon")!;
        // The regatta's card stands first, so the closing card is the second in the row and not
        // the one in the middle.
        WQUIManager.Instance.OpenCustomDialog<MotdMainDialog>()!.Populate([first, MotdMainDialog.GetProtoMotdToShow(MotdCardType.EndOfEvent, Eggs)!]);
        game.Play.Tap("EndOfEventCard(Clone)/Go");
        game.Play.Run(1f);
        Assert.Equal(before + amount, InventoryHelper.CountOf(prize));
    }

    /// <summary>The news open over the book if the player has just collected everything there.</summary>
    [Fact]
    public void TheClosingCardLeadsOutOfTheBookToWhatCanBeBuilt()
    {
        JourneySteps.All["level"]("12");
        game.Play.GoToTheFarm();
        GoTo(new DateTime(2039, 4, 10));
        WQEventManager.Instance!.GetEventById("HenHoliday")!.SetEventFtueStarted();
        GoTo(new DateTime(2039, 5, 2));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        // The book must be open before the card, so that the card lies over it and its button has
        // to lead past both windows.
        WQUIManager.Instance.OpenCustomDialog<BookNow>();
        MotdMainDialog.OpenCustomMotd(MotdCardType.EndOfEvent, "HenHoliday");
        game.Play.Run(1f);
        game.Play.Tap("EndOfEventCard(Clone)/Go");
        game.Play.WaitFor(static () => SceneObject.FindFirst<Market>() != null, "The store doesn't open");
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>Winners only see the code on the card that closes the event, and that comes once.</summary>
    [Fact]
    public void TheGiftCodeOnTheClosingCardIsKept()
    {
        // Grants the experience that level 12 requires and lets Normalize settle the level from
        // it.
        InventoryHelper.Currency!.Add("xp", WQProtoDatabase.GetProtoLevelForLevel(12)!.xpRequirement, "", allowMaxOverflow: true);
        WQLevelManager.Instance!.Normalize();
        var regatta = GoTo(new DateTime(2045, 6, 5));
        regatta.SetEventFtueStarted();
        foreach (var part in regatta.Phases)
        {
            foreach (var task in part.quest!.tasks)
                task.runtimeProgress = task.amount;
            // Completes the parts without paying, so that the prizes are left for the closing
            // card.
            WQEventManager.Instance!.SetPhaseComplete(part, shouldGrantRewards: false);
        }
        GoTo(new DateTime(2045, 6, 20));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        MotdMainDialog.OpenCustomMotd(MotdCardType.EndOfEvent, "Regatta");
        game.Play.Run(1f);
        // The code must already stand in the input field when the dialog opens, without the player
        // having typed it.
        Assert.Equal("WET-BEARD", WQUIManager.Instance.OpenCustomDialog<GiveActivationDialog>()!.ActivationInput.Text);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>The player has reached the first coins, but not the part's prize.</summary>
    [Fact]
    public void TheMapLeadsToCoinsThatWereReachedOnTheWayToAPrize()
    {
        JourneySteps.All["level"]("12");
        GoTo(new DateTime(2043, 3, 7));
        var part = WQEventManager.Instance!.GetEventById("SpringClean")!.Phases[0];
        WQEventManager.Instance.GetEventByPhase(part)!.SetEventFtueStarted();
        // Progress is only added once the quest is active, which may take a while after joining.
        game.Play.WaitFor(() => part.quest!.runtimeState == ProtoQuestState.Active, "The first part does not begin", 60f);
        // Adds just what the first reward on the way asks for, which isn't enough to finish the
        // part.
        WQQuestManager.Instance!.AddProgress(part.quest!.tasks[0], part.intermediateRewards![0].itemCountRequired);
        GoTo(new DateTime(2043, 3, 22));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        var place = HudEntry.Find("Event", HudPlace.Farm);
        Assert.Equal(1, place.Waiting!());
        place.Choose();
        game.Play.WaitFor("EndOfEventCard(Clone)");
        // The payment comes during play and not with the opening of the card, so it is waited for
        // before the count has to be 0.
        game.Play.WaitFor(() => part.intermediateRewards[0].runtimeClaimed, "The coins never come");
        Assert.Equal(0, place.Waiting());
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void TheMapTellsThePlayerWhichLevelTheRunningEventNeeds()
    {
        JourneySteps.All["level"]("6");
        GoTo(new DateTime(2046, 6, 7));
        Assert.Equal("Opens at level 8", HudEntry.Find("Event", HudPlace.Farm).Note!());
    }

    /// <summary>Between two events, the next one is found even if it begins next year.</summary>
    [Theory]
    [InlineData(5, 20, "Regatta", 15)]
    [InlineData(12, 31, "SoupPot", 5)]
    public void NextEventIsFoundEvenAcrossNewYear(int month, int day, string next, int days)
    {
        GoTo(new DateTime(2028, month, day));
        var timedEvent = WQEventManager.Instance!.GetNextEvent()!;
        // GoTo plays a few seconds past midnight, so the distance is a little under full days and
        // is rounded: from 31 December, 5 days lead to 5 January.
        Assert.Equal((next, days), (timedEvent.id, (int)Math.Round((timedEvent.NextStart - WQTime.CurrentUnix()) / (double)WQTime.DAY)));
    }

    [Fact]
    public void AnEventBeginsAtMidnightWhereThePlayerHasTravelled()
    {
        var home = Clock.TimeZone;
        // 20:00 UTC on the 25th is 05:00 on the 26th in a zone nine hours ahead, so the same
        // moment belongs to the next day there.
        GoTo(new DateTime(2029, 8, 25, 20, 0, 0));
        Assert.False(WQEventManager.isEventActive("HarvestHome"));
        Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone("+9", TimeSpan.FromHours(9), "+9", "+9");
        // The clock stays where it is; the call is made for the play and the check for events.
        GoTo(Clock.UtcNow);
        // Put back before the assert, so a failure doesn't leave the other zone set for later
        // tests.
        Clock.TimeZone = home;
        Assert.True(WQEventManager.isEventActive("HarvestHome"));
    }

    /// <summary>
    /// The marks stand at equal distances, whatever their counts: 0, 4, 10 and 30 lie at 0, 1/3,
    /// 2/3 and 1. Between two marks the bar fills in proportion. A count of 2 is half way to 4, so
    /// 1/6, and 7 is half way from 4 to 10, so 1/3 + 1/6 = 0.5.
    /// </summary>
    [Theory]
    [InlineData(0, 0f)]
    [InlineData(2, 0.25f / 1.5f)]
    [InlineData(7, 0.5f)]
    [InlineData(30, 1f)]
    public void ProgressBarReachesEachMarkAtItsCount(int done, float filled) =>
        Assert.Equal(filled, EventProgressBar.Place([0, 4, 10, 30], done), 3);

    /// <summary>
    /// A player who is away over New Year still gets what was earned in December: by the closing card, or when the event comes back. It is only
    /// paid once, even if the window with the prize was open all the time.
    /// </summary>
    [Theory]
    [InlineData("WinterMarket", "2030-12-12", "2031-01-02")]
    [InlineData("GhostBirthday", "2032-10-25", "2033-10-25")]
    public void UncollectedEventPrizesAreStillPaidInTheNewYear(string id, string played, string back)
    {
        JourneySteps.All["level"]("12");
        GoTo(DateTime.Parse(played, CultureInfo.InvariantCulture));
        var timedEvent = WQEventManager.Instance!.GetEventById(id)!;
        Assert.True(WQEventManager.isEventActive(id));
        timedEvent.SetEventFtueStarted();
        var part = timedEvent.Phases[0];
        game.Play.WaitFor(() => part.quest!.runtimeState == ProtoQuestState.Active, "The first part does not begin", 60f);
        foreach (var task in part.quest!.tasks)
            WQQuestManager.Instance!.AddProgress(task, task.amount);
        var (prize, amount) = timedEvent.PrizeOf(part);
        // The window is opened before the jump, so that its button can still be pressed later,
        // when the prize has been paid another way.
        WQEventManager.Instance.ShowPhaseRewardCollectDialog(id);
        var window = SceneObject.FindFirst<EventPhaseRewardDialog>()!;
        var before = Owned();
        GoTo(DateTime.Parse(back, CultureInfo.InvariantCulture));
        // If the event is running again on that day, it has to pay by itself; otherwise the
        // closing card is opened to do it.
        if (!WQEventManager.isEventActive(id))
            Assert.NotNull(MotdMainDialog.OpenCustomMotd(MotdCardType.EndOfEvent, id));
        game.Play.WaitFor(() => Owned() >= before + amount, "The prize never comes");
        var paid = Owned();
        // The button of the old window is pressed after the payment and may not add to what was
        // paid.
        window.OnCompleteButtonClicked();
        game.Play.Run(3f);
        Assert.Equal(paid, Owned());
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);

        // A prize may be counted in either of two places, the inventory or the granted market
        // items, so both counts are added.
        int Owned() => InventoryHelper.CountOf(prize) + InventoryHelper.GrantedMarketItems!.GetCount(prize);
    }

    /// <summary>The player took part, but won nothing and never opened the card that closes the event.</summary>
    [Fact]
    public void AnEventThatWasNeverClosedStaysWhenItReturns()
    {
        const string Barge = "FlowerBarge";
        JourneySteps.All["level"]("12");
        GoTo(new DateTime(2034, 5, 6));
        WQEventManager.Instance!.GetEventById(Barge)!.SetEventFtueStarted();
        GoTo(new DateTime(2034, 5, 16));
        GoTo(new DateTime(2034, 7, 1));
        var ended = new List<string>();
        // Ends before this point aren't recorded; what matters is an end that is reported late,
        // when the event has come back.
        WQEventManager.OnEventEnd += Note;
        GoTo(new DateTime(2035, 5, 6));
        GoTo(new DateTime(2035, 5, 7));
        // The event is static, so the handler is removed before an assert can fail. A local
        // function lets += and -= name the same handler.
        WQEventManager.OnEventEnd -= Note;
        Assert.True(WQEventManager.isEventActive(Barge));
        Assert.Empty(ended);

        void Note(WQEvent timedEvent) => ended.Add(timedEvent.id);
    }

    /// <summary>A prize from last year is paid when the event returns. The same part can be won again then.</summary>
    [Fact]
    public void APartPaidLateStillHasItsPrizeWhenItIsPlayedAgain()
    {
        JourneySteps.All["level"]("12");
        var harvest = WQEventManager.Instance!.GetEventById("HarvestHome")!;
        var part = harvest.Phases[0];
        foreach (var year in (ReadOnlySpan<int>)[2036, 2037])
        {
            GoTo(new DateTime(year, 8, 28));
            harvest.SetEventFtueStarted();
            game.Play.WaitFor(() => part.quest!.runtimeState == ProtoQuestState.Active, "The first part does not begin", 60f);
            foreach (var task in part.quest!.tasks)
                WQQuestManager.Instance!.AddProgress(task, task.amount);
            game.Play.Run(3f);
            // The prize stays uncollected here, so the first year's is still open when the second
            // pass begins. In that pass the part must be won and collectable again.
            Assert.Equal(part, harvest.PhaseToCollect);
        }
    }

    /// <summary>An event's quests begin for everybody, so those of a whole year may wait for their closing card.</summary>
    [Theory]
    [InlineData("2040-12-10", false, "WinterMarket_Invitation")]
    [InlineData("2041-12-10", true, "GhostBirthday_Over")]
    // No other event is running yet.
    [InlineData("2042-11-05", true, "GhostBirthday_Over")]
    public void TheTentOnlySaysGoodbyeToEventsThatThePlayerHasJoined(string day, bool hasJoined, string card)
    {
        JourneySteps.All["level"]("12");
        game.Play.GoToTheFarm();
        // Other tests have joined some.
        foreach (var record in WQProtoDatabase.All<ProtoEvent>())
            WQEventManager.Instance!.ResetEvent(record.id!);
        var later = DateTime.Parse(day, CultureInfo.InvariantCulture);
        // 25 October of the same year comes first, so that the ghost event's quests have begun
        // before the tested day.
        GoTo(new DateTime(later.Year, 10, 25));
        var ghost = WQEventManager.Instance!.GetEventById("GhostBirthday")!;
        // This holds without joining too, so the first case has a started event that must not get
        // a goodbye.
        game.Play.WaitFor(() => ghost.isStarted(allowExpired: false), "The first part does not begin", 60f);
        if (hasJoined)
            ghost.SetEventFtueStarted();
        GoTo(later);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Play.Run(1f);
        // Tapping the building opens a card: on 10 December the winter market's invitation, unless
        // a joined event still waits for its goodbye. Then GhostBirthday_Over comes first.
        SceneObject.FindAll<EventBuildingBehavior>().First().OnTap();
        game.Play.Run(1f);
        Assert.Equal(card, MotdMainDialog.SelectedMotdId);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void TheNewsOfAnEventIsNewAgainNextYear()
    {
        const string Cleaning = "SpringClean";
        JourneySteps.All["level"]("12");
        // The second round runs the same steps on cards that were marked as viewed in the first,
        // so it only passes if they count as unread again.
        foreach (var year in (int[])[2036, 2037])
        {
            GoTo(new DateTime(year, 3, 3));
            Assert.Equal([$"{Cleaning}_Soon"], ReadNews());
            GoTo(new DateTime(year, 3, 6));
            Assert.Equal([$"{Cleaning}_Invitation"], ReadNews());
            WQQuestManager.Instance!.StartQuest(WQEventManager.Instance!.GetEventById(Cleaning)!.Phases[0].quest!);
            GoTo(new DateTime(year, 3, 22));
            Assert.Equal([$"{Cleaning}_Over"], ReadNews());
        }

        static List<string> ReadNews()
        {
            MotdManager.Instance!.Pick();
            // Lists the event's unread cards, which are then marked as viewed, so each call
            // returns just what is new since the one before.
            var unread = MotdManager.Instance.News.Where(static card => card is { cardDataProtoId: Cleaning, runtimeViewed: false }).ToList();
            unread.ForEach(static card => card.runtimeViewed = true);
            return unread.ConvertAll(static card => card.id!);
        }
    }

    private WQEvent GoTo(DateTime day)
    {
        Clock.Source.Advance((day - Clock.UtcNow).TotalSeconds);
        game.Play.Run(3f);
        WQEventManager.Instance!.CheckForActiveEvents();
        game.Play.Run(3f);
        return WQEventManager.Instance.GetEventById("Regatta")!;
    }
}
