using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A picture repeated over an area, from its upper left corner. Tiles that don't fit are cut, or left out.</summary>
public class TiledArea : Renderer
{
    public string kit = "market";
    public string sprite = "";

    /// <summary>Width and height; the object's place is the upper left corner.</summary>
    public Vector2 size;

    /// <summary>The width of one tile; 0 takes the picture's own.</summary>
    public float tileWidth;

    /// <summary>Leaves out the last tile of a row if it doesn't fit.</summary>
    public bool wholeOnly;

    private AtlasSprite? picture;

    protected internal override void Draw(DrawList list)
    {
        picture ??= Assets.Load<Atlas>(kit)?[sprite];
        if (picture is not { } p)
            return;
        var tile = tileWidth > 0f ? p.Size * (tileWidth / p.Size.X) : p.Size;
        var width = wholeOnly ? MathF.Floor(size.X / tile.X) * tile.X : size.X;
        for (var y = 0f; y < size.Y; y += tile.Y)
            for (var x = 0f; x < width; x += tile.X)
            {
                var (w, h) = (MathF.Min(tile.X, width - x), MathF.Min(tile.Y, size.Y - y));
                var uv = new Rect(0f, 0f, w / tile.X, h / tile.Y);
                list.Quad(p.Texture, uv, new Rect(x, -y - h, w, h), color);
            }
    }
}
