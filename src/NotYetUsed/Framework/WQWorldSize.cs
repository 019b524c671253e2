namespace Shopvane;

/// <summary>Stretches the ground over the world's tiles. Its picture is repeated and keeps its size.</summary>
public class WQWorldSize : Component
{
    public int TilesX;
    public int TilesY;

    public override void Awake() => updateWorldSize();

    public void updateWorldSize()
    {
        if (GetInChildren<MeshRenderer>() is not { mesh: { } mesh } ground)
            return;
        var size = mesh.Bounds.Size;
        var t = WQObstructionManager.tileSize;
        // The ground's picture is drawn at half depth.
        var scale = new Vector3(t * TilesX / size.X, 1f, t * TilesY * 0.5f / size.Z);
        Owner.LocalScale = scale;
        if (ground.material.Alive() is { } material)
            material.Tiling = new Vector2(scale.X * 0.16f, scale.Z * -0.16f);
    }
}
