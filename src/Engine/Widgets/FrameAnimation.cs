namespace Shopvane.Engine;

/// <summary>Shows one after another all pictures of a kit whose names begin alike.</summary>
public class FrameAnimation : Component
{
    public string prefix = "";
    public float framesPerSecond = 12f;
    public bool loops = true;

    private string[] names = [];
    private float time;

    public override void Awake()
    {
        if (Get<Sprite>() is { } sprite && Assets.Load<Atlas>(sprite.AtlasName) is { } atlas)
            names = [.. atlas.Names.Where(n => n.StartsWith(prefix, StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal)];
    }

    public override void Update()
    {
        if (names.Length == 0)
            return;
        time += Clock.UnscaledDelta;
        var frame = (int)(time * framesPerSecond);
        if (frame >= names.Length && !loops)
            Enabled = false;
        Get<Sprite>()!.SpriteName = names[loops ? frame % names.Length : Math.Min(frame, names.Length - 1)];
    }
}
