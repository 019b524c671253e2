namespace Shopvane;

/// <summary>A cubic curve. The two inner values are offsets from the ends.</summary>
public readonly record struct Bezier(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
{
    public Vector3 GetPointAtTime(float t)
    {
        var c = 3f * p1;
        var b = 3f * (p3 + p2 - (p0 + p1)) - c;
        var a = p3 - p0 - c - b;
        return p0 + ((a * t + b) * t + c) * t;
    }
}
