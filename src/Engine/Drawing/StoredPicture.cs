namespace Shopvane.Engine;

/// <summary>
/// A picture as the content stores it: its pixels, followed by those of its smaller sizes. Each size is divided
/// into bands of whole rows, and each band begins with the number of its packed bytes.
/// </summary>
internal sealed record StoredPicture(string Kit, long Start, int Width, int Height)
{
    /// <summary>Each size has half the width and height of the one before.</summary>
    public const int Sizes = 4;

    /// <summary>
    /// Pictures that share a texture are surrounded by copies of their outermost pixels, this many wide, so that neighbours never shine through.
    /// </summary>
    public const int Edge = 4;

    /// <summary>Width and height are multiples of this, so that they can be halved without a remainder.</summary>
    public const int Step = 1 << Sizes - 1;

    /// <summary>The largest number of pixel bytes in a band.</summary>
    public const int LongestBand = 1 << 20;

    /// <summary>How many rows of this width make a band; the last band of a picture may have fewer.</summary>
    public static int RowsInBand(int width) => LongestBand / (width * 4);

    /// <summary>
    /// Opens the pixels of all pictures in its kit. Null when the file is out of reach, for example because the game was moved or updated while it runs: the
    /// player then misses some pictures, but can still save.
    /// </summary>
    public Stream? Open()
    {
        try
        {
            return Assets.OpenFile("pixels", Kit);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"{Kit}: {e.Message}");
            return null;
        }
    }
}
