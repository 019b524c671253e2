namespace Shopvane;

/// <summary>
/// What stands on the farm's ground, with nine small cells for each cell of the farm: column by column, one byte each. Developers can save it to a file.
/// </summary>
public sealed class BuildingCollisionController
{
    private const int PerCell = 3;

    private readonly int left = WQObstructionManager.WORLD_MIN_EDGE_X, low = WQObstructionManager.WORLD_MIN_EDGE_Y;
    private readonly int width = WQObstructionManager.WORLD_MAX_EDGE_X - WQObstructionManager.WORLD_MIN_EDGE_X;
    private readonly int height = WQObstructionManager.WORLD_MAX_EDGE_Y - WQObstructionManager.WORLD_MIN_EDGE_Y;

    private byte[] cells;

    public BuildingCollisionController() => cells = new byte[width * height * PerCell * PerCell];

    public enum CollisionType : byte
    {
        Collision_None,
        Collision_Building,
        Collision_Terrain,
    }

    public static string MapCollisionDataPath => Path.Combine(CrackSerializer.Folder, "MapCollisionData.bin");

    public CollisionType this[int column, int row]
    {
        get => (CollisionType)cells[column * height * PerCell + row];
        set => cells[column * height * PerCell + row] = (byte)value;
    }

    /// <summary>Marks all that is taken now. Older marks stay.</summary>
    public void UpdateMapData()
    {
        for (var column = 0; column < width * PerCell; column++)
            for (var row = 0; row < height * PerCell; row++)
                if (WQObstructionManager.Instance!.IsObstructed(left + column / PerCell, low + row / PerCell))
                    this[column, row] = CollisionType.Collision_Building;
    }

    /// <summary>Reads the file. What a shorter one leaves out is free.</summary>
    public void LoadCollisionData()
    {
        var size = cells.Length;
        cells = File.ReadAllBytes(MapCollisionDataPath);
        Array.Resize(ref cells, size);
    }

    public void SaveCollisionData()
    {
        Directory.CreateDirectory(CrackSerializer.Folder);
        File.WriteAllBytes(MapCollisionDataPath, cells);
    }
}
