/*
 * Drives a started game through its public events and checks how daily work is counted, limited,
 * scored, saved and paid out. The tests share one game through the class fixture, and most of
 * their state sits in singletons, so the constructor clears the work data before each test and
 * some tests put levels or the clock back at the end. A typical test raises events, perhaps passes
 * the state through a save or moves the server time, and then compares counts, points and coins.
 */
namespace Shopvane.QuestsTests;

/// <summary>Daily work, its limits and its chests.</summary>
public sealed class DailyWorkTests : IClassFixture<StartedGame>
{
    private readonly GameDriver game;

    public DailyWorkTests(StartedGame started)
    {
        game = started.Play;
        // xUnit builds a new instance for each test case, theory rows included, so counts left by
        // an earlier case are wiped here.
        Work.ClearData();
    }

    private static EverydayWorkManager Work => EverydayWorkManager.Instance!;

    [Fact]
    public void EachKindOfDailyWorkCountsOnlyUpToItsLimit()
    {
        // Two more than the limit: 12 raises must leave a count of 10.
        for (var i = 0; i < 12; i++)
            EverydayWorkManager.RaiseWorkTaskDone(EverydayWorkType.超市上货);
        // This kind of work isn't in the list, so it doesn't count.
        EverydayWorkManager.RaiseWorkTaskDone(EverydayWorkType.钓鱼);
        // The same neighbour twice counts once. Points are 12 here: the ten counted stockings and
        // this one visit.
        Work.OnVisitNeighborHome("7");
        Work.OnVisitNeighborHome("7");
        Assert.Equal((10, 1, 12), (Work.getTaskDoneTimes(8), Work.getTaskDoneTimes(4), Work.getPoint()));
    }

    [Fact]
    public void MiningTreasureHuntsAndTradesCountAsDailyWork()
    {
        // Each pair raises one notification twice with different arguments, and the expected count
        // of 1 shows that only one of the two may count.
        WQEngineNotifications.RaiseFastFinish("Mine_01", "key");
        WQEngineNotifications.RaiseFastFinish("Mine_01", "farmscene");
        WQGameNotifications.RaiseAdventureEvent("Pond_01", "started", [], [], "");
        WQGameNotifications.RaiseAdventureEvent("Pond_01", "completed", [], [], "");
        WQGameNotifications.RaiseTradingBuyItem("", "Milk_01");
        Assert.Equal((1, 1, 1), (Work.getTaskDoneTimes(6), Work.getTaskDoneTimes(14), Work.getTaskDoneTimes(15)));
    }

    [Fact]
    public void GoodsThatAWorkshopMadeTogetherCountOneByOne()
    {
        // A single job of 5 goods must add 5 to the count, not 1.
        CraftingManager.Instance!.AddToCompletedJobs("Pastry_Oven_01", new CraftingJob("Bread_01", 5, completesAtTime: 0, jobDuration: 0, cost: 0));
        CraftingManager.Instance.PopFirstCompletedJob("Pastry_Oven_01");
        Assert.Equal(5, Work.getTaskDoneTimes((int)EverydayWorkType.生产));
    }

    [Theory]
    [InlineData(EverydayWorkType.货架升级)]
    [InlineData(EverydayWorkType.技能升级)]
    public void NobodyIsAskedToImproveWhatIsAtItsTopLevel(EverydayWorkType work)
    {
        SuperMarketMgr.AddPrise(1000, excuteCallback: true);
        Improve(shelves: 1, skills: 0);
        Assert.True(EverydayWorkGuide.IsOpen(work));
        Improve(shelves: 10, skills: 10);
        Assert.False(EverydayWorkGuide.IsOpen(work));
        // The shelves and skills belong to the shared game, so their low levels are put back for
        // later cases.
        Improve(shelves: 1, skills: 0);

        static void Improve(int shelves, int skills)
        {
            SuperMarketMgr.Instance.shelfDatas.ForEach(shelf => shelf.level = (MarketShelfLevel)shelves);
            MarketSkillManager.Instance!.marketSkills.ForEach(skill => skill.level = skills);
        }
    }

