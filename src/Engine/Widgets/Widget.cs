using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// Part of the interface. Scale is size: a widget is a unit square, and its object's local scale is the size of its body in UI
/// units (a label's is its text size). Code reads, writes and tweens that scale.
/// </summary>
public abstract class Widget : Renderer
{
    public Pivot pivot;

    public float Alpha
    {
        get => color.A;
        set => color = color.WithAlpha(value);
    }

    /// <summary>The body in the object's own space.</summary>
    public virtual Rect Body
    {
        get
        {
            var share = pivot.Share();
            return new Rect(-share.X, -share.Y, 1f, 1f);
        }
    }

    /// <summary>The current size in UI units.</summary>
    protected Vector2 Size => new(MathF.Max(1e-4f, MathF.Abs(Owner.LocalScale.X)), MathF.Max(1e-4f, MathF.Abs(Owner.LocalScale.Y)));
}
