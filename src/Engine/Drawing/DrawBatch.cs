namespace Shopvane.Engine;

/// <summary>A run of triangles that one call can draw, with the textures of its eight slots.</summary>
public sealed class DrawBatch
{
    public readonly Texture?[] Textures = new Texture?[DrawList.PictureSlots + DrawList.MaskSlots];
    public int FirstIndex, IndexCount;
}
