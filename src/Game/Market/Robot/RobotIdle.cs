namespace Shopvane;

public class RobotIdle() : RobotWork(0.5f)
{
    protected override void Begin(MarketNpcRobot robot) => robot.PlayAnim("Stand");
}
