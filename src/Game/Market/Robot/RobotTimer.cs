namespace Shopvane;

/// <summary>On the robot's button: how long it still works.</summary>
public class RobotTimer : Component
{
    public Label lblRobotTime;

    private long shown = -1;

    public override void Update()
    {
        var left = Math.Max(0, SuperMarketMgr.Instance.RobotEndTime - WQTime.CurrentUnix());
        if (left == shown)
            return;
        shown = left;
        lblRobotTime.Owner.Active = left > 0;
        lblRobotTime.Text = WQTime.SecondsAsFormattedString((int)left, 2);
    }
}
