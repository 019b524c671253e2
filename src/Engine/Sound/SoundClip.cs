using System.Buffers.Binary;

namespace Shopvane.Engine;

/// <summary>A sound or piece of music, kept as the OGG file that it is; the device decodes it while it plays.</summary>
public sealed class SoundClip : Asset
{
    /// <summary>In bytes. Longer files are music, which stays on the disk.</summary>
    private const int LargestInMemory = 200_000;

    /// <summary>In bytes. The beginning of a file and its last page are enough to tell how long the sound is.</summary>
    private const int Head = 4096, LargestPage = 65_307;

    private readonly byte[]? file;
    private readonly string? place;

    /// <param name="file">The whole OGG file.</param>
    public SoundClip(byte[] file) : this(file, file, null) { }

    private SoundClip(byte[] measured, byte[]? file, string? place) => (Length, this.file, this.place) = (Measure(measured), file, place);

    /// <summary>In seconds.</summary>
    public float Length { get; }

    public static SoundClip Read(Stream stream)
    {
        var isMusic = stream is FileStream { Length: > LargestInMemory };
        var bytes = new byte[isMusic ? Head + LargestPage : stream.Length];
        if (!isMusic)
        {
            stream.ReadExactly(bytes);
            return new SoundClip(bytes);
        }
        stream.ReadExactly(bytes, 0, Head);
        stream.Seek(-LargestPage, SeekOrigin.End);
        stream.ReadExactly(bytes, Head, LargestPage);
        return new SoundClip(bytes, null, ((FileStream)stream).Name);
    }

    /// <summary>The file from its beginning on. Callable from any thread.</summary>
    public Stream Open() => file is null ? File.OpenRead(place!) : new MemoryStream(file, writable: false);

    /// <summary>The last page tells how many samples there are, the first page how many are played per second.</summary>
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
