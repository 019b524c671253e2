namespace Shopvane.Engine;

/// <summary>Pixels for the graphics card: premultiplied RGBA, or one byte of coverage each. Outside of 0 to 1 they repeat.</summary>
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

    /// <summary>One byte a pixel, drawn as white of that coverage.</summary>
    public bool IsMask { get; }

    /// <summary>Top row first. The device drops them after sending what never changes.</summary>
    public byte[]? Pixels { get; set; }

    /// <summary>The pixels of what is read only when it is first shown.</summary>
    internal StoredPicture? Stored { get; init; }

    /// <summary>Rises with every change of the pixels, so that the device sends them again.</summary>
    public int Version { get; private set; }

    /// <summary>The rows that changed since the device last looked.</summary>
    internal (int From, int To) Changed { get; set; }

    /// <summary>What the device keeps for it.</summary>
    internal object? Device { get; set; }

    /// <summary>Stands for plain areas, which need no pixels.</summary>
    public static Texture White => white ??= new Texture(1, 1, null);

    /// <summary>Stands for what the screen shows so far, blurred. The device takes it when it comes to it.</summary>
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
