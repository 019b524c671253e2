/*
 * Brings the supermarket into the middle of something, such as a sale, a rush hour, an upgrade or
 * a payment, gives control back at a yield, and afterwards checks that it ended properly. As in
 * the other scenarios, the code before the yield also proves that the thing really began, since
 * otherwise the checks after it would mean little. Shelves, goals and visits are looked up again
 * by id after the yield, and amounts are compared with values read before it.
 */
using Shopvane.Engine;
using Shopvane.LocalServices;
using static Shopvane.Bench.Hands;

namespace Shopvane.Bench;

internal static partial class UnderWay
{
    /// <summary>
    /// Robot marks this quest as completed and Lesson resets it, so the same dialog serves one as a
    /// plain purchase and the other as a lesson.
    /// </summary>
    private const string RobotLesson = "QST_FTUE_SuperMarket_Robot";

    /// <summary>
    /// Lays goods only on shelves that are idle, empty and have goods assigned; the others stay as
    /// they are. Sale and RushHour call it first so that customers find something to buy.
    /// </summary>
    private static void FillShelves()
    {
        foreach (var shelf in SuperMarket.Instance!.shelfList)
            if (shelf is { IsIdleAndEmpty: true, StockedGoods: { } goods })
                shelf.Lay(goods);
    }

    private static IEnumerable<string> Sale(Hands player)
    {
        FillShelves();
        // Stops as soon as a sold unit is on record, which leaves the sale open at the yield. The
        // scenario has no check of its own after that.
        player.Game.WaitFor(static () => SuperMarketMgr.Instance.soldUnitDatas.Count > 0, "Nobody buys", 60f);
        yield return "";
    }

    private static IEnumerable<string> Star(Hands player)
    {
        const int First = 0;
        MarketStarNpcManager.setNpcUnlock(First);
        player.Game.WaitFor(static () => Visit() is not null, "No visit is planned");
        // One second more than the countdown, so that it has surely run out: a countdown of 600 is
        // skipped by 601.
        player.Game.Skip(MarketConfManager.instance!.marketStarNpcs[First].countDownValue + 1);
        // A window tells what was sold meanwhile, and the star doesn't come while one is open.
        for (var left = 6; left > 0 && !MarketStarNpcManager.Instance!.curRuning; left--)
        {
            player.GoToTheMarket();
            player.Game.Run(10f);
        }
        Must(MarketStarNpcManager.Instance!.curRuning, "She does not come");
        yield return "";
        // Passes if no star is about, if the visit is gone from the list, or if it has left the
        // waiting state. Only a star who is present and still waiting fails.
        Must(!MarketStarNpcManager.Instance!.curRuning || Visit() is not { TaskState: StarNpcTaskState.Wait }, "She is still expected");

        static MarketStarNpcTaskItem? Visit() => MarketStarNpcManager.Instance!.getTaskList().taskList.Find(static visit => visit.NpcID == First);
    }

    private static IEnumerable<string> RushHour(Hands player)
    {
        FillShelves();
        // Gives the whole energy that a rush needs in one go, so that the button in the HUD can be
        // tapped.
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
        player.Game.Run(1f);
        player.Game.Tap("Market_HUD(Clone)/Rush/Button");
        player.Game.WaitFor(static () => SuperMarket.Mode() == MarketMode.Burst, "It does not begin");
        yield return "";
        // Mode and end time are both asked, since a rush that is over must also leave no end time
        // behind.
        Must(SuperMarket.Mode() == MarketMode.Normal && SuperMarketMgr.Instance.mBurstEndTime == 0, "It does not end");
    }

    private static IEnumerable<string> ShelfUpgrade(Hands player)
    {
        var shelf = SuperMarket.Instance!.shelfList.First(static one => one.CanUpgrade);
        // The id finds the shelf again after the yield, and the level is what the new one is
        // measured by.
        var (id, level) = (shelf.shelfId, shelf.shelfOffer!.level);
        shelf.SetUpgrade();
        player.Game.Tap("ShelfUpgradePanel(Clone)/Buy");
        player.Game.WaitFor(() => shelf.ShelfState() == MarketShelfState.Upgrade, "It does not begin");
        yield return "";
        var now = SuperMarket.Instance!.shelfList.Find(one => one.shelfId == id)!;
        // Exactly one level up and no longer upgrading: a shelf of level 2 must be at 3. An
        // upgrade that is lost, applied twice or never finished fails.
        var isDone = now.shelfOffer!.level == level + 1 && now.ShelfState() != MarketShelfState.Upgrade;
        Must(isDone, $"The shelf of {level} is at {now.shelfOffer.level}, {now.ShelfState()}");
    }

    private static IEnumerable<string> Hall(Hands player)
    {
        var (level, shelves) = (SuperMarketMgr.Instance.mMarketLevel, SuperMarket.Instance!.shelfList.Count);
        Must(player.Keeper.Enlarge(), "It can't be had");
        yield return "";
        var now = SuperMarketMgr.Instance.mMarketLevel;
        // The level must rise by exactly one, while the shelves may grow in number but not become
        // fewer.
        Must(now == level + 1 && SuperMarket.Instance!.shelfList.Count >= shelves, $"The hall after {level} is {now}");
    }

