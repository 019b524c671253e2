namespace Shopvane;

/// <summary>Finds the junctions between two points of the market. The lists that it returns are shared and must not be changed.</summary>
public static class MarketPathFinder
{
    private static readonly MarketPathWaypoint[] NoWay = [];

    /// <summary>The junctions in walking order, without the stops at both ends. Empty when there is no way; the character then walks straight.</summary>
    /// <param name="minPath">True always gives one of the shortest ways; otherwise some characters take a longer one.</param>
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

    /// <summary>The first stop at this place; null when the market has none.</summary>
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
