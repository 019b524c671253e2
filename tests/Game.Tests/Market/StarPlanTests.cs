/*
 * Checks when stars are expected and whether the times told to the player come true.
 * MarketStarNpcManager plans visits in lists: toNextTask moves on to the next list, each visit in
 * it has its own leftSeconds and state, and a rest of npcTaskListDelay lies between two lists. The
 * tests force lists and states directly and then compare SecondsToVisit or SecondsToVisitOf with
 * the plan. They share one running game, so some first wait until a star from before has left.
 */
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

[Trait("Process", "Neighbours")]
public sealed class StarPlanTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void EveryVisitPlanIncludesBothStarsThePlayerKnows()
    {
        MarketStarNpcManager.setNpcUnlock(0);
        MarketStarNpcManager.setNpcUnlock(1);
        var stars = MarketStarNpcManager.Instance!;
        // Goes through six lists, as a star who is left out only now and then could be missed in a
        // single one.
        for (var list = 0; list < 6; list++)
        {
            Assert.True(stars.toNextTask());
            // Sorted by id, because the order of the visits within a list doesn't matter here.
            Assert.Equal([0, 1], stars.getTaskList().Expected.Select(static visit => visit.NpcID).Order());
        }
        game.Run(1f);
        // The first star has already been here, so the window shows the time until her next visit.
        var first = stars.getTaskList().taskList.Find(static visit => visit.NpcID == 0)!;
        first.TaskState = StarNpcTaskState.DoneSuccess;
        // Her visit in this list is over, so the answer has to reach into a later one: her own
        // countdown and at least two minutes more.
        Assert.InRange(stars.SecondsToVisitOf(first.npcConfig), first.npcConfig.countDownValue + 120f, 3600f);
    }

    [Fact]
    public void InvitingAStarDoesNotChangeTheArrivalTime()
    {
        SuperMarketMgr.AddPrise(5000, excuteCallback: true);
        var stars = MarketStarNpcManager.Instance!;
        foreach (var star in MarketConfManager.instance!.marketStarNpcs.Values.Take(3))
        {
            // A star has a time even before she is invited. This is the value that the invitation
            // must not move.
            var before = stars.SecondsToVisitOf(star);
            MarketStarNpcManager.setNpcUnlock(star.id);
            Assert.Equal(before, stars.SecondsToVisitOf(star), 1f);
            game.Run(1f);
            // A second has passed since the first reading, so the tolerance is wider than above.
            Assert.Equal(before, stars.SecondsToVisitOf(star), 3f);
        }
    }

    [Fact]
    public void RestartingWhileAStarIsOnTheWayCancelsNoVisits()
    {
        SuperMarketMgr.AddPrise(150, excuteCallback: true);
        MarketStarNpcManager.setNpcUnlock(0);
        MarketStarNpcManager.setNpcUnlock(1);
        MarketStarNpcManager.Instance!.toNextTask();
        WaitForStar(0);
        game.Tap("Market_HUD(Clone)/Farm");
        game.Run(10f);
        game.SaveAndRestart();
        // The restart interrupts a visit, but both stars must go on coming in turn. A lost visit
        // would leave one of these waits without its star.
        WaitForStar(1);
        WaitForStar(0);
        WaitForStar(1);
    }

    [Fact]
    public void AStarIsNearlyThereForAPlayerWhoWasAwaySinceTheLastVisits()
    {
        SuperMarketMgr.AddPrise(150, excuteCallback: true);
        MarketStarNpcManager.setNpcUnlock(0);
        var stars = MarketStarNpcManager.Instance!;
        game.WaitFor(() => !stars.curRuning, "Who was there already doesn't leave", 120f);
        stars.toNextTask();
        // With every visit of the list done, the manager begins the rest before the next list, and
        // the player leaves during that rest.
        stars.getTaskList().taskList.ForEach(static visit => visit.TaskState = StarNpcTaskState.DoneSuccess);
        game.WaitFor(static () => MarketStarNpcManager.isCoolingDown, "The rest does not begin");
        game.SaveAndRestart(WQTime.HOUR);
        // The manager may be missing while the game starts again, and the pattern simply doesn't
        // match then.
        game.WaitFor(static () => MarketStarNpcManager.Instance is { SecondsToVisit: > 0f } && !MarketStarNpcManager.isCoolingDown, "Nobody is expected", 60f);
        Assert.InRange(MarketStarNpcManager.Instance!.SecondsToVisit, 1f, 120f);
    }

    [Fact]
    public void TheTimeUntilTheNextStarCountsDownEvenlyThroughTheRestBetweenTwoLists()
    {
        SuperMarketMgr.AddPrise(150, excuteCallback: true);
        MarketStarNpcManager.setNpcUnlock(0);
        var (stars, rest) = (MarketStarNpcManager.Instance!, GlobalConfigSingleton.config.npcTaskListDelay);
        game.WaitFor(() => !stars.curRuning, "Who was there already doesn't leave", 120f);
        stars.toNextTask();
        stars.getTaskList().taskList.ForEach(static visit => visit.TaskState = StarNpcTaskState.DoneSuccess);
        game.WaitFor(static () => MarketStarNpcManager.isCoolingDown, "The rest does not begin");
        var told = stars.SecondsToVisit;
        game.Skip(rest);
        game.WaitFor(static () => !MarketStarNpcManager.isCoolingDown, "The rest does not end");
        // The time told during the rest must already include it. If 300 seconds were told and the
        // rest takes 100, about 200 must be left when it ends, without a jump.
        Assert.InRange(stars.SecondsToVisit, told - rest - 5f, told - rest + 5f);
    }

    /// <summary>A second press was meant for what the button said before. Space presses a window's only green button.</summary>
    /// <param name="gifts">What the star had before; -1 if not even invited.</param>
    /// <param name="seconds">Between the two presses.</param>
    [Theory]
    [InlineData(-1, 1.2f, false, 0)]
    [InlineData(-1, 0.8f, true, 0)]
    [InlineData(0, 0.1f, false, 1)]
    [InlineData(0, 0.7f, false, 2)]
    [InlineData(2, 0.8f, false, 3)]
    public void ASecondPressBuysOnlyTheGiftThatItWasMeantFor(int gifts, float seconds, bool isKey, int expected)
    {
        // The expected number is the total of gifts: each level stands for 3, and each 10 points
        // for one more. A star with 2 gifts who gets one more therefore counts as 3.
        const int Star = 0, GiftsForALevel = 3, GiftXp = 10;
        // The cases share one game, so what the star got in an earlier case is cleared first.
        MarketStarNpcManager.Instance!.RestoreFromBlobData([]);
        SuperMarketMgr.AddPrise(150, excuteCallback: true);
        HUD.SetCurrency("coin", 50_000);
        for (var i = 0; i < gifts; i++)
            MarketStarNpcManager.updateNpcLevel(Star);
        // For -1 neither this nor the loop runs, so she is still uninvited and the window offers
        // Meet instead of Gift.
        if (gifts == 0)
            MarketStarNpcManager.setNpcUnlock(Star);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQUIManager.Instance.OpenCustomDialog<MarketStarNpcPanel>();
        game.Run(2f);
        if (isKey)
            game.Strike(Key.Space);
        else
            game.Tap("StarNpcPanel(Clone)/" + (gifts < 0 ? "Meet" : "Gift"));
        game.Run(seconds);
        // The second tap goes to the same spot and not to a named button, as the button there may
        // have changed its meaning in between.
        if (isKey)
            game.Strike(Key.Space);
        else
            game.TapAt(Pointer.UiPosition.X, Pointer.UiPosition.Y);
        game.Run(0.5f);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        Assert.True(MarketStarNpcManager.isNpcUnlocked(Star));
        Assert.Equal(expected, MarketStarNpcManager.getNpcLevel(Star) * GiftsForALevel + MarketStarNpcManager.getNpcXp(Star) / GiftXp);
    }

    [Fact]
    public void AStarWaitsUntilThePlayerIsBackFromTheFarm()
    {
        SuperMarketMgr.AddPrise(150, excuteCallback: true);
        MarketStarNpcManager.setNpcUnlock(0);
        game.GoToTheFarm();
        var stars = MarketStarNpcManager.Instance!;
        game.WaitFor(() => !stars.curRuning, "Who was there already doesn't leave", 120f);
        stars.toNextTask();
        // Her visit is due at once, so only the player's absence can hold her back during the next
        // 10 seconds.
        stars.getTaskList().taskList.Find(static visit => visit.NpcID == 0)!.leftSeconds = 0f;
        game.Run(10f);
        Assert.False(stars.curRuning);
        game.Tap("Farm_HUD(Clone)/Market");
        WaitForStar(0);
    }

    [Fact]
    public void TheWindowAlsoTellsWhenStarsComeWhoAreNotInTheNextList()
    {
        foreach (var star in MarketConfManager.instance!.marketStarNpcs.Keys)
            MarketStarNpcManager.setNpcUnlock(star);
        var stars = MarketStarNpcManager.Instance!;
        stars.toNextTask();
        var told = MarketConfManager.instance.marketStarNpcs.Values.ToDictionary(static star => star.id, stars.SecondsToVisitOf);
        // Here passed is the time from the first list to the current one. If the first list has
        // visits at 200 and 500 seconds and the rest takes 100, a star who first appears in the
        // second list with 200 left must have been told 500 + 100 + 200 = 800. The loop ends when
        // each star has appeared once.
        for (var passed = 0f; told.Count > 0; stars.toNextTask())
        {
            var visits = stars.getTaskList().taskList;
            // Remove fails for a star who was already checked, so only her first visit is
            // compared.
            foreach (var visit in visits)
                if (told.Remove(visit.NpcID, out var seconds))
                    Assert.Equal(passed + visit.leftSeconds, seconds, 2f);
            passed += visits.Max(static visit => visit.leftSeconds) + GlobalConfigSingleton.config.npcTaskListDelay;
        }
    }

    /// <summary>
    /// Looks before it skips, so a star who is already there counts at once. Each round moves the
    /// game on by 72 seconds, and after 60 rounds the test fails. Windows are closed in each round,
    /// as a star doesn't come while one is open.
    /// </summary>
    private void WaitForStar(int id)
    {
        for (var minute = 0; minute < 60; minute++)
        {
            if (game.Find("Star_" + id) is not null)
                return;
            game.Skip(60);
            game.Run(2f);
            JourneySteps.For(game)["close-dialogs"]("");
            game.Run(10f);
        }
        Assert.Fail($"Star {id} does not come");
    }
}
