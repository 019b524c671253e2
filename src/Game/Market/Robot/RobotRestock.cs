namespace Shopvane;

/// <summary>Refills the shelf, unless something there has changed while the robot was on its way.</summary>
public class RobotRestock(AutoRestockDetail job) : RobotWork(2f)
{
    protected override void Begin(MarketNpcRobot robot)
    {
        var (shelf, goods) = job;
        robot.PlayAnim("Upgoods");
        robot.FaceShelf();
        if (shelf.IsIdleAndEmpty && !shelf.IsInHand && shelf.Lay(goods))
            robot.Say(NpcBubbleKey.RobotRestock);
    }
}
