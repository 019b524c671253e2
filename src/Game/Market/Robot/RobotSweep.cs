namespace Shopvane;

/// <summary>Sweeps up a piece of rubbish, unless somebody else has been quicker.</summary>
public class RobotSweep(MarketRubbish piece) : RobotWork(2f)
{
    protected override void Begin(MarketNpcRobot robot)
    {
        robot.PlayAnim("Clear");
        if (piece == null)
            return;
        robot.Face(piece.robotDir);
        robot.xichengqi.Active = true;
        piece.SweepByRobot();
        robot.Say(NpcBubbleKey.RobotSweep);
    }
}
