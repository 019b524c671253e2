namespace Shopvane;

/// <summary>The rented robot, and what it could do.</summary>
public partial class SuperMarket
{
    private const float FarewellSeconds = 4f;

    /// <summary>The robot's template.</summary>
    public MarketNpcRobot? NpcRobot;

    /// <summary>The robot that works here, if there is one. It may have been destroyed.</summary>
    [Runtime] public MarketNpcRobot? Robot { get; private set; }

    /// <summary>The nearest empty shelf that the storehouse has goods for, and that doesn't wait for an order; null when there is none.</summary>
    public AutoRestockDetail? GetAutoRestockDetailNear(ICharacter character, MarketPathWaypoint? currentPoint)
    {
        AutoRestockDetail? best = null;
        var least = int.MaxValue;
        foreach (var shelf in shelfList)
        {
            if (!shelf.IsIdleAndEmpty || shelf.IsInHand || shelf.StockedGoods is not { } goods || shelf.WaitsForMoreThan(goods))
                continue;
            var steps = MarketPathFinder.GetPathNodes(character, currentPoint, shelf.wayPoint, minPath: true).Length;
            if (steps > least)
                continue;
            (best, least) = (new AutoRestockDetail(shelf, goods), steps);
        }
        return best;
    }

    private void RobotLoad()
    {
        if (Robot == null && NpcRobot != null && !isVisited && SuperMarketMgr.Instance.RobotAlreadyBuy)
            Robot = GenNpc(NpcRobot);
    }

    /// <summary>Sends the robot away. The first time, a lesson tells the player; later on, a notice does.</summary>
    private void RobotExpireCallback()
    {
        if (Robot != null && MarketGuideManager.IsQuestCompleted("QST_FTUE_SuperMarket_RobotEnd"))
            MarketTools.Notice("MarketFtueSpeechBubble_RobotEnd_1", FarewellSeconds);
        if (Robot != null)
            Destroy(Robot.Owner);
        Robot = null;
    }
}
