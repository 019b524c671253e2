namespace Shopvane;

/// <summary>
/// Counts for each cell of the ground how many things block it. All land is blocked at first; loading and the
/// player open it. A cell's key holds the column in its high and the row in its low 16 bits.
/// </summary>
public class WQObstructionManager : Component
{
    private const int FarEdge = 100000;

    private static readonly PerRun<float> Size = new(() => 45f);

    private readonly Dictionary<int, int> blockers = [];

    /// <summary>The world's edges in cells; Y stands for rows.</summary>
    public static int WORLD_MIN_EDGE_X, WORLD_MIN_EDGE_Y, WORLD_MAX_EDGE_X, WORLD_MAX_EDGE_Y;

    public delegate void ObstructionVisitor(int x, int z);

    public static WQObstructionManager? Instance { get; private set; }

    /// <summary>The length of a cell's edge, in world units.</summary>
    public static float tileSize
    {
        get => Size.Value;
        set => Size.Value = value;
    }

    public static int IsoToObstructionX(float x) => (int)MathF.Floor(x / tileSize);

    public static int IsoToObstructionZ(float z) => (int)MathF.Floor(z / tileSize);

    public static float ObstructionToIsoX(float x) => tileSize * x;

    public static float ObstructionToIsoZ(float z) => tileSize * z;

    /// <summary>The lowest corner of a footprint around a place, as (x, z).</summary>
    public static Vector2 GetMinExtentForIso(Vector3 position, int sizeX, int sizeZ) =>
        new(position.X - sizeX * 0.5f * tileSize, position.Z - sizeZ * 0.5f * tileSize);

    /// <summary>The first column and row under a footprint around a place.</summary>
    public static void GetStartObstruction(Vector3 position, int sizeX, int sizeZ, out int startX, out int startZ)
    {
        var corner = GetMinExtentForIso(position, sizeX, sizeZ);
        startX = IsoToObstructionX(corner.X + 0.5f * tileSize);
        startZ = IsoToObstructionZ(corner.Y + 0.5f * tileSize);
    }

    public static Vector3 GetNearestGridPosition(Vector3 position)
    {
        if (!(1f / tileSize > 0f))
            return position;
        return new Vector3(Snap(position.X), Snap(position.Y), Snap(position.Z));

        static float Snap(float value) => MathF.Round(value / tileSize, MidpointRounding.ToEven) * tileSize;
    }

    /// <summary>The world's lowest corner. Its z is in Y, as the camera needs it.</summary>
    public static Vector3 GetWorldMinimumCoordsIso() => new(ObstructionToIsoX(WORLD_MIN_EDGE_X), ObstructionToIsoZ(WORLD_MIN_EDGE_Y), 0f);

    public static Vector3 GetWorldMaximumCoordsIso() => new(ObstructionToIsoX(WORLD_MAX_EDGE_X), ObstructionToIsoZ(WORLD_MAX_EDGE_Y), 0f);

    public static int Makekey(int x, int y) => x << 16 | y & 0xFFFF;

    public static void DecodeKey(int key, out int x, out int y)
    {
        x = key >> 16;
        y = (short)key;
    }

    /// <summary>The keys of the covered cells, column by column.</summary>
    public static IEnumerable<int> CoveredObstructionCells(int startX, int startZ, int sizeX, int sizeZ)
    {
        for (var x = startX; x < startX + sizeX; x++)
            for (var z = startZ; z < startZ + sizeZ; z++)
                yield return Makekey(x, z);
    }

    public static IEnumerable<int> CoveredObstructionCells(Vector3 position, int sizeX, int sizeZ)
    {
        GetStartObstruction(position, sizeX, sizeZ, out var startX, out var startZ);
        return CoveredObstructionCells(startX, startZ, sizeX, sizeZ);
    }

    public static void VisitObstructionCells(Vector3 position, int sizeX, int sizeZ, ObstructionVisitor visitor)
    {
        foreach (var key in CoveredObstructionCells(position, sizeX, sizeZ))
        {
            DecodeKey(key, out var x, out var z);
            visitor(x, z);
        }
    }

