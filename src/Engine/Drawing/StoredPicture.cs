namespace Shopvane.Engine;

/// <summary>
/// A picture as the content holds it: its pixels, followed by those of its smaller sizes. Each size lies there in bands of whole rows,
/// and each band is the number of its packed bytes, then these.
/// </summary>
internal sealed record StoredPicture(string Kit, long Start, int Width, int Height)
{
    /// <summary>Each has half the width and height of the one before.</summary>
    public const int Sizes = 4;

    /// <summary>What shares a texture has its outermost pixels repeated around it, so that neighbours never shine through.</summary>
    public const int Edge = 4;

    /// <summary>It is so many pixels wide and high, or a multiple, and can be halved without a rest.</summary>
    public const int Step = 1 << Sizes - 1;

    /// <summary>So many bytes of pixels make the longest band.</summary>
    public const int LongestBand = 1 << 20;

    /// <summary>How many rows of so many pixels make a band; the last one of a picture may have fewer.</summary>
    public static int RowsInBand(int width) => LongestBand / (width * 4);

    /// <summary>The pixels of all pictures of its kit.</summary>
    public Stream? Open() => Assets.OpenFile("pixels", Kit);
}
