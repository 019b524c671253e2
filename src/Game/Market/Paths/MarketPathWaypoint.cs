namespace Shopvane;

/// <summary>A node of the network that everybody in the market walks on. The tables of directions and barred steps know it by its object's name.</summary>
public abstract class MarketPathWaypoint : Component
{
    private static readonly MarketTransferpoint[] None = [];

    private MarketTransferpoint[]? transferNodes;

    /// <summary>The waypoints that can be reached from here. Links only lead one way.</summary>
    public List<MarketPathWaypoint> mCanArrivedPoint = [];

    public LocationType posType = LocationType.Inner;

    /// <summary>How far to each side of the waypoint somebody may stop instead.</summary>
    public Vector2 room = new(56f, 14f);

    /// <summary>The junctions where walks that begin or end here join the network.</summary>
    internal virtual MarketTransferpoint[] Ends => None;

    /// <summary>The junctions that can be reached from here. They are kept, as links don't change while the market is open.</summary>
    public MarketTransferpoint[] GetTransferNodes() => transferNodes ??= [.. mCanArrivedPoint.OfType<MarketTransferpoint>()];
}