    public override void Attached()
    {
        if (GetType() == typeof(WQObstructionManager))
            Instance = this;
        WORLD_MIN_EDGE_X = WORLD_MIN_EDGE_Y = WORLD_MAX_EDGE_X = WORLD_MAX_EDGE_Y = 0;
    }

    public override void Start() => CreateObstructionMap();

    /// <summary>Converts the lowest corner of a footprint to its centre.</summary>
    public static Vector3 CenterIsoInFootprint(Vector3 isoPosition, int sizeX, int sizeZ) =>
        isoPosition + new Vector3(sizeX * 0.5f * tileSize, 0f, sizeZ * 0.5f * tileSize);

    public void AddObstructionAt(int key) => blockers[key] = blockers.GetValueOrDefault(key) + 1;

    public void AddObstructionAt(int x, int z) => AddObstructionAt(Makekey(x, z));

    public void RemoveObstruction(int key)
    {
        if (blockers.GetValueOrDefault(key) is > 0 and var count)
            blockers[key] = count - 1;
    }

    /// <summary>Blocks an area. During a visit this and the removals do nothing, so that a friend's world leaves the player's grid alone.</summary>
    public void AddObstructedArea(Vector3 position, int sizeX, int sizeZ)
    {
        if (WQGameManager.VisitMode)
            return;
        foreach (var key in CoveredObstructionCells(position, sizeX, sizeZ))
            AddObstructionAt(key);
    }

    public void RemoveObstructedArea(Vector3 position, int sizeX, int sizeZ)
    {
        if (WQGameManager.VisitMode)
            return;
        foreach (var key in CoveredObstructionCells(position, sizeX, sizeZ))
            RemoveObstruction(key);
    }

    /// <summary>Opens the part of an area that is inside the world.</summary>
    public void RemoveObstructedArea(int startX, int startZ, int sizeX, int sizeZ)
    {
        if (WQGameManager.VisitMode)
            return;
        var x = Maths.Clamp(startX, WORLD_MIN_EDGE_X, WORLD_MAX_EDGE_X);
        var z = Maths.Clamp(startZ, WORLD_MIN_EDGE_Y, WORLD_MAX_EDGE_Y);
        var endX = Maths.Clamp(startX + sizeX, WORLD_MIN_EDGE_X, WORLD_MAX_EDGE_X);
        var endZ = Maths.Clamp(startZ + sizeZ, WORLD_MIN_EDGE_Y, WORLD_MAX_EDGE_Y);
        foreach (var key in CoveredObstructionCells(x, z, endX - x, endZ - z))
            RemoveObstruction(key);
    }

    public bool IsObstructed(int key) => blockers.GetValueOrDefault(key) > 0;

    public bool IsObstructed(int x, int z) => IsObstructed(Makekey(x, z));

    /// <summary>Called for the whole farm when something looks for its place, so it must not allocate memory.</summary>
    public bool IsAreaObstructed(int startX, int startZ, int sizeX, int sizeZ)
    {
        for (var x = startX; x < startX + sizeX; x++)
            for (var z = startZ; z < startZ + sizeZ; z++)
                if (IsObstructed(x, z))
                    return true;
        return false;
    }

    public bool IsAreaObstructed(Vector3 position, int sizeX, int sizeZ)
    {
        GetStartObstruction(position, sizeX, sizeZ, out var startX, out var startZ);
        return IsAreaObstructed(startX, startZ, sizeX, sizeZ);
    }

    /// <summary>Tells for each cell of a footprint whether it is blocked, by column and row.</summary>
    public bool[,] GetObstructedArea(Vector3 position, int sizeX, int sizeZ)
    {
        var area = new bool[sizeX, sizeZ];
        GetStartObstruction(position, sizeX, sizeZ, out var startX, out var startZ);
        for (var x = 0; x < sizeX; x++)
            for (var z = 0; z < sizeZ; z++)
                area[x, z] = IsObstructed(startX + x, startZ + z);
        return area;
    }

