using System.Buffers.Binary;
using System.IO.Compression;

namespace Shopvane.Engine;

/// <summary>zlib streams in memory. What is unpacked may come from outside, so its size has a limit.</summary>
public static class Zip
{
    public const int Largest = 256 << 20;

    // .NET writes nothing at all for empty input, which no reader accepts as a stream.
    private static readonly byte[] Empty = [0x78, 0x9C, 3, 0, 0, 0, 0, 1];

    public static byte[] Compress(ReadOnlySpan<byte> bytes)
    {
        if (bytes.IsEmpty)
            return [.. Empty];
        var packed = new MemoryStream();
        using (var stream = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            stream.Write(bytes);
        return packed.ToArray();
    }

    /// <exception cref="InvalidDataException">The data is no complete zlib stream, or larger than allowed.</exception>
    public static byte[] Decompress(byte[] packed, int largest = Largest)
    {
        using var stream = new ZLibStream(new MemoryStream(packed, writable: false), CompressionMode.Decompress);
        try
        {
            return Whole(packed, ReadAll(stream, largest));
        }
        catch (IOException e)
        {
            // .NET reports some damage as a failed device, though there is none.
            throw new InvalidDataException(e.Message, e);
        }
    }

    /// <summary>Returns the unpacked bytes if they are complete. .NET doesn't notice that a stream was cut off.</summary>
    /// <exception cref="InvalidDataException">Some bytes are missing.</exception>
    public static byte[] Whole(byte[] packed, byte[] unpacked) =>
        packed.Length >= 6 && BinaryPrimitives.ReadUInt32BigEndian(packed.AsSpan(packed.Length - 4)) == Adler32(unpacked)
            ? unpacked
            : throw new InvalidDataException("The compressed data was cut off");

    /// <exception cref="InvalidDataException">The stream is damaged, or larger than allowed.</exception>
    public static byte[] ReadAll(Stream stream, int largest = Largest)
    {
        var result = new MemoryStream();
        var buffer = new byte[1 << 16];
        for (int count; (count = stream.Read(buffer)) > 0;)
        {
            result.Write(buffer, 0, count);
            if (result.Length > largest)
                throw new InvalidDataException($"More than {largest} bytes were unpacked");
        }
        return result.ToArray();
    }

    private static uint Adler32(ReadOnlySpan<byte> bytes)
    {
        const uint modulus = 65521;
        // This many bytes can be added up before the sums overflow.
        const int run = 5552;
        uint a = 1, b = 0;
        while (bytes.Length > 0)
        {
            var part = bytes[..Math.Min(run, bytes.Length)];
            foreach (var value in part)
            {
                a += value;
                b += a;
            }
            a %= modulus;
            b %= modulus;
            bytes = bytes[part.Length..];
        }
        return b << 16 | a;
    }
}
