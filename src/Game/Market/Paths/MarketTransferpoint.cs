namespace Shopvane;

/// <summary>A junction. All longer walks lead from one to the next.</summary>
public class MarketTransferpoint : MarketPathWaypoint
{
    private readonly Dictionary<(MarketTransferpoint To, string Walker), MarketRoutes> routes = [];
    private MarketTransferpoint[]? ends;

    internal override MarketTransferpoint[] Ends => ends ??= [this];

    /// <summary>All ways from here to another junction for this kind of walker. They are worked out only once.</summary>
    internal MarketRoutes RoutesTo(MarketTransferpoint to, string walker)
    {
        if (!routes.TryGetValue((to, walker), out var found))
            routes[(to, walker)] = found = new MarketRoutes(this, to, walker);
        return found;
    }
}
