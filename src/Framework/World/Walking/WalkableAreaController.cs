namespace Shopvane;

/// <summary>
/// Tells where people and animals can walk on the farm. Its points are the corners of the cells, and follow whatever
/// is placed there. Walkers go round buildings where they can, and never across a fence.
/// </summary>
public partial class WalkableAreaController : Component
{
    /// <summary>The keys of steps that a fence prevents.</summary>
    private HashSet<int> _nonThrough = [];

    private PathPoint[][]? _map;

    /// <summary>The player's own ground, kept while a friend's is shown.</summary>
    private (PathPoint[][]? Map, HashSet<int> Fences)? home;

    public static WalkableAreaController? Instance { get; private set; }

    /// <summary>Whether there is ground to walk on.</summary>
    public bool IsReady => _map is not null;

    /// <summary>Columns of points; empty before anything stands in the world.</summary>
    public IReadOnlyList<PathPoint[]> Map => _map ?? [];

    private static int Width => WQObstructionManager.WORLD_MAX_EDGE_X - WQObstructionManager.WORLD_MIN_EDGE_X + 2;

    private static int Height => WQObstructionManager.WORLD_MAX_EDGE_Y - WQObstructionManager.WORLD_MIN_EDGE_Y + 2;

    public override void Awake()
    {
        Instance = this;
        WQObstruction.AddEvent += OnAddObstruction;
        WQObstruction.RemoveEvent += OnRemoveObstruction;
        WQGameManager.VisitModeChanging += OnVisitModeChanging;
    }

    public override void OnDestroy()
    {
        WQObstruction.AddEvent -= OnAddObstruction;
        WQObstruction.RemoveEvent -= OnRemoveObstruction;
        WQGameManager.VisitModeChanging -= OnVisitModeChanging;
    }

    /// <summary>The key of a step between two points, the same in both directions.</summary>
    public static int GenKey(int x1, int z1, int x2, int z2) =>
        x1 < x2 || z1 < z2 ? x1 << 24 | z1 << 16 | x2 << 8 | z2 : x2 << 24 | z2 << 16 | x1 << 8 | z1;

    public static Vector3 PositionOf(PathPoint point) =>
        new Vector3(point.X + WQObstructionManager.WORLD_MIN_EDGE_X, 0f, point.Z + WQObstructionManager.WORLD_MIN_EDGE_Y) * WQObstructionManager.tileSize;

    public void OnAddObstruction(WQObstruction obstruction)
    {
        var map = _map ??= Build();
        if (IsWalkedOver(obstruction))
            return;
        Visit(obstruction, (cell, origin) =>
        {
            map[cell.X][cell.Z].Things++;
            foreach (var corner in Corners(map, cell))
                corner.Raise();
            if (obstruction is { sizeX: >= 2, sizeZ: >= 2 })
            {
                if (cell.X > origin.X && cell.Z > origin.Z)
                    map[cell.X][cell.Z].MoveCost = PathPoint.BUILDING_INSIDE;
            }
            else if (KeyAcross(obstruction, cell, origin) is { } key)
                _nonThrough.Add(key);
        });
    }

    public void OnRemoveObstruction(WQObstruction obstruction)
    {
        if (_map is not { } map || IsWalkedOver(obstruction))
            return;
        Visit(obstruction, (cell, origin) =>
        {
            map[cell.X][cell.Z].Things--;
            foreach (var corner in Corners(map, cell))
                corner.Lower();
            if (KeyAcross(obstruction, cell, origin) is { } key)
                _nonThrough.Remove(key);
        });
    }

    /// <summary>A friend's farm gets ground of its own, so that nothing there is in the way at home.</summary>
    public void OnVisitModeChanging(bool isVisit)
    {
        home ??= (_map, _nonThrough);
        (_map, _nonThrough) = isVisit ? (null, []) : home.Value;
        if (!isVisit)
            home = null;
    }

    private static bool IsWalkedOver(WQObstruction obstruction) =>
        obstruction.Owner.Name.StartsWith("Stone_Path", StringComparison.Ordinal)
        || obstruction.Owner.Name.StartsWith("Construction_", StringComparison.Ordinal);

    private static PathPoint[] Corners(PathPoint[][] map, (int X, int Z) cell) =>
        [map[cell.X][cell.Z], map[cell.X + 1][cell.Z], map[cell.X + 1][cell.Z + 1], map[cell.X][cell.Z + 1]];

    /// <summary>The key of the step across an object that is only one cell wide, such as a fence; null at its first cell.</summary>
    private static int? KeyAcross(WQObstruction obstruction, (int X, int Z) cell, (int X, int Z) origin) => obstruction switch
    {
        { sizeX: >= 2, sizeZ: 1 } when cell.X > origin.X => GenKey(cell.X, origin.Z, cell.X, origin.Z + 1),
        { sizeX: 1, sizeZ: >= 2 } when cell.Z > origin.Z => GenKey(origin.X, cell.Z, origin.X + 1, cell.Z),
        _ => null,
    };

    private static bool IsOnMap((int X, int Z) cell) => cell is { X: >= 0, Z: >= 0 } && cell.X <= Width - 2 && cell.Z <= Height - 2;

    private static void Visit(WQObstruction obstruction, Action<(int X, int Z), (int X, int Z)> visitor)
    {
        (int, int)? origin = null;
        WQObstructionManager.VisitObstructionCells(obstruction.Owner.Position, obstruction.sizeX, obstruction.sizeZ, (x, z) =>
        {
            var cell = (x - WQObstructionManager.WORLD_MIN_EDGE_X, z - WQObstructionManager.WORLD_MIN_EDGE_Y);
            if (!IsOnMap(cell))
                return;
            origin ??= cell;
            visitor(cell, origin.Value);
        });
    }

    /// <summary>Makes the ground, with the obstacles of the land itself, such as water. Points inside these are out of reach.</summary>
    private static PathPoint[][] Build()
    {
        var map = new PathPoint[Width][];
        for (var x = 0; x < map.Length; x++)
        {
            map[x] = new PathPoint[Height];
            for (var z = 0; z < map[x].Length; z++)
                map[x][z] = new PathPoint(x, z, PathPoint.FLAT, map);
        }
        var land = WQProtoDatabase.GetDataByTypeAndId<ProtoMapObstruction>("walkObstructionInfo")
            ?? WQProtoDatabase.GetDataByTypeAndId<ProtoMapObstruction>("mapObstructionInfo");
        foreach (var (x, z) in (land?.xcoords ?? []).Zip(land?.ycoords ?? []))
        {
            var cell = (x - WQObstructionManager.WORLD_MIN_EDGE_X, z - WQObstructionManager.WORLD_MIN_EDGE_Y);
            if (!IsOnMap(cell))
                continue;
            foreach (var corner in Corners(map, cell))
                corner.Raise();
        }
        for (var x = 1; x < map.Length - 1; x++)
            for (var z = 1; z < map[x].Length - 1; z++)
                if (map[x - 1][z].MoveCost != PathPoint.FLAT && map[x][z + 1].MoveCost != PathPoint.FLAT
                    && map[x + 1][z].MoveCost != PathPoint.FLAT && map[x][z - 1].MoveCost != PathPoint.FLAT)
                    map[x][z].MoveCost = PathPoint.NONWALKABLE;
        return map;
    }
}
