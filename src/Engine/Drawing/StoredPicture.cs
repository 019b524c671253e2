namespace Shopvane.Engine;

/// <summary>A picture as the content holds it: its pixels in one piece, followed by those of its smaller sizes.</summary>
internal sealed record StoredPicture(string Kit, long Start, int Width, int Height)
{
    /// <summary>Each has half the width and height of the one before.</summary>
    public const int Sizes = 4;

    /// <summary>What shares a texture has its outermost pixels repeated around it, so that neighbours never shine through.</summary>
    public const int Edge = 4;

    /// <summary>It is so many pixels wide and high, or a multiple, and can be halved without a rest.</summary>
    public const int Step = 1 << Sizes - 1;

    /// <summary>The pixels of all pictures of its kit.</summary>
    public Stream? Open() => Assets.OpenFile("pixels", Kit);
}
