namespace Shopvane.Engine;

/// <summary>Changes the look of everything below its object: its alpha, its colours, and what part of it is seen.</summary>
public abstract class DrawGroup : Component
{
    /// <summary>Multiplied with the alpha of the groups above.</summary>
    public abstract float GroupAlpha { get; }

    /// <summary>The visible part in the object's own space; null shows all.</summary>
    public virtual Rect? Clip => null;

    public virtual ColorEffect Effect => ColorEffect.None;

    /// <summary>The light that falls on the group, multiplied with that of the camera. It doesn't change things that float or glow.</summary>
    public virtual Color Shade => Color.White;
}
