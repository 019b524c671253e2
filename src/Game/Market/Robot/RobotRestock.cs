namespace Shopvane;

/// <summary>Fills the shelf, unless that has changed on the way.</summary>
public class RobotRestock(AutoRestockDetail job) : RobotWork(2f)
{
    protected override void Begin(MarketNpcRobot robot)
    {
        var (shelf, goods) = job;
        robot.PlayAnim("Upgoods");
        robot.Face(robot.Market.shelfFacing);
        if (!shelf.IsIdleAndEmpty || !MarketNpcRobot.RestockCondition || SuperMarketMgr.GetGoodData2ShelfData(goods.id, shelf.shelfId) is not { } record)
            return;
        var taken = StoreHouseManager.removeFromStorage(goods, record.totalNum);
        if (taken == 0)
            return;
        shelf.RestockFromStorage(goods, record, taken);
        robot.Say(NpcBubbleKey.RobotRestock);
    }
}
