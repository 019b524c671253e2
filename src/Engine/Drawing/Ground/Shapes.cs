using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Flat shapes on the ground from their outlines. Places in the texture are those in the world, in tiles of a given size.</summary>
public static class Shapes
{
    private const int RoundSteps = 16;

    /// <summary>More points on a smooth curve through all of these.</summary>
    public static List<Vector2> Smooth(IReadOnlyList<Vector2> points, int steps, bool closed)
    {
        if (points.Count < 3)
            return [.. points];
        var curve = new List<Vector2>();
        var count = points.Count;
        Vector2 P(int i) => closed ? points[(i + count) % count] : points[Math.Clamp(i, 0, count - 1)];
        for (var i = 0; i < (closed ? count : count - 1); i++)
            for (var s = 0; s < steps; s++)
            {
                var t = s / (float)steps;
                var (a, b, c, d) = (P(i - 1), P(i), P(i + 1), P(i + 2));
                curve.Add(0.5f * (2f * b + (c - a) * t + (2f * a - 5f * b + 4f * c - d) * t * t + (3f * b - a - 3f * c + d) * t * t * t));
            }
        if (!closed)
            curve.Add(points[^1]);
        return curve;
    }

    /// <summary>A line of even width with round joins and ends.</summary>
    public static void AddStroke(Mesh mesh, IReadOnlyList<Vector2> points, float width, bool closed, float tile)
    {
        var corners = new List<Vector3>(mesh.vertices);
        var triangles = new List<int>(mesh.triangles);
        var half = width / 2f;
        for (var i = 0; i < points.Count; i++)
        {
            Disc(points[i]);
            if (i + 1 == points.Count && !closed)
                break;
            var (a, b) = (points[i], points[(i + 1) % points.Count]);
            var way = b - a;
            if (way.LengthSquared() < 1e-8f)
                continue;
            var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * half;
            var first = corners.Count;
            corners.AddRange(Flat(a + side), Flat(b + side), Flat(b - side), Flat(a - side));
            triangles.AddRange(first, first + 1, first + 2, first, first + 2, first + 3);
        }
        Finish(mesh, corners, triangles, tile);

        void Disc(Vector2 center)
        {
            var first = corners.Count;
            for (var k = 0; k < RoundSteps; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / RoundSteps);
                corners.Add(Flat(center + new Vector2(cos, sin) * half));
                if (k > 1)
                    triangles.AddRange(first, first + k - 1, first + k);
            }
        }
    }

    /// <summary>What lies inside an outline, which must not cross itself.</summary>
    public static void AddArea(Mesh mesh, IReadOnlyList<Vector2> outline, float tile)
    {
        var corners = new List<Vector3>(mesh.vertices);
        var triangles = new List<int>(mesh.triangles);
        var first = corners.Count;
        foreach (var point in outline)
            corners.Add(Flat(point));
        var turn = 0f;
        for (var i = 0; i < outline.Count; i++)
            turn += Cross(outline[i], outline[(i + 1) % outline.Count]);
        var left = Enumerable.Range(0, outline.Count).ToList();
        if (turn < 0f)
            left.Reverse();
        // Ears are cut off one by one.
        for (var tries = 0; left.Count > 2 && tries < left.Count;)
        {
            var (a, b, c) = (left[tries % left.Count], left[(tries + 1) % left.Count], left[(tries + 2) % left.Count]);
            if (!IsEar(outline, left, a, b, c))
            {
                tries++;
                continue;
            }
            triangles.AddRange(first + a, first + b, first + c);
            left.RemoveAt((tries + 1) % left.Count);
            tries = 0;
        }
        Finish(mesh, corners, triangles, tile);
    }

    private static bool IsEar(IReadOnlyList<Vector2> outline, List<int> left, int a, int b, int c)
    {
        var (pa, pb, pc) = (outline[a], outline[b], outline[c]);
        if (Cross(pb - pa, pc - pb) <= 0f)
            return false;
        foreach (var i in left)
        {
            if (i == a || i == b || i == c)
                continue;
            var p = outline[i];
            if (Cross(pb - pa, p - pa) >= 0f && Cross(pc - pb, p - pb) >= 0f && Cross(pa - pc, p - pc) >= 0f)
                return false;
        }
        return true;
    }

    private static void Finish(Mesh mesh, List<Vector3> corners, List<int> triangles, float tile)
    {
        (mesh.vertices, mesh.triangles) = ([.. corners], [.. triangles]);
        mesh.uv = [.. corners.Select(c => new Vector2(c.X, c.Z) / tile)];
    }

    private static Vector3 Flat(Vector2 p) => new(p.X, 0f, p.Y);

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
