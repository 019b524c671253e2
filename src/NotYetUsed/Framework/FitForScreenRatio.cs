namespace Shopvane;

/// <summary>Gives its object the place and size for the shape of the screen, once. Without an entry for that shape nothing changes.</summary>
public class FitForScreenRatio : Component
{
    private const int TabletHeight = 720;

    private static readonly Vector2 Tablet = new(4f, 3f), Wide = new(2f, 1f), Usual = new(16f, 9f);

    public List<RatioScreen> list = [];

    public override void Start()
    {
        if (list.Find(static entry => entry.ratio == Shape(Screen.Width, Screen.Height)) is not { } entry)
            return;
        Owner.LocalPosition = entry.pos;
        Owner.LocalScale = entry.scale;
    }

    internal static Vector2 Shape(int width, int height)
    {
        var share = height / (float)width;
        if (height > TabletHeight && share > 0.7f)
            return Tablet;
        return share <= 0.5f ? Wide : share <= 0.5625f ? Usual : Tablet;
    }
}
