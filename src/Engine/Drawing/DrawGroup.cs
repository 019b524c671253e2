namespace Shopvane.Engine;

/// <summary>Changes the look of everything below its object: its alpha, its colours, and what part of it is seen.</summary>
public abstract class DrawGroup : Component
{
    /// <summary>Multiplies with that of the groups above.</summary>
    public abstract float GroupAlpha { get; }

    /// <summary>The visible part in the object's own space; null shows all.</summary>
    public virtual Rect? Clip => null;

    public virtual ColorEffect Effect => ColorEffect.None;
}
