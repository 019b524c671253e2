/*
 * Goes through the colliders that are switched on, keeps those whose layer mask shares a bit with
 * the wanted layers, and tests each one. First takes the head of the sorted list from All, so it
 * costs as much as All.
 */
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Looks along rays for colliders of chosen layers; there is no length limit.</summary>
public static class Rays
{
    public static RayHit? First(Ray ray, ulong layers = ulong.MaxValue) => All(ray, layers) is [var first, ..] ? first : null;

    /// <summary>Everything that is hit, the nearest first.</summary>
    public static List<RayHit> All(Ray ray, ulong layers = ulong.MaxValue)
    {
        var hits = new List<RayHit>();
        foreach (var collider in Collider.All)
            if ((collider.Owner.Layer.Mask & layers) != 0 && collider.Hit(ray) is { } distance)
                hits.Add(new RayHit(collider, distance, ray.At(distance)));
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    /// <summary>
    /// Measures to the world bounds, so a turned box may be found although its own shape lies
    /// outside the radius.
    /// </summary>
    public static List<Collider> Within(Vector3 center, float radius, ulong layers = ulong.MaxValue)
    {
        var found = new List<Collider>();
        foreach (var collider in Collider.All)
        {
            if ((collider.Owner.Layer.Mask & layers) == 0)
                continue;
            var bounds = collider.WorldBounds;
            // Clamping gives the nearest point of the bounds, or the center itself if inside.
            // Bounds beginning 3 away are still found with radius 3, as 9 <= 9.
            if ((Vector3.Clamp(center, bounds.Min, bounds.Max) - center).LengthSquared() <= radius * radius)
                found.Add(collider);
        }
        return found;
    }
}
