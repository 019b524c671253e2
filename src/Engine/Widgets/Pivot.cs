using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Which point of a widget lies on its object's place.</summary>
public enum Pivot
{
    Center,
    Left,
    Right,
    Top,
    Bottom,
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight,
}

public static class Pivots
{
    /// <summary>The point that a pivot stands for, as shares of width and height from the lower left corner.</summary>
    public static Vector2 Share(this Pivot pivot) => pivot switch
    {
        Pivot.Left => new Vector2(0f, 0.5f),
        Pivot.Right => new Vector2(1f, 0.5f),
        Pivot.Top => new Vector2(0.5f, 1f),
        Pivot.Bottom => new Vector2(0.5f, 0f),
        Pivot.TopLeft => new Vector2(0f, 1f),
        Pivot.TopRight => new Vector2(1f, 1f),
        Pivot.BottomLeft => Vector2.Zero,
        Pivot.BottomRight => new Vector2(1f, 0f),
        _ => new Vector2(0.5f, 0.5f),
    };
}
