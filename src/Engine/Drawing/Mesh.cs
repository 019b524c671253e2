using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// A shape of triangles as plain data that can be changed at any time. Colours and texture
/// coordinates are optional; texture coordinates start at the lower left corner.
/// </summary>
public sealed class Mesh : Asset
{
    public Vector3[] vertices = [];
    public Vector2[] uv = [];
    public Color[] colors = [];

    /// <summary>The indices of three vertices for each triangle.</summary>
    public int[] triangles = [];

    public Bounds Bounds
    {
        get
        {
            if (vertices.Length == 0)
                return default;
            var (min, max) = (vertices[0], vertices[0]);
            foreach (var v in vertices)
                (min, max) = (Vector3.Min(min, v), Vector3.Max(max, v));
            return new Bounds((min + max) / 2f, max - min);
        }
    }

    public void Clear()
    {
        vertices = [];
        uv = [];
        colors = [];
        triangles = [];
    }

    public Mesh Copy() => new()
    {
        AssetPath = AssetPath,
        vertices = [.. vertices],
        uv = [.. uv],
        colors = [.. colors],
        triangles = [.. triangles],
    };

    /// <summary>Adds another mesh, moved by the matrix. Where only one of them has colours or texture coordinates, the other gets white and zero.</summary>
    public void Append(Mesh other, in Matrix4x4 transform)
    {
        var first = vertices.Length;
        var moved = new Vector3[other.vertices.Length];
        for (var i = 0; i < moved.Length; i++)
            moved[i] = Vector3.Transform(other.vertices[i], transform);
        uv = Joined(uv, first, other.uv, moved.Length, default);
        colors = Joined(colors, first, other.colors, moved.Length, Color.White);
        vertices = [.. vertices, .. moved];
        triangles = [.. triangles, .. other.triangles.Select(t => t + first)];
    }

    private static T[] Joined<T>(T[] a, int countA, T[] b, int countB, T missing)
    {
        if (a.Length == 0 && b.Length == 0)
            return [];
        var all = new T[countA + countB];
        Array.Fill(all, missing);
        a.AsSpan(0, Math.Min(a.Length, countA)).CopyTo(all);
        b.AsSpan(0, Math.Min(b.Length, countB)).CopyTo(all.AsSpan(countA));
        return all;
    }
}
