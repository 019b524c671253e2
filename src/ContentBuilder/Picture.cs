using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>Premultiplied RGBA pixels.</summary>
internal sealed record Picture(int Width, int Height, byte[] Pixels)
{
    /// <summary>
    /// Surrounds the picture with copies of its outermost pixels. On the right and below there are more if it could not be halved evenly otherwise.
    /// </summary>
    public Picture WithEdge()
    {
        var (width, height) = (Whole(Width + 2 * StoredPicture.Edge), Whole(Height + 2 * StoredPicture.Edge));
        var larger = new Picture(width, height, new byte[width * height * 4]);
        for (var y = 0; y < height; y++)
        {
            var from = Row(Math.Clamp(y - StoredPicture.Edge, 0, Height - 1));
            var to = larger.Row(y);
            from.CopyTo(to[(StoredPicture.Edge * 4)..]);
            for (var x = 0; x < StoredPicture.Edge; x++)
                from[..4].CopyTo(to[(x * 4)..]);
            for (var x = StoredPicture.Edge + Width; x < width; x++)
                from[^4..].CopyTo(to[(x * 4)..]);
        }
        return larger;
    }

    /// <summary>The picture at half its width and height.</summary>
    public Picture Half()
    {
        var half = new Picture(Width / 2, Height / 2, new byte[(Width / 2) * (Height / 2) * 4]);
        for (var y = 0; y < half.Height; y++)
        {
            var above = Row(2 * y);
            var below = Row(2 * y + 1);
            var to = half.Row(y);
            for (var i = 0; i < to.Length; i++)
            {
                var from = i / 4 * 8 + i % 4;
                to[i] = (byte)((above[from] + above[from + 4] + below[from] + below[from + 4] + 2) / 4);
            }
        }
        return half;
    }

    private Span<byte> Row(int y) => Pixels.AsSpan(y * Width * 4, Width * 4);

    private static int Whole(int size) => (size + StoredPicture.Step - 1) / StoredPicture.Step * StoredPicture.Step;
}
