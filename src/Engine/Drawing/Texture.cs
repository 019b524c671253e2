namespace Shopvane.Engine;

/// <summary>Pixels for the graphics card: premultiplied RGBA, or one byte of coverage each. Coordinates beyond 0 to 1 repeat the texture.</summary>
public class Texture : Asset
{
    private static Texture? white;

    public Texture(int width, int height, byte[]? pixels, bool isMask = false)
    {
        Width = width;
        Height = height;
        Pixels = pixels;
        IsMask = isMask;
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>One byte per pixel, drawn as white of that opacity.</summary>
    public bool IsMask { get; }

    /// <summary>Top row first. Once they are sent, the device drops the pixels of a texture that never changes.</summary>
    public byte[]? Pixels { get; set; }

    /// <summary>Where the pixels are stored, for a picture that is only read when it is first shown.</summary>
    internal StoredPicture? Stored { get; init; }

    /// <summary>Rises with every change of the pixels, so that the device sends them again.</summary>
    public int Version { get; private set; }

    /// <summary>The rows that changed since the device last looked.</summary>
    internal (int From, int To) Changed { get; set; }

    /// <summary>What the device keeps for this texture.</summary>
    internal object? Device { get; set; }

    /// <summary>Stands for plain areas, which need no pixels.</summary>
    public static Texture White => white ??= new Texture(1, 1, null);

    /// <summary>Stands for a blurred copy of what the screen shows so far. The device makes the copy when it gets to this texture.</summary>
    public static Texture Backdrop { get; } = new(1, 1, null);

    internal uint Mode => IsMask ? Vertex.Letter : ReferenceEquals(this, white) ? Vertex.Plain : Vertex.Picture;

    public void Touch(int fromRow, int toRow)
    {
        Changed = Changed.To > Changed.From
            ? (Math.Min(Changed.From, fromRow), Math.Max(Changed.To, toRow))
            : (fromRow, toRow);
        Version++;
    }
}
