/*
 * Turns lists of 2D points into triangles appended to a Mesh. Smooth only returns a denser list,
 * which can then go to AddStroke, which lays strips and discs, or to AddArea, which cuts the
 * inside into triangles. Both work through a Builder that starts with a copy of what the mesh
 * holds, and the mesh itself changes only when Finish writes everything back.
 */
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Builds flat shapes on the ground from their outlines. Texture coordinates follow the place in the world, in tiles of a given size.</summary>
public static class Shapes
{
    private const int RoundSteps = 16;

    /// <summary>The cosine of the greatest turn that needs no round join.</summary>
    private const float Gentle = 0.9f;

    /// <summary>Adds points so that a smooth curve runs through the given ones.</summary>
    public static List<Vector2> Smooth(IReadOnlyList<Vector2> points, int steps, bool closed)
    {
        if (points.Count < 3)
            return [.. points];
        var curve = new List<Vector2>();
        var count = points.Count;
        // Each span stops short of its end, where the next one starts: 4 points with 5 steps give
        // 20 points when closed, or 15 plus the last point when open.
        for (var i = 0; i < (closed ? count : count - 1); i++)
            for (var s = 0; s < steps; s++)
                curve.Add(Maths.OnCurve(P(i - 1), P(i), P(i + 1), P(i + 2), s / (float)steps).AsVector2());
        if (!closed)
            curve.Add(points[^1]);
        return curve;

        // Indices run from -1 to past the end: a closed curve wraps round, an open one repeats its
        // end points.
        Vector3 P(int i) => (closed ? points[(i + count) % count] : points[Math.Clamp(i, 0, count - 1)]).AsVector3();
    }

    /// <summary>Adds a line of even width with round joins and ends. Its edge fades over the width given as soft.</summary>
    public static void AddStroke(Mesh mesh, IReadOnlyList<Vector2> points, float width, bool closed, float tile, float soft = 0f)
    {
        var build = new Builder(mesh);
        // Half widths: width 1 with soft 0.2 is solid up to 0.4 from the middle and gone at 0.6.
        var (inner, outer) = (MathF.Max(width - soft, 0f) / 2f, (width + soft) / 2f);
        // Drops a point within 0.0001 of the one before, because Side would normalise a zero
        // length and give NaN.
        var line = points.Where((p, i) => i == 0 || Vector2.DistanceSquared(p, points[i - 1]) > 1e-8f).ToList();
        // An outline may repeat its first point at the end, which would leave the closing piece
        // without length.
        if (closed && line.Count > 1 && Vector2.DistanceSquared(line[0], line[^1]) < 1e-8f)
            line.RemoveAt(line.Count - 1);
        var count = line.Count;
        for (var i = 0; i < count; i++)
        {
            if (Bend(i) is null)
                Disc(line[i]);
            if (i + 1 == count && !closed)
                break;
            var next = (i + 1) % count;
            var side = Side(line[i], line[next]);
            // Without a shared edge the piece ends square, and the disc at that point fills the
            // gap.
            var (from, to) = (Bend(i) ?? side, Bend(next) ?? side);
            if (inner > 0f)
                build.Strip(line[i], line[next], from, to, -inner, inner, 1f, 1f);
            if (soft > 0f)
            {
                build.Strip(line[i], line[next], from, to, inner, outer, 1f, 0f);
                build.Strip(line[i], line[next], from, to, -outer, -inner, 0f, 1f);
            }
        }
        build.Finish(tile);

        // Where the line hardly turns, both pieces share an edge; a sharper turn needs a round join.
        Vector2? Bend(int i)
        {
            if (!closed && (i == 0 || i == count - 1))
                return null;
            var (before, after) = (Side(line[(i + count - 1) % count], line[i]), Side(line[i], line[(i + 1) % count]));
            // The divisor makes the result reach exactly 1 along both normals, which keeps the
            // width even through the bend. At a dot product of 0.9 its length is about 1.03.
            return Vector2.Dot(before, after) < Gentle ? null : (before + after) / (1f + Vector2.Dot(before, after));
        }

        void Disc(Vector2 center)
        {
            for (var k = 0; k < RoundSteps; k++)
            {
                var (a, b) = (Way(k), Way(k + 1));
                build.Triangle(center, center + a * inner, center + b * inner);
                // Both ends sit at the centre and only the directions differ, so the strip becomes
                // a piece of a ring.
                if (soft > 0f)
                    build.Strip(center, center, a, b, inner, outer, 1f, 0f);
            }
        }

        static Vector2 Way(int k)
        {
            var (sin, cos) = MathF.SinCos(k * MathF.Tau / RoundSteps);
            return new Vector2(cos, sin);
        }
    }