    private static IEnumerable<string> Order(Hands player)
    {
        var goods = MarketConfManager.instance!.GetGoodDataById(1000)!;
        // Read before ordering, so that the difference at the end is what the delivery brought. It
        // must equal StockCount exactly, which catches a delivery that comes twice as well as one
        // that is lost.
        var before = StoreHouseManager.HaveStorageCount(goods);
        player.Keeper.Order(goods);
        // A count of exactly 1 also requires that no other order was on its way at the start.
        Must(StoreHouseManager.StoreHouseStockList.Count == 1, "The order is not taken");
        yield return "";
        Must(StoreHouseManager.StoreHouseStockList.Count == 0, "The order is still on its way");
        var got = StoreHouseManager.HaveStorageCount(goods) - before;
        Must(got == StoreHouseManager.StockCount, $"{got} have come of {StoreHouseManager.StockCount}");
    }

    private static IEnumerable<string> Robot(Hands player)
    {
        // With the lesson out of the way, opening the panel below leads to an ordinary purchase.
        // No rewards are granted, so the player's belongings stay as they were.
        WQQuestManager.Instance!.CompleteQuest(WQQuestManager.Instance.GetQuest(RobotLesson)!, shouldGrantRewards: false);
        WQUIManager.Instance!.OpenCustomDialog<RobotPayUI>();
        player.Game.Run(1f);
        player.Game.Tap("RobotPanel(Clone)/Buy");
        player.Game.Run(1f);
        player.CloseWindows();
        player.Game.WaitFor(static () => SuperMarket.Instance!.Robot.Alive() != null, "He does not come", 30f);
        yield return "";
        // The purchase has to be over at once, but the robot himself gets up to 60 seconds to
        // leave the market.
        Must(!SuperMarketMgr.Instance.RobotAlreadyBuy, "He works for ever");
        player.Game.WaitFor(static () => SuperMarket.Instance!.Robot == null, "He stays for nothing", 60f);
    }

    /// <summary>A goal that was reached, but whose reward hasn't been fetched.</summary>
    private static IEnumerable<string> Goal(Hands player)
    {
        var id = MarketMissionManager.Instance!.marketMisssionList.First(static goal => goal.Reached == 0).id;
        // Sets the progress straight to the first threshold instead of playing up to it. The goal
        // is fetched by id each time, so Find gives the current object after the yield as well.
        Find().missonCompleteNum = Find().misstionNum[0];
        yield return "";
        var goal = Find();
        // Reached but not collected: the reward must neither be lost nor have been handed out
        // unasked.
        Must(goal is { Reached: > 0, isCollect0: false }, $"{goal.name} is at {goal.missonCompleteNum}, fetched {goal.isCollect0}");

        MarketMission Find() => MarketMissionManager.Instance!.GetMissionById(id)!;
    }

    private static IEnumerable<string> Lesson(Hands player)
    {
        // A lesson that was completed earlier has to be reset, or opening the dialog would not
        // start it.
        WQQuestManager.ResetQuest(WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(RobotLesson)!);
        WQUIManager.Instance!.OpenCustomDialog<RobotPayUI>();
        player.Game.WaitFor(static () => WQQuestManager.Instance!.runningQuest is not null, "Nobody teaches");
        yield return "";
        // A player who left in the middle of the lesson finds it where it began.
        if (!MarketGuideManager.IsQuestCompleted(RobotLesson))
        {
            WQUIManager.Instance!.OpenCustomDialog<RobotPayUI>();
            player.Game.Run(4f);
            player.Game.Tap("RobotPanel(Clone)/Buy");
        }
        // Holds for both ways here: the lesson went on to its end during the yield, or it was
        // taken up again just above.
        player.Game.WaitFor(static () => MarketGuideManager.IsQuestCompleted(RobotLesson), "It does not end", 30f);
    }

    private static IEnumerable<string> Draw(Hands player)
    {
        LuckDrawDialog machine = WQUIManager.Instance!.OpenDialogByName("TotalLuckDraw")!.GetAllInChildren<LuckDrawDialog>()[0];
        player.Game.Run(0.5f);
        machine.Single();
        // The single draw uses up the free one. After the yield a free one must be there again, so
        // this counts on enough time passing in between.
        Must(!LuckDrawDataManager.instance!.IsFree, "Nothing is drawn");
        yield return "";
        Must(LuckDrawDataManager.instance!.IsFree, "The next day brings none");
    }

    private static IEnumerable<string> Purchase(Hands player)
    {
        const int Row = 6, Gems = 9, Price = 60;
        // The shop can sell only once its offers have arrived, so the panel is opened after that.
        player.Game.WaitFor(static () => EconomyRoad.OfferFor(IAPManager.PackageAt(13)!) is not null, "The online shop stays closed", 30f);
        StorePanel.Open("key");
        player.Game.Run(3f);
        var (money, gems) = (PocketMoney.Instance!.Held, Count("key"));
        StorePanel.Instance!.FindCell(Row)!.Get<shopItemGrid>()!.OnClickBuy();
        player.Game.WaitFor("Payment(Clone)/Pay");
        // Slow enough for something to come before the goods.
        StandIns.Calls.Delay = 2f;
        player.Game.Tap("Payment(Clone)/Pay");
        yield return "";
        var (paid, got) = (money - PocketMoney.Instance!.Held, Count("key") - gems);
        // The price must be taken exactly once: 120 would mean a second payment. Gems may be more
        // than 9, since something else may have brought some during the yield.
        Must((paid, got) is (Price, >= Gems), $"{paid} are paid, and {got} gems have come");
    }
}
