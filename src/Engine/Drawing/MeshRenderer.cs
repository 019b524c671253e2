using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Draws a mesh with its material's texture, or with a picture of an art kit.</summary>
public class MeshRenderer : Renderer
{
    /// <summary>The art kit and the picture in it; without one the material's texture is shown.</summary>
    public string kit = "";
    public string sprite = "";

    public Mesh? mesh;

    protected internal override void Draw(DrawList list)
    {
        if (mesh == null)
            return;
        if (kit.Length > 0 && Assets.Load<Atlas>(kit)?[sprite] is { } picture)
        {
            list.Mesh(mesh, picture.Texture, Rect.Whole, color);
            return;
        }
        var tiling = material?.Tiling ?? Vector2.One;
        var offset = material?.Offset ?? Vector2.Zero;
        list.Mesh(mesh, material?.Texture ?? Texture.White, new Rect(offset.X, 1f - offset.Y - tiling.Y, tiling.X, tiling.Y), color);
    }
}
