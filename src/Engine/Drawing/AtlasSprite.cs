using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A picture inside an atlas. Sizes are in UI units; the body is the picture without its soft-shadow pad.</summary>
public sealed class AtlasSprite
{
    private (Texture Texture, Rect Uv)? place;

    public required string Name { get; init; }

    /// <summary>The texture that shows it. Only pictures that somebody asks this of take room on the graphics card.</summary>
    public Texture Texture => Place.Texture;

    /// <summary>Where it lies in the texture, from 0 to 1, the top at the smaller Y.</summary>
    public Rect Uv => Place.Uv;

    /// <summary>With the pad.</summary>
    public required Vector2 Size { get; init; }

    public float Pad { get; init; }

    /// <summary>The nine-slice borders left, top, right, bottom, with the pad; zero for what never stretches.</summary>
    public Vector4 Borders { get; init; }

    public Vector2 BodySize => Size - new Vector2(2f * Pad);

    /// <summary>The page of the content that holds it, and its pixels there.</summary>
    internal Texture Page { get; init; } = Texture.White;

    internal Rect InPage { get; init; }

    private (Texture Texture, Rect Uv) Place => place ??= SharedPages.Add(this);
}