    /// <summary>Finds the first free place for an object, from a position towards larger columns and rows.</summary>
    public bool FindOpenPlacementLocation(Vector3 position, WQObstruction obstruction, out Vector3 openPosition, int maxDistanceToCheck = 20)
    {
        openPosition = position;
        var (sizeX, sizeZ) = (obstruction.sizeX, obstruction.sizeZ);
        GetStartObstruction(position, sizeX, sizeZ, out var startX, out var startZ);
        startX = Maths.Clamp(startX, WORLD_MIN_EDGE_X, WORLD_MAX_EDGE_X);
        startZ = Maths.Clamp(startZ, WORLD_MIN_EDGE_Y, WORLD_MAX_EDGE_Y);
        for (var x = startX; x < startX + maxDistanceToCheck; x++)
            for (var z = startZ; z < startZ + maxDistanceToCheck; z++)
            {
                if (IsAreaObstructed(x, z, sizeX, sizeZ))
                    continue;
                openPosition = CenterIsoInFootprint(new Vector3(ObstructionToIsoX(x), position.Y, ObstructionToIsoZ(z)), sizeX, sizeZ);
                return true;
            }
        return false;
    }

    /// <summary>Finds the free place for an object that is nearest to a position, on all land that is open.</summary>
    /// <param name="margin">The number of cells to the left and right of the object that have to be free as well.</param>
    /// <param name="suits">Tells whether a free place will do, by its centre.</param>
    public bool FindNearestOpenLocation(Vector3 position, WQObstruction obstruction, int margin, Func<Vector3, bool> suits, out Vector3 openPosition)
    {
        var free = FindOpenLocations(position, obstruction, margin);
        var found = free.FindIndex(place => suits(place));
        openPosition = found < 0 ? position : free[found];
        return found >= 0;
    }

    /// <summary>Finds all free places for an object, by their centres, the nearest first.</summary>
    /// <param name="margin">The number of cells to the left and right of the object that have to be free as well.</param>
    public List<Vector3> FindOpenLocations(Vector3 position, WQObstruction obstruction, int margin)
    {
        var (sizeX, sizeZ) = (obstruction.sizeX, obstruction.sizeZ);
        var free = new List<Vector3>();
        for (var x = WORLD_MIN_EDGE_X; x <= WORLD_MAX_EDGE_X - sizeX; x++)
            for (var z = WORLD_MIN_EDGE_Y; z <= WORLD_MAX_EDGE_Y - sizeZ; z++)
                if (!IsAreaObstructed(x - margin, z, sizeX + 2 * margin, sizeZ))
                    free.Add(CenterIsoInFootprint(new Vector3(ObstructionToIsoX(x), position.Y, ObstructionToIsoZ(z)), sizeX, sizeZ));
        free.Sort((a, b) => Vector3.DistanceSquared(a, position).CompareTo(Vector3.DistanceSquared(b, position)));
        return free;
    }

    private void CreateObstructionMap()
    {
        tileSize = WQProtoDatabase.GetSetting("tileSize");
        var (minX, minZ, maxX, maxZ) = (FarEdge, FarEdge, -FarEdge, -FarEdge);
        foreach (var zone in WQProtoDatabase.All<ProtoMapZone>())
        {
            if (!zone.isActive || zone.isEverything)
                continue;
            minX = Math.Min(minX, zone.xTileOrigin);
            maxX = Math.Max(maxX, zone.xTileOrigin + zone.tilesX);
            minZ = Math.Min(minZ, zone.yTileOrigin);
            maxZ = Math.Max(maxZ, zone.yTileOrigin + zone.tilesY);
        }
        WORLD_MIN_EDGE_X = minX;
        WORLD_MIN_EDGE_Y = minZ;
        WORLD_MAX_EDGE_X = maxX;
        WORLD_MAX_EDGE_Y = maxZ;
        blockers.Clear();
        for (var x = minX; x <= maxX; x++)
            for (var z = minZ; z <= maxZ; z++)
                blockers[Makekey(x, z)] = 1;
        foreach (var record in WQProtoDatabase.All<ProtoMapObstruction>())
            foreach (var (x, z) in (record.xcoords ?? []).Zip(record.ycoords ?? []))
                AddObstructionAt(x, z);
    }
}
