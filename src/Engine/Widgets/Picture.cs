namespace Shopvane.Engine;

/// <summary>Shows any texture, such as one from the player's disk or the web.</summary>
public class Picture : Widget
{
    public Texture? texture;
    public Rect uv = Rect.Whole;

    protected internal override void Draw(DrawList list)
    {
        if (texture != null)
            list.Quad(texture, uv, Body, color);
    }
}