    /// <summary>Adds the area inside an outline, which must not cross itself.</summary>
    public static void AddArea(Mesh mesh, IReadOnlyList<Vector2> outline, float tile)
    {
        var build = new Builder(mesh);
        var turn = 0f;
        // Sums to twice the signed area: (0,0), (1,0), (1,1), (0,1) gives 2, the reverse order -2.
        // IsEar relies on the positive direction, hence the reversal below.
        for (var i = 0; i < outline.Count; i++)
            turn += Cross(outline[i], outline[(i + 1) % outline.Count]);
        var left = Enumerable.Range(0, outline.Count).ToList();
        if (turn < 0f)
            left.Reverse();
        // Ear clipping: cuts off one triangle after another.
        for (var tries = 0; left.Count > 2 && tries < left.Count;)
        {
            var (a, b, c) = (left[tries % left.Count], left[(tries + 1) % left.Count], left[(tries + 2) % left.Count]);
            if (!IsEar(outline, left, a, b, c))
            {
                // Counts failures in a row; once every remaining corner has failed, the loop ends
                // and the rest stays unfilled.
                tries++;
                continue;
            }
            build.Triangle(outline[a], outline[b], outline[c]);
            // Removes only the tip b, so tries must still hold the value that found the ear.
            left.RemoveAt((tries + 1) % left.Count);
            tries = 0;
        }
        build.Finish(tile);
    }

    private static bool IsEar(IReadOnlyList<Vector2> outline, List<int> left, int a, int b, int c)
    {
        var (pa, pb, pc) = (outline[a], outline[b], outline[c]);
        // A corner that bends inwards or runs straight can't be cut off.
        if (Cross(pb - pa, pc - pb) <= 0f)
            return false;
        foreach (var i in left)
        {
            if (i == a || i == b || i == c)
                continue;
            var p = outline[i];
            // A point on the border counts as inside and blocks the ear.
            if (Cross(pb - pa, p - pa) >= 0f && Cross(pc - pb, p - pb) >= 0f && Cross(pa - pc, p - pc) >= 0f)
                return false;
        }
        return true;
    }

    /// <summary>
    /// The unit normal to the left of the way from a to b: going along +X gives (0, 1).
    /// </summary>
    private static Vector2 Side(Vector2 a, Vector2 b) => Vector2.Normalize(new Vector2(a.Y - b.Y, b.X - a.X));

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private sealed class Builder(Mesh mesh)
    {
        private readonly List<Vector3> corners = [.. mesh.vertices];
        private readonly List<Color> colors = [.. mesh.colors];
        private readonly List<int> triangles = [.. mesh.triangles];

        public void Triangle(Vector2 a, Vector2 b, Vector2 c)
        {
            triangles.AddRange(corners.Count, corners.Count + 1, corners.Count + 2);
            Add(a, 1f);
            Add(b, 1f);
            Add(c, 1f);
        }

        /// <summary>Adds a strip along a line, between two distances beside it.</summary>
        public void Strip(Vector2 a, Vector2 b, Vector2 sideA, Vector2 sideB, float near, float far, float alphaNear, float alphaFar)
        {
            var first = corners.Count;
            triangles.AddRange(first, first + 1, first + 2, first, first + 2, first + 3);
            Add(a + sideA * far, alphaFar);
            Add(b + sideB * far, alphaFar);
            Add(b + sideB * near, alphaNear);
            Add(a + sideA * near, alphaNear);
        }

        public void Finish(float tile)
        {
            (mesh.vertices, mesh.colors, mesh.triangles) = ([.. corners], [.. colors], [.. triangles]);
            // Corners that the mesh had before get new coordinates too. With tile 2, a corner at X
            // 3, Z 5 gets (1.5, 2.5).
            mesh.uv = [.. corners.Select(c => new Vector2(c.X, c.Z) / tile)];
        }

        private void Add(Vector2 place, float alpha)
        {
            corners.Add(new Vector3(place.X, 0f, place.Y));
            colors.Add(Color.White.WithAlpha(alpha));
        }
    }
}
