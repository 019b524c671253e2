using System.Numerics;

namespace Shopvane.Engine;

/// <summary>An axis-aligned box by its centre and size.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Size)
{
    public Vector3 Extents => Size / 2f;
    public Vector3 Min => Center - Extents;
    public Vector3 Max => Center + Extents;

    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2f, max - min);

    public Bounds Including(Vector3 point) => FromCorners(Vector3.Min(Min, point), Vector3.Max(Max, point));

    /// <summary>True also for boxes that only share a side: parts of the interface have no depth.</summary>
    public bool Touches(Bounds other)
    {
        Vector3 apart = Vector3.Abs(Center - other.Center), reach = Extents + other.Extents;
        return apart.X <= reach.X && apart.Y <= reach.Y && apart.Z <= reach.Z;
    }
}
