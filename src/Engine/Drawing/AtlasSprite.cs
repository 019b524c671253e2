using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A picture inside an atlas. Sizes are in UI units; the body is the picture without its soft-shadow pad.</summary>
public sealed class AtlasSprite
{
    public required string Name { get; init; }

    /// <summary>The texture that shows it. It takes room on the graphics card only while it is seen.</summary>
    public required Texture Texture { get; init; }

    /// <summary>Where it lies in the texture, from 0 to 1, the top at the smaller Y.</summary>
    public Rect Uv => new(0f, 0f, 1f, 1f);

    /// <summary>With the pad.</summary>
    public required Vector2 Size { get; init; }

    public float Pad { get; init; }

    /// <summary>The nine-slice borders left, top, right, bottom, with the pad; zero for what never stretches.</summary>
    public Vector4 Borders { get; init; }

    public Vector2 BodySize => Size - new Vector2(2f * Pad);
}
