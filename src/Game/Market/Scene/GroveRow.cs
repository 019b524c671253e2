namespace Shopvane;

/// <summary>Things that stand beside each other and are drawn in one go.</summary>
public class GroveRow : Renderer
{
    private const float FootShare = 0.06f, PlainFoot = 10f;

    private readonly List<(AtlasSprite Picture, AtlasSprite? Snow, Rect Place)> things = [];

    /// <param name="picture">What stands there.</param>
    /// <param name="snow">What lies on it in winter.</param>
    /// <param name="place">The middle of its foot.</param>
    /// <param name="width">0 takes the picture's own.</param>
    public void Plant(AtlasSprite picture, AtlasSprite? snow, Vector2 place, float width)
    {
        var scale = width > 0f ? width / picture.Size.X : 1f;
        var (size, foot) = (picture.Size * scale, width > 0f ? width * FootShare : PlainFoot);
        things.Add((picture, snow, new Rect(place.X - size.X / 2f, place.Y - foot, size.X, size.Y)));
        things.Sort(static (a, b) => b.Place.Y.CompareTo(a.Place.Y));
    }

    protected override void Draw(DrawList list)
    {
        foreach (var (picture, snow, place) in things)
        {
            list.Quad(picture.Texture, Rect.Whole, place, color);
            if (Prop.IsSnowy && snow != null)
                list.Quad(snow.Texture, Rect.Whole, place, color);
        }
    }
}
