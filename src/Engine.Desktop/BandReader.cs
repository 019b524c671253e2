using System.Buffers.Binary;
using K4os.Compression.LZ4;

namespace Shopvane.Engine.Desktop;

/// <summary>Unpacks the pixels of stored pictures, one band after another.</summary>
internal sealed class BandReader
{
    private readonly byte[] packed = new byte[LZ4Codec.MaximumOutputSize(StoredPicture.LongestBand)];

    /// <summary>Begins with the pixels of the last band that was read.</summary>
    public byte[] Pixels { get; } = new byte[StoredPicture.LongestBand];

    /// <summary>False if the file is damaged, because the band doesn't have exactly this many bytes.</summary>
    public bool Read(Stream kit, int bytes) =>
        ReadLength(kit) is { } length
        && TryRead(kit, packed.AsSpan(0, length))
        && LZ4Codec.Decode(packed.AsSpan(0, length), Pixels) == bytes;

    public bool Skip(Stream kit)
    {
        if (ReadLength(kit) is not { } length)
            return false;
        kit.Position += length;
        return true;
    }

    private int? ReadLength(Stream kit)
    {
        Span<byte> length = stackalloc byte[sizeof(int)];
        return TryRead(kit, length)
            && BinaryPrimitives.ReadInt32LittleEndian(length) is var number && number >= 0 && number <= packed.Length ? number : null;
    }

    /// <summary>False where the file ends, or the disk fails.</summary>
    private static bool TryRead(Stream kit, Span<byte> bytes)
    {
        try
        {
            return kit.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) == bytes.Length;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
