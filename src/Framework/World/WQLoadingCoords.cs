namespace Shopvane;

/// <summary>
/// Divides the world into square bins named "x,y", which load in rings around a centre. An
/// object that covers several bins belongs to the one that loads first.
/// </summary>
public static class WQLoadingCoords
{
    private const int FarthestRing = 150;

    // The bins that are known so far, with their positions in the load order. They are always the first ones of that order.
    private static readonly PerRun<OrderedDictionary<string, int>> binsInLoadOrder = new(() => []);

    /// <param name="index">The position in the load order.</param>
    public readonly record struct CoordInfo(int index, int x, int y)
    {
        public string Name => $"{x},{y}";
    }

    /// <summary>The number of cells along a bin's side.</summary>
    public static int tileSize => WQProtoDatabase.GetSetting("tilesPerExpansion");

    private static int CenterX => WQProtoDatabase.GetSetting("mapChunkCenterX");

    private static int CenterY => WQProtoDatabase.GetSetting("mapChunkCenterZ");

    /// <summary>The bin of a cell.</summary>
    public static string GetLoadingBin(int x, int y)
    {
        var size = tileSize;
        return $"{Floor(x, size)},{Floor(y, size)}";
    }

    public static string GetLoadingBin(SceneObject go)
    {
        var obstruction = go.Get<WQObstruction>();
        var (sizeX, sizeZ) = obstruction == null ? (1, 1) : (obstruction.sizeX, obstruction.sizeZ);
        var best = int.MaxValue;
        WQObstructionManager.VisitObstructionCells(go.Position, sizeX, sizeZ, (x, z) => best = Math.Min(best, GetLoadingBinIndex(GetLoadingBin(x, z))));
        return best == int.MaxValue ? new CoordInfo(0, CenterX, CenterY).Name : binsInLoadOrder.Value.GetAt(best).Key;
    }

    public static int GetLoadingBinIndex(string loadingBin)
    {
        var known = binsInLoadOrder.Value;
        if (known.TryGetValue(loadingBin, out var index))
            return index;
        foreach (var coord in RingGenerator(FarthestRing).Skip(known.Count))
        {
            known.Add(coord.Name, coord.index);
            if (coord.Name == loadingBin)
                return coord.index;
        }
        throw new ArgumentException($"If this line is reached, the algorithm is broken.  Attempted bin: '{loadingBin}'");
    }

    /// <summary>The centre, then one ring after the other. Each ring begins at its lowest corner and goes along the bottom first.</summary>
    public static IEnumerable<CoordInfo> RingGenerator(int maxRing)
    {
        var (centerX, centerY) = (CenterX, CenterY);
        yield return new CoordInfo(0, centerX, centerY);
        var index = 1;
        for (var ring = 1; ring <= maxRing; ring++)
        {
            var (x, y) = (-ring, -ring);
            foreach (var (stepX, stepY) in ((int, int)[])[(1, 0), (0, 1), (-1, 0), (0, -1)])
                for (var step = 0; step < 2 * ring; step++)
                {
                    yield return new CoordInfo(index++, centerX + x, centerY + y);
                    x += stepX;
                    y += stepY;
                }
        }
    }

    /// <summary>All bins of the world in load order. At home, this also opens the land of each bin.</summary>
    public static IEnumerable<string> VisitLoadingCoords()
    {
        var size = tileSize;
        var ringX = Farthest(CenterX, Floor(WQObstructionManager.WORLD_MIN_EDGE_X, size), Floor(WQObstructionManager.WORLD_MAX_EDGE_X, size));
        var ringY = Farthest(CenterY, Floor(WQObstructionManager.WORLD_MIN_EDGE_Y, size), Floor(WQObstructionManager.WORLD_MAX_EDGE_Y, size));
        binsInLoadOrder.Value.Clear();
        foreach (var coord in RingGenerator(Math.Max(ringX, ringY)))
        {
            if (!WQGameManager.VisitMode)
                RemoveObstructionForLoadingCoord(coord.x, coord.y);
            GetLoadingBinIndex(coord.Name);
            yield return coord.Name;
        }

        static int Farthest(int center, int lowest, int highest) => Math.Max(highest - center, center - lowest);
    }

    public static void RemoveObstructionForLoadingCoord(int x, int z)
    {
        var size = tileSize;
        WQObstructionManager.Instance?.RemoveObstructedArea(x * size, z * size, size, size);
    }

    private static int Floor(int cell, int size) => (int)MathF.Floor((float)cell / size);
}
