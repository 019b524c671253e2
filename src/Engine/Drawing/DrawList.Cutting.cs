using System.Numerics;

namespace Shopvane.Engine;

public sealed partial class DrawList
{
    private void Write(Texture texture, ReadOnlySpan<Vertex> corners, uint? mode = null)
    {
        if (!IsOutside(corners, out var reachesBehind))
            Put(texture, corners, reachesBehind, !isClipped || IsInside(corners), mode);
    }

    private void Put(Texture texture, ReadOnlySpan<Vertex> corners, bool reachesBehind, bool isInside, uint? mode)
    {
        var area = Rect.Whole;
        if (texture is SharedPicture picture)
            (texture, area) = picture.Place(reachesBehind || picture.IsWhole ? 1f : Scale(picture, corners));
        if (!reachesBehind && isInside)
        {
            Emit(corners[0], corners[1], corners[2], corners.Length == 4 ? corners[3] : corners[2], area, texture, mode);
            return;
        }
        Span<Vertex> cut = stackalloc Vertex[12];
        Span<Vertex> spare = stackalloc Vertex[12];
        corners.CopyTo(cut);
        var count = corners.Length;
        for (var side = reachesBehind ? 0 : 1; side < (isClipped ? 5 : 1) && count > 0; side++)
        {
            count = Cut(cut[..count], spare, side);
            var swap = cut;
            cut = spare;
            spare = swap;
        }
        for (var i = 1; i + 1 < count; i += 2)
            Emit(cut[0], cut[i], cut[i + 1], i + 2 < count ? cut[i + 2] : cut[i + 1], area, texture, mode);
    }

    /// <summary>How many pixels of the screen one pixel of the picture covers, along the side that is stretched least.</summary>
    private float Scale(Texture picture, ReadOnlySpan<Vertex> corners)
    {
        return MathF.Sqrt(MathF.Min(Along(corners[0], corners[1]), Along(corners[1], corners[2])));

        float Along(in Vertex a, in Vertex b) =>
            (OnScreen(b) - OnScreen(a)).LengthSquared() / new Vector2((b.U - a.U) * picture.Width, (b.V - a.V) * picture.Height).LengthSquared();
    }

    /// <summary>Whether a shape lies completely beside the screen or behind a perspective camera.</summary>
    private bool IsOutside(ReadOnlySpan<Vertex> corners, out bool reachesBehind)
    {
        int left = 0, right = 0, below = 0, above = 0, behind = 0;
        foreach (var c in corners)
        {
            behind += c.W < Nearest ? 1 : 0;
            left += c.X < -c.W ? 1 : 0;
            right += c.X > c.W ? 1 : 0;
            below += c.Y < -c.W ? 1 : 0;
            above += c.Y > c.W ? 1 : 0;
        }
        reachesBehind = behind > 0;
        var all = corners.Length;
        var isOutside = left == all || right == all || below == all || above == all || behind == all;
        BesideCount += isOutside ? 1 : 0;
        return isOutside;
    }

    private bool IsInside(ReadOnlySpan<Vertex> corners)
    {
        foreach (var c in corners)
            if (c.X < clipMin.X * c.W || c.X > clipMax.X * c.W || c.Y < clipMin.Y * c.W || c.Y > clipMax.Y * c.W)
                return false;
        return true;
    }

    private int Cut(ReadOnlySpan<Vertex> from, Span<Vertex> to, int side)
    {
        var count = 0;
        for (var i = 0; i < from.Length; i++)
        {
            var (a, b) = (from[i], from[(i + 1) % from.Length]);
            var (da, db) = (Inside(a), Inside(b));
            if (da >= 0f)
                to[count++] = a;
            if (da >= 0f != db >= 0f)
                to[count++] = Between(a, b, da / (da - db));
        }
        return count;

        // The distance from the edge; below 0 outside.
        float Inside(in Vertex v) => side switch
        {
            0 => v.W - Nearest,
            1 => v.X - clipMin.X * v.W,
            2 => clipMax.X * v.W - v.X,
            3 => v.Y - clipMin.Y * v.W,
            _ => clipMax.Y * v.W - v.Y,
        };
    }

    private static Vertex Between(Vertex a, in Vertex b, float t)
    {
        a.X += (b.X - a.X) * t;
        a.Y += (b.Y - a.Y) * t;
        a.W += (b.W - a.W) * t;
        a.U += (b.U - a.U) * t;
        a.V += (b.V - a.V) * t;
        return a;
    }
}
