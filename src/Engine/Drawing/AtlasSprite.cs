using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A picture inside an atlas. Sizes are in UI units; the body is the picture without its soft-shadow pad.</summary>
public sealed class AtlasSprite
{
    private (Texture Texture, Rect Uv)? place;

    public required string Name { get; init; }

    /// <summary>The texture that shows it. It takes room on the graphics card only while it is seen.</summary>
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

    private (Texture Texture, Rect Uv) Place => place ??= FindPlace();

    private (Texture, Rect) FindPlace()
    {
        // What fills a page of its own stays there: it is large, or repeats.
        var isAlone = InPage is { X: 0f, Y: 0f } && InPage.Width >= Page.Width && InPage.Height >= Page.Height;
        if (isAlone || !SharedPages.HasRoomFor(InPage))
            return (Page, new Rect(InPage.X / Page.Width, InPage.Y / Page.Height, InPage.Width / Page.Width, InPage.Height / Page.Height));
        return (new SharedPicture(Page, InPage), new Rect(0f, 0f, 1f, 1f));
    }
}
