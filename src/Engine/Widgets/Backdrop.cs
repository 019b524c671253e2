namespace Shopvane.Engine;

/// <summary>Covers the window with a blurred picture of all that lies behind it.</summary>
public class Backdrop : Widget
{
    /// <summary>The texture is upside down, because graphics cards count rows from below.</summary>
    protected internal override void Draw(DrawList list) =>
        list.PixelQuad(Texture.Backdrop, new Rect(0f, 1f, 1f, -1f), new Rect(0f, 0f, Screen.Width, Screen.Height), color);
}
