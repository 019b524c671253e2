namespace Shopvane.Engine;

/// <summary>Any texture, also one from the player's disk or the web; nothing while it has none.</summary>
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
