namespace Shopvane;

/// <summary>A junction: paths lead over these.</summary>
public class MarketTransferpoint : MarketPathWaypoint
{
    private readonly Dictionary<(MarketTransferpoint To, string Walker), MarketRoutes> routes = [];
    private MarketTransferpoint[]? ends;

    public float x_offset;
    public float y_offset;

    internal override MarketTransferpoint[] Ends => ends ??= [this];

    public Vector3 GetPos() => Spread(x_offset, y_offset);

    public List<MarketPathWaypoint> getRelationNodes() => mCanArrivedPoint;

    public MarketPathWaypoint get(int index) => mCanArrivedPoint[index];

    /// <summary>All ways from here to another junction that a kind of walker may take, found once.</summary>
    internal MarketRoutes RoutesTo(MarketTransferpoint to, string walker)
    {
        if (!routes.TryGetValue((to, walker), out var found))
            routes[(to, walker)] = found = new MarketRoutes(this, to, walker);
        return found;
    }
}