    [Fact]
    public void ADailyWorkChestPaysOnceAndClosesTheNextDay()
    {
        EarnTheFirstChest();
        var coins = InventoryHelper.CountOf("coin");
        WQUIManager.Instance!.OpenCustomDialog<EverydayWorkDialog>();
        game.Run(1f);
        var chest = SceneObject.FindFirst<EverydayWorkDialog>()!.rewards[0];
        // Three clicks must pay 100 coins once: two in a row, and one after a save and restore,
        // which proves that the claim itself is saved.
        chest.OnClickedGetReward();
        chest.OnClickedGetReward();
        Restore();
        chest.OnClickedGetReward();
        game.Run(5f);
        Assert.Equal(coins + 100, InventoryHelper.CountOf("coin"));
        Assert.False(Work.isCanRewardGet());

        // CurrentUnix and DAY are in seconds while setServerTime takes milliseconds, hence the
        // factor of 1000.
        WQTime.setServerTime((WQTime.CurrentUnix() + WQTime.DAY) * 1000);
        Assert.Equal((0, false), (Work.getPoint(), Work.isWorkRewardGet(1)));
        WQTime.setServerTime(WQTime.CurrentUnix() * 1000);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    /// <summary>Somebody has reached a chest in the evening, and closed the game.</summary>
    [Fact]
    public void AChestThatWasLeftClosedCanBeOpenedInTheBookDaysLater()
    {
        EarnTheFirstChest();
        WQTime.setServerTime((WQTime.CurrentUnix() + 2 * WQTime.DAY) * 1000);
        Restore();
        // Two days on, the chest can no longer be claimed as today's; it is offered as the
        // work_left deed instead, which goes away once collected.
        Assert.False(Work.isCanRewardGet());
        var coins = InventoryHelper.CountOf("coin");
        Assert.Single(EverydayWorkDialog.Deeds(), static deed => deed.Key == "work_left").Collect!(HUD.Instance!.Owner);
        game.Run(5f);
        Assert.Equal(coins + 100, InventoryHelper.CountOf("coin"));
        Assert.DoesNotContain(EverydayWorkDialog.Deeds(), static deed => deed.Key == "work_left");
        WQTime.setServerTime(WQTime.CurrentUnix() * 1000);
    }

    /// <summary>The server's time is always slightly behind, as its answer takes a moment to arrive.</summary>
    [Fact]
    public void PlayingPastMidnightCountsAsLoggingInOnTheNewDay()
    {
        // Stops one second before local midnight: at 21:00:00 that skips 10800 - 1 = 10799
        // seconds. The two-second run below then crosses midnight with the server 100 ms behind.
        game.Skip((Clock.LocalNow.Date.AddDays(1) - Clock.LocalNow).TotalSeconds - 1);
        TellTime(behind: 100);
        game.Run(2f);
        // Read before the server time is set again, so that the count reflects only the late
        // clock, and asserted last so that a failure still leaves the time corrected.
        var times = Work.getTaskDoneTimes((int)EverydayWorkType.登录游戏);
        TellTime(behind: 0);
        Assert.Equal(1, times);

        static void TellTime(int behind) => WQTime.setServerTime(new DateTimeOffset(Clock.UtcNow).ToUnixTimeMilliseconds() - behind);
    }

    [Fact]
    public void TodaysWorkIsRestoredFromTheSavedGame()
    {
        EarnTheFirstChest();
        Work.OnVisitNeighborHome("7");
        Restore();
        // The repeat visit must add nothing, so the visited neighbours have to survive the save as
        // well as the counts. Points stay at 20 from the two chores plus 2 for the first visit.
        Work.OnVisitNeighborHome("7");
        Assert.Equal((10, 1, 22, true), (Work.getTaskDoneTimes(8), Work.getTaskDoneTimes(4), Work.getPoint(), Work.isCanRewardGet()));
    }

    private static void EarnTheFirstChest()
    {
        for (var i = 0; i < 10; i++)
        {
            EverydayWorkManager.RaiseWorkTaskDone(EverydayWorkType.超市上货);
            EverydayWorkManager.RaiseWorkTaskDone(EverydayWorkType.清理垃圾);
        }
    }

    /// <summary>
    /// Takes the save before clearing, so whatever is found afterwards came from the saved data
    /// alone. Going through JSON text gives the manager the value types a real parse yields, not
    /// the objects it handed out.
    /// </summary>
    private static void Restore()
    {
        var saved = Json.ReadMap(Json.Write(Work.GetBlobDataToSave()!))!;
        Work.ClearData();
        Work.RestoreFromBlobData(saved);
    }
}
