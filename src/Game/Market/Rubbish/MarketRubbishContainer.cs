namespace Shopvane;

/// <summary>A place where rubbish may lie.</summary>
public class MarketRubbishContainer : Component
{
    /// <summary>Where the robot stands while it sweeps here, and its yaw.</summary>
    public MarketWaypoint wayPoint;

    public int dir;
}
