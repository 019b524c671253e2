namespace Shopvane;

/// <summary>Finds the junctions between two points of the market. The lists it gives are shared: read them only.</summary>
public static class MarketPathFinder
{
    private static readonly MarketPathWaypoint[] NoWay = [];

    /// <summary>In walking order, without the stops at the ends; empty when there is no way, and one then walks straight.</summary>
    /// <param name="minPath">Always a shortest way; else some walkers stroll.</param>
    public static MarketPathWaypoint[] GetPathNodes(ICharacter character, MarketPathWaypoint? source, MarketPathWaypoint? target, bool minPath = false)
    {
        var best = NoWay;
        if (source == null || target == null)
            return best;
        var walker = character.GetType().Name;
        foreach (var from in source.Ends)
            foreach (var to in target.Ends)
                if (from.RoutesTo(to, walker).Choose(minPath) is { } way && (best.Length == 0 || way.Length < best.Length))
                    best = way;
        return best;
    }

    /// <summary>The first stop of the market that stands for this place.</summary>
    public static MarketWaypoint? GetWaypoint(MarketLocation location)
    {
        if (MarketPathMgr.Instance == null)
            return null;
        foreach (var stop in MarketPathMgr.Instance.targetPoints)
            if (stop.Location == location)
                return stop;
        return null;
    }
}
