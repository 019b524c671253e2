namespace Shopvane;

/// <summary>The cells that a placed object takes. Remove it before the object moves, and add it again after that.</summary>
public class WQObstruction : Component
{
    public int sizeX;
    public int sizeZ;

    /// <summary>The number of rows in front of it that stay free, because something there would hide it.</summary>
    public int freeBefore;

    public bool snapToGrid = true;
    public bool keepInWorldBounds = true;

    /// <summary>Called just before a footprint is added to the grid, or removed from it.</summary>
    public static Action<WQObstruction>? AddEvent, RemoveEvent;

    private bool _added;

    /// <summary>Whether it belongs to a friend's world, and so was never in the player's grid.</summary>
    public bool createdForVisitMode { get; private set; }

    public Vector3 SnappedPosition => GetSnappedPositionForPosition(Owner.Position);

    private Vector3 Before => Owner.Position - new Vector3(0f, 0f, (sizeZ + freeBefore) / 2f * WQObstructionManager.tileSize);

    public override void Attached() => createdForVisitMode = WQGameManager.VisitMode;

    public override void OnDestroy()
    {
        if (!createdForVisitMode)
            Remove();
    }

    public void Add()
    {
        var grid = WQObstructionManager.Instance;
        if (grid == null)
            return;
        AddEvent?.Invoke(this);
        grid.AddObstructedArea(Owner.Position, sizeX, sizeZ);
        grid.AddObstructedArea(Before, sizeX, freeBefore);
        _added = true;
    }

    public void Remove()
    {
        var grid = WQObstructionManager.Instance;
        if (!_added || grid == null)
            return;
        _added = false;
        RemoveEvent?.Invoke(this);
        grid.RemoveObstructedArea(Owner.Position, sizeX, sizeZ);
        grid.RemoveObstructedArea(Before, sizeX, freeBefore);
    }

    /// <summary>The nearest position at which the footprint covers whole cells inside the world.</summary>
    public Vector3 GetSnappedPositionForPosition(Vector3 position)
    {
        if (!snapToGrid)
            return position;
        var tile = WQObstructionManager.tileSize == 0f ? 1f : WQObstructionManager.tileSize;
        return new Vector3(
            Snap(position.X / tile, sizeX, WQObstructionManager.WORLD_MIN_EDGE_X, WQObstructionManager.WORLD_MAX_EDGE_X),
            0f,
            Snap(position.Z / tile, sizeZ, WQObstructionManager.WORLD_MIN_EDGE_Y, WQObstructionManager.WORLD_MAX_EDGE_Y)) * tile;

        float Snap(float cells, int size, int lowest, int highest)
        {
            if (keepInWorldBounds)
                cells = Math.Min(Math.Max(cells, lowest + size * 0.5f), highest - size * 0.5f);
            return MathF.Floor(cells) + size % 2 * 0.5f;
        }
    }
}
