using System.Buffers.Binary;

namespace Shopvane.Engine;

/// <summary>A sound or piece of music, kept as the OGG file that it is; the device decodes it while it plays.</summary>
public sealed class SoundClip : Asset
{
    public SoundClip(byte[] file)
    {
        File = file;
        Length = Measure(file);
    }

    public byte[] File { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>The last page tells how many samples there are, the first how many go into a second.</summary>
    private static float Measure(ReadOnlySpan<byte> file)
    {
        var header = file.IndexOf("\u0001vorbis"u8);
        var lastPage = file.LastIndexOf("OggS"u8);
        if (!file.StartsWith("OggS"u8) || header < 0 || lastPage + 14 > file.Length || header + 16 > file.Length)
            throw new InvalidDataException("This is no OGG sound");
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file[(header + 12)..]);
        var samples = BinaryPrimitives.ReadInt64LittleEndian(file[(lastPage + 6)..]);
        if (rate <= 0 || samples < 0)
            throw new InvalidDataException("This OGG sound is damaged");
        return (float)((double)samples / rate);
    }
}
