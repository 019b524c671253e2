namespace Shopvane;

/// <summary>The rented robot, and what it could do.</summary>
public partial class SuperMarket
{
    private const float FarewellSeconds = 4f;

    /// <summary>The robot's template.</summary>
    public MarketNpcRobot? NpcRobot;

    /// <summary>The one that works here; may be gone.</summary>
    [Runtime] public MarketNpcRobot? Robot { get; private set; }

    /// <summary>Of all empty shelves for which there are goods, the one with the shortest way.</summary>
    public AutoRestockDetail? GetAutoRestockDetailNear(ICharacter character, MarketPathWaypoint? currentPoint)
    {
        AutoRestockDetail? best = null;
        var least = int.MaxValue;
        foreach (var shelf in shelfList)
        {
            if (!shelf.IsIdleAndEmpty || shelf.IsInHand || shelf.StockedGoods is not { } goods)
                continue;
            var steps = MarketPathFinder.GetPathNodes(character, currentPoint, shelf.wayPoint, true).Length;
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

    /// <summary>The first time a lesson tells of it.</summary>
    private void RobotExpireCallback()
    {
        if (Robot != null && MarketGuideManager.IsQuestCompleted("QST_FTUE_SuperMarket_RobotEnd"))
            MarketTools.Notice("MarketFtueSpeechBubble_RobotEnd_1", FarewellSeconds);
        if (Robot != null)
            Destroy(Robot.Owner);
        Robot = null;
    }
}
