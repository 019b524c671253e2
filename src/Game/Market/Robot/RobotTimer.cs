namespace Shopvane;

/// <summary>How long the robot still works.</summary>
public class RobotTimer : HudTimer
{
    protected override long End => SuperMarketMgr.Instance.RobotEndTime;
}
