namespace Shopvane;

/// <summary>All ways between two junctions that pass no junction twice and have no step that is barred for this kind of walker.</summary>
internal sealed class MarketRoutes
{
    private readonly List<MarketPathWaypoint[]> all = [];
    private readonly List<MarketPathWaypoint[]> shortest = [];

    public MarketRoutes(MarketTransferpoint from, MarketTransferpoint to, string walker)
    {
        Explore(from, to, [], walker);
        if (all.Count == 0)
            return;
        var least = all.Min(way => way.Length);
        shortest.AddRange(all.Where(way => way.Length == least));
    }

    /// <summary>Picks one of the shortest ways. Without <paramref name="minPath"/>, half of the walkers take any of the ways instead.</summary>
    public MarketPathWaypoint[]? Choose(bool minPath)
    {
        if (all.Count == 0)
            return null;
        return Rng.Pick(!minPath && Rng.Range(0, 100) < 50 ? all : shortest);
    }

    private void Explore(MarketTransferpoint at, MarketTransferpoint to, List<MarketPathWaypoint> way, string walker)
    {
        if (way.Count > 0 && IsBarred(way[^1], at, walker))
            return;
        way.Add(at);
        if (ReferenceEquals(at, to))
            all.Add([.. way]);
        else
            foreach (var next in at.GetTransferNodes())
                if (!way.Contains(next))
                    Explore(next, to, way, walker);
        way.RemoveAt(way.Count - 1);
    }

    // The table lists a barred step in reverse: first where it leads, then where it begins.
    private static bool IsBarred(MarketPathWaypoint from, MarketPathWaypoint to, string walker) =>
        MarketConfManager.instance != null && MarketConfManager.instance.PathInValidate(to.Owner.Name, from.Owner.Name, walker);
}
