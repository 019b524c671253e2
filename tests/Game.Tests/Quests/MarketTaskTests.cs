/*
 * Checks the market's long tasks, its short errands, the ways that lead the player to them, and
 * some quests that count the same deeds. The tests share one started game and its managers, so
 * several of them put back the levels, orders or shelf states they changed. Most set progress
 * directly through flags, counters or lists, then ask the manager for the result or open the
 * mission panel and read a row.
 */
using System.Numerics;

namespace Shopvane.QuestsTests;

/// <summary>The market's long tasks and short errands.</summary>
public sealed class MarketTaskTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void ATaskPaysOnceAndAFinishedChainHasNothingMoreToCollect()
    {
        // Makes enough progress for the first task of kind 2. Collecting it works once, the second
        // call returns false, and the collected level of that kind ends at 1.
        MainTaskManager.setTaskGoodsJinhuo(1000, 1);
        var first = MainTaskManager.GetMissionById(2, 0)!;
        Assert.Equal((true, false), (MainTaskManager.Collect(first), MainTaskManager.Collect(first)));
        Assert.Equal(1, MainTaskManager.GetTaskCollectLevelBykind(2));

        var last = MainTaskManager.mainTaskList.Last(static task => task.Kind == MainTaskKind.ShelfLevel);
        // The flag holds how far the chain of kind 5 has been collected. One more than the last
        // task's id lies past its end, so the panel has no further task to show there.
        InventoryHelper.SetFlag("CollectMainTaskLevel5", last.Taskid + 1);
        WQUIManager.Instance!.OpenCustomDialog<MarketMissionPanel>();
        game.Run(1f);
        var row = SceneObject.FindFirst<MarketTaskPanel>()!.tasks.Owner.GetAllInChildren<MainTaskItem>().First(static row => row.done.Active);
        // A finished chain shows its done mark and neither of the two buttons.
        Assert.Equal((false, false), (row.btnCollect.Active, row.btnUnCollect.Active));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>The first hall has no shelf for soap, and cheese takes more praise than a new market has.</summary>
    [Theory]
    [InlineData(MainTaskKind.GoodsOrdered)]
    [InlineData(MainTaskKind.GoodsLaid)]
    public void ATaskAboutGoodsWaitsUntilTheMarketCanSellThem(MainTaskKind kind)
    {
        const int Soap = 4000, Cheese = 3008;
        Reach(Soap);
        // Goods without a shelf close the task altogether, while goods that only need more praise
        // leave it open with a delay shown in its row.
        Assert.False(MainTaskItem.IsOpen((int)kind));
        Reach(Cheese);
        Assert.True(MainTaskItem.IsOpen((int)kind));

        WQUIManager.Instance!.OpenCustomDialog<MarketMissionPanel>();
        game.Run(1f);
        var row = SceneObject.FindFirst<MarketTaskPanel>()!.tasks.Owner.GetAllInChildren<MainTaskItem>()[0];
        // Sets the first row up for the wanted kind, so the test doesn't depend on which row the
        // panel gives to it.
        row.SetUp((int)kind);
        Assert.False(row.btnUnCollect.Active);
        Assert.EndsWith(" more praise", row.delay.Text);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        // Puts the chain back to its beginning, because the flag would outlive this test in the
        // shared game.
        InventoryHelper.SetFlag("CollectMainTaskLevel" + (int)kind, 0);

        // Makes the task about the given goods the current one by setting the collected level to
        // that task's own id.
        void Reach(int goods) => InventoryHelper.SetFlag(
            "CollectMainTaskLevel" + (int)kind, MainTaskManager.mainTaskList.Find(task => task.Kind == kind && task.Thing == goods)!.Taskid);
    }

    [Fact]
    public void TasksToOrderGoodsWaitWhileAllPlacesForOrdersAreTaken()
    {
        var (orders, goods) = (StoreHouseManager.StoreHouseStockList, MarketConfManager.instance!.markeGoods[0]);
        // A copy, because the loop below adds to the live list itself. At the end the same list is
        // emptied and refilled, so whoever holds it sees the old orders again.
        var before = orders.ToList();
        while (StoreHouseManager.HasPlaceForOrder)
            orders.Add(new StoreHouseManager.StockProgress { GoodsId = goods.id, StockEndLeftSec = 300f });
        // The way to the storehouse in general and the one for certain goods must give the same
        // reason.
        foreach (var way in (MarketWay[])[MarketWay.ToStorehouse, MarketWay.ToStorehouse.For(goods)])
            Assert.Equal("All delivery slots are busy", way.Delay?.Words);
        orders.Clear();
        orders.AddRange(before);
        Assert.Null(MarketWay.ToStorehouse.Delay);
    }

    [Fact]
    public void ASecondHotSaleWaitsForTheEndOfTheFirst()
    {
        var (shelf, goods) = (SuperMarketMgr.Instance.shelfDatas[0], MarketConfManager.instance!.markeGoods[0]);
        // Both ways are fetched before the shelf's state changes, so the asserts also show that
        // the delay follows the state at the time it is read.
        MarketWay[] ways = [MarketMissionManager.Instance!.GetMissionById((int)MarketMissionId.HotSales)!.Way, MarketWay.ToHotSaleOf(goods)];
        Assert.All(ways, static way => Assert.Null(way.Delay));
        var state = shelf.state;
        shelf.state = MarketShelfState.HotSell;
        Assert.All(ways, static way => Assert.Equal("One hot sale at a time", way.Delay?.Until));
        shelf.state = state;
    }

    /// <summary>Many double-click on everything. The second click must not take away the arrow that the first one asked for.</summary>
    [Fact]
    public void ADoubleClickOnShowMeLeavesTheArrow()
    {
        var quest = WQQuestManager.Instance!.GetQuest("QST_Savings")!;
        WQQuestManager.Instance.StartQuest(quest);
        WQQuestManager.Instance.ShowDialog(quest, WQQuestDialogType.ACTIVE, null);
        game.Tap("Buttons/Help");
        game.Run(0.15f);
        // Clicks at the place where the pointer was left, not on the button by name, as the second
        // half of a double click hits whatever is there by then.
        game.TapAt(Pointer.UiPosition.X, Pointer.UiPosition.Y);
        game.Run(1f);
        Assert.NotNull(BouncyArrow.Target);
    }

    /// <summary>A star has one heart before the first gift, so the first task asks for the second.</summary>
    [Fact]
    public void TheFirstStarTaskAsksForTheSecondHeart()
    {
        WQUIManager.Instance!.OpenCustomDialog<MarketMissionPanel>();
        game.Run(1f);
        var row = SceneObject.FindFirst<MarketTaskPanel>()!.tasks.Owner.GetAllInChildren<MainTaskItem>()[0];
        // The row shows the number of hearts to reach at the end of its text, so the check needs
        // only the last digit.
        row.SetUp((int)MainTaskKind.Star);
        Assert.EndsWith(" 2", row.lbDesc.Text);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void ErrandsAreOfDifferentKindsPayOnceAndAreSaved()
    {
        var manager = RandomMissionManager.Instance!;
        for (var round = 0; round < 30; round++)
        {
            var open = manager.GetMissions();
            Assert.Equal((3, 3), (open.Count, open.Select(static mission => mission.missionType).Distinct().Count()));
            Assert.All(open, static mission => Assert.True(mission.targetNum > 0 && mission.Rewards.Count > 0));
            // Takes the places in turn: 0, 1, 2, then 0 again. Each round pays one errand, and the
            // next round must again find three of different kinds, so a paid errand has to be
            // replaced.
            var errand = open[round % 3];
            // Nothing has been done for it yet, so collecting must fail before the counter reaches
            // the target.
            Assert.False(manager.Collect(errand));
            errand.completeNum = errand.targetNum;
            Assert.Equal((true, false), (manager.Collect(errand), manager.Collect(errand)));
        }
        // Writes the errands, clears them, restores them and writes them again. Equal texts mean
        // that nothing which is saved gets lost on the way.
        var saved = Json.Write(manager.GetBlobDataToSave()!);
        manager.dailyMissionDatas.Clear();
        manager.RestoreFromBlobData(Json.ReadMap(saved)!);
        Assert.Equal(saved, Json.Write(manager.GetBlobDataToSave()!));
    }

    [Fact]
    public void NobodyIsPaidInRecipeNotesOnceAllGoodsAreAtTheirBest()
    {
        const string Notes = "YJ_A";
        var goods = MarketConfManager.instance!.markeGoods;
        var levels = goods.ConvertAll(static one => one.level);
        // Proves that the notes are among the prizes at first. Without this the check after
        // raising the levels could pass for no reason.
        Assert.Contains(Notes, Prizes());
        goods.ForEach(static one => one.level = MarketConst.MarketGoodsMaxLevel);
        Assert.DoesNotContain(Notes, Prizes());
        foreach (var (one, level) in goods.Zip(levels))
            one.level = level;

        // Gathers the prizes anew at each call from errands, the lucky machine, the order board's
        // bonus and the level rewards, so both asserts see the goods' levels of that moment.
        static List<string?> Prizes() =>
        [
            .. new RandomMission { missionType = (int)RandomMissionType.HousePraise }.Rewards.Select(static reward => reward.name),
            .. LuckyMachine.Of(LuckDrawVariant.Common).Prizes.Select(static prize => prize.name),
            .. OrderboardBonusManager.GetRewardsForOrderboardBonus(OrderboardBonusManager.Instance!.GetOrderboardBonusForLevel(1))
                .Select(static reward => reward.rewardId),
            .. LevelUpRewardItem.All.SelectMany(static rewards => rewards).Select(static card => card.reward.key),
        ];
    }

    [Fact]
    public void AnErrandForOutgrownGoodsIsReplacedUnlessItIsHalfDone()
    {
        var manager = RandomMissionManager.Instance!;
        // Sorted by price, so the errand is about the cheapest fruit and stays open as long as
        // nothing much dearer is on sale.
        var fruit = MarketConfManager.instance!.GetGoodsDatasByKind(5).OrderBy(static goods => goods.sellPrice).ToList();
        var apples = new RandomMission { missionType = (int)RandomMissionType.GoodsSold, missionName = $"{fruit[0].id}", targetNum = 35 };
        manager.dailyMissionDatas = [apples];
        Assert.Contains(apples, manager.GetMissions());

        // More than twice the price of the cheapest fruit. Once the player has the praise and the
        // licence for it, the untouched errand must go.
        var dearer = fruit.First(goods => goods.sellPrice > 2 * fruit[0].sellPrice);
        SuperMarketMgr.AddPrise(dearer.unlockPrise, excuteCallback: true);
        SuperMarketMgr.Instance.GiveLicence(dearer.id);
        Assert.DoesNotContain(apples, manager.GetMissions());
        // An errand that is done is still paid, and one that is half done can be finished.
        foreach (var sold in (int[])[18, 35])
        {
            // 18 of 35 is just over half and 35 is all of it. Both must keep the errand in the
            // list, which is set afresh each time.
            apples.completeNum = sold;
            manager.dailyMissionDatas = [apples];
            Assert.Contains(apples, manager.GetMissions());
        }
    }

    [Fact]
    public void AnErrandToInviteAStarIsDoneOnceThatStarIsUnlocked()
    {
        var star = MarketConfManager.instance!.marketStarNpcs.Keys.First(static id => !MarketStarNpcManager.isNpcUnlocked(id));
        var errand = new RandomMission { missionType = (int)RandomMissionType.Stars, missionName = $"{star}", targetNum = 1 };
        // As the only errand in the list it comes first in GetMissions, which is why index 0 is
        // read below.
        RandomMissionManager.Instance!.dailyMissionDatas = [errand];
        Assert.False(RandomMissionManager.Instance.GetMissions()[0].IsDone);
        MarketStarNpcManager.setNpcUnlock(star);
        Assert.True(RandomMissionManager.Instance.GetMissions()[0].IsDone);
    }

    [Fact]
    public void AQuestToMoveSomethingIsDoneIfThePlayerHasMovedThingsBefore()
    {
        var quests = WQQuestManager.Instance!;
        var story = quests.GetQuest("QST_Shuffle")!;
        quests.StartQuest(story);
        Assert.False(WQQuestManager.CheckQuest(story));
        WQEngineNotifications.RaiseEntityMove("Bench_01");
        // Starts the quest a second time after the move. If the count began at zero with each
        // start, the check below would fail.
        quests.StartQuest(story);
        Assert.True(WQQuestManager.CheckQuest(story));
        WQQuestManager.ResetQuest(story);
    }

    [Fact]
    public void AShelfQuestCountsUpgradesMadeBeforeItStarted()
    {
        var (quests, shelf) = (WQQuestManager.Instance!, SuperMarketMgr.Instance.shelfDatas[0]);
        var story = quests.GetQuest("QST_Door_Shelf")!;
        var level = shelf.level;
        // The level is raised before the quest starts, so the check passes only if the quest looks
        // at the shelf as it is and not at upgrades made from then on.
        shelf.level = MarketShelfLevel.LEVEL4;
        quests.StartQuest(story);
        Assert.True(WQQuestManager.CheckQuest(story));
        shelf.level = level;
        WQQuestManager.ResetQuest(story);
    }

    [Fact]
    public void AHotSaleCountsOnceHoweverOftenItsShelfIsLookedAt()
    {
        // Empties the day's counters, so the 1 expected at the end can come only from this sale.
        EverydayWorkManager.Instance!.ClearData();
        // The pattern also leaves out shelves whose offer is null, and the shelf must hold goods,
        // since the first of them is restocked next.
        var shelf = SuperMarket.Instance!.shelfList.First(static one => one.shelfOffer is { cur_goodId: -1 } && one.goods.Count > 0);
        var goods = shelf.goods[0];
        shelf.RestockFromStorage(goods, SuperMarketMgr.GetGoodData2ShelfData(goods.id, shelf.shelfId)!, 5);
        shelf.OnClick();
        game.Run(0.5f);
        SceneObject.FindFirst<MarketHotSellItem>()!.OnStartHotSell();
        game.Run(2f);
        // Opens the shelf three more times while the sale runs. If looking counted as starting,
        // the counter would go above 1.
        for (var look = 0; look < 3; look++)
        {
            shelf.OnClick();
            game.Run(0.5f);
        }
        Assert.Equal((MarketShelfState.HotSell, 1), (shelf.ShelfState(), EverydayWorkManager.Instance.getTaskDoneTimes((int)EverydayWorkType.设置热卖)));
    }

    [Fact]
    public void PraiseFromAnErrandIsAddedToTheMarket()
    {
        var before = SuperMarketMgr.Instance.mPrise;
        MainTaskReward.Pay([new MainTaskReward("coin", 500), new MainTaskReward("market_prise", 14)], Vector3.Zero);
        // Gives the payment time to arrive before the praise is compared. The 500 coins paid along
        // with it must not change the 14.
        game.Run(4f);
        Assert.Equal(before + 14, SuperMarketMgr.Instance.mPrise);
    }
}
