using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A picture of an atlas, with a texture of its own. Sizes are in UI units; the body is the picture without its soft-shadow pad.</summary>
public sealed class AtlasSprite
{
    public required string Name { get; init; }

    /// <summary>The texture that shows it. It takes room on the graphics card only while it is seen.</summary>
    public required Texture Texture { get; init; }

    /// <summary>Includes the pad.</summary>
    public required Vector2 Size { get; init; }

    public float Pad { get; init; }

    /// <summary>The nine-slice borders left, top, right and bottom, including the pad; zero for a picture that never stretches.</summary>
    public Vector4 Borders { get; init; }

    public Vector2 BodySize => Size - new Vector2(2f * Pad);
}
