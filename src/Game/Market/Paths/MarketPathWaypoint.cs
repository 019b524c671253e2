namespace Shopvane;

/// <summary>A node of the network that everybody in the market walks on. Its object's name chooses the facings and the barred steps.</summary>
public abstract class MarketPathWaypoint : Component
{
    private static readonly MarketTransferpoint[] None = [];

    private MarketTransferpoint[]? transferNodes;

    /// <summary>Where one can walk from here. A link says nothing about the way back.</summary>
    public List<MarketPathWaypoint> mCanArrivedPoint = [];

    public LocationType posType = LocationType.Inner;

    /// <summary>How far from here somebody may stop instead, to each side.</summary>
    public Vector2 room = new(56f, 14f);

    /// <summary>The junctions among the neighbours. Links don't change while the market is open.</summary>
    public MarketTransferpoint[] GetTransferNodes() => transferNodes ??= [.. mCanArrivedPoint.OfType<MarketTransferpoint>()];

    /// <summary>Where a walk that begins or ends here joins the junctions.</summary>
    internal virtual MarketTransferpoint[] Ends => None;
}
