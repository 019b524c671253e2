namespace Shopvane.Engine;

/// <summary>A component that draws its object. What it draws is written anew in every frame.</summary>
public abstract class Renderer : Component
{
    /// <summary>Among things at the same distance the deeper number is drawn over the others.</summary>
    [Authored]
    public int depth;

    [Authored]
    public Color color = Color.White;

    /// <summary>Changes the colours; null changes nothing. Shared until somebody gives this renderer one of its own.</summary>
    public Material? material;

    /// <summary>The list stands in this object's space when it calls.</summary>
    protected internal abstract void Draw(DrawList list);
}
