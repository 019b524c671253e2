namespace Shopvane;

/// <summary>Colours the farm's whole ground for developers, like the tiles under something that is placed: red where a cell is taken.</summary>
public sealed class MapCollisionController : Component
{
    private static MapCollisionController? instance;

    public override void Attached() => instance = this;

    /// <summary>Shows the ground as it is now, or hides it again.</summary>
    public static void Toggle()
    {
        if (instance != null)
        {
            EngineObject.Destroy(instance.Owner);
            return;
        }
        if (EntityPlacementController.Instance?.FootprintObject is not { } tiles)
            return;
        var width = WQObstructionManager.WORLD_MAX_EDGE_X - WQObstructionManager.WORLD_MIN_EDGE_X + 1;
        var height = WQObstructionManager.WORLD_MAX_EDGE_Y - WQObstructionManager.WORLD_MIN_EDGE_Y + 1;
        var middle = WQObstructionManager.GetWorldMinimumCoordsIso();
        var ground = EngineObject.Instantiate(tiles);
        ground.Owner.Add<MapCollisionController>();
        ground.Owner.Position = new Vector3(middle.X, 0f, middle.Y) + new Vector3(width, 0f, height) * WQObstructionManager.tileSize / 2f;
        ground.Owner.Active = true;
        ground.UpdateFootprint(ground.Owner.Position, width, height);
    }
}
