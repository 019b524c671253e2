namespace Shopvane.Engine;

/// <summary>A component that draws its object. What it draws is written again in every frame.</summary>
public abstract class Renderer : Component
{
    /// <summary>Among things at the same distance, the one with the higher number is drawn on top.</summary>
    [Authored]
    public int depth;

    [Authored]
    public Color color = Color.White;

    /// <summary>Changes the colours; null changes nothing. Shared until somebody gives this renderer one of its own.</summary>
    public Material? material;

    /// <summary>Called when the list is set up for this object's space.</summary>
    protected internal abstract void Draw(DrawList list);
}
