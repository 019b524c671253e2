namespace Shopvane.Engine;

/// <summary>Holds widgets: fades them together and can show only what lies inside a rectangle.</summary>
public class Panel : DrawGroup
{
    public float alpha = 1f;

    /// <summary>Shows only what lies inside.</summary>
    public bool clips;

    /// <summary>The visible part, by its lower left corner and size.</summary>
    public Rect clip;

    [Runtime]
    public ColorEffect effect = ColorEffect.None;

    public override float GroupAlpha => alpha;

    public override Rect? Clip => clips ? clip : null;

    public override ColorEffect Effect => effect;
}
