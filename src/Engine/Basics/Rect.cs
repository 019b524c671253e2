using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A rectangle by its minimum corner and size.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    /// <summary>A whole picture, in coordinates from 0 to 1 with the top at 0.</summary>
    public static Rect Whole => new(0f, 0f, 1f, 1f);

    public float MaxX => X + Width;
    public float MaxY => Y + Height;
    public Vector2 Center => new(X + Width / 2f, Y + Height / 2f);

    public static Rect Around(Vector2 center, Vector2 size) => new(center.X - size.X / 2f, center.Y - size.Y / 2f, size.X, size.Y);

    public bool Contains(Vector2 point) => point.X >= X && point.X < MaxX && point.Y >= Y && point.Y < MaxY;

    public bool Overlaps(Rect other) => other.X < MaxX && other.MaxX > X && other.Y < MaxY && other.MaxY > Y;

    public Rect Intersect(Rect other)
    {
        var x = MathF.Max(X, other.X);
        var y = MathF.Max(Y, other.Y);
        return new Rect(x, y, MathF.Max(0f, MathF.Min(MaxX, other.MaxX) - x), MathF.Max(0f, MathF.Min(MaxY, other.MaxY) - y));
    }
}
