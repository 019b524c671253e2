/*
 * Keeps one waypoint for each location, added before it is looked up.
 */
namespace Shopvane;

/// <summary>The waypoints of the market's locations.</summary>
public class MarketPathData : Singleton<MarketPathData>
{
    public readonly Dictionary<MarketLocation, MarketWaypoint> MarketTargets = new(8);

    /// <summary>
    /// Throws if the location already has a waypoint.
    /// </summary>
    public void AddTarget2Path(MarketLocation location, MarketWaypoint waypoint) => MarketTargets.Add(location, waypoint);

    /// <summary>
    /// Throws if the location was never added.
    /// </summary>
    public MarketWaypoint GetTargetWayPoint(MarketLocation location) => MarketTargets[location];
}
