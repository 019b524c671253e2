using System.Text;

namespace Shopvane;

/// <summary>
/// How saved files look on the disk: a fixed header, then every byte inverted. Saves also hide a marker in their compressed
/// stream and fold its two header bytes into one. This keeps the curious away, not attackers.
/// </summary>
public static class BlobScramble
{
    private static readonly byte[] Header = "SHOPVANE-SAVE-01\n"u8.ToArray();
    private static readonly byte[] Marker = Encoding.ASCII.GetBytes("9b1d6e0f42c85a73d4e9078b3f61ca2557f80c6be1934da2b60e7c18f3952ad4");

    /// <summary>Returns the header and the inverted bytes.</summary>
    public static byte[] doEncrypt(byte[] data)
    {
        var result = new byte[Header.Length + data.Length];
        Header.CopyTo(result, 0);
        for (var i = 0; i < data.Length; i++)
            result[Header.Length + i] = (byte)~data[i];
        return result;
    }

    public static byte[] doDecode(byte[] data)
    {
        if (data.Length < Header.Length)
            throw new InvalidDataException("The file is too short");
        var result = data[Header.Length..];
        for (var i = 0; i < result.Length; i++)
            result[i] = (byte)~result[i];
        return result;
    }

    /// <summary>Turns a compressed stream into the content of a save file, which lacks the header's first byte.</summary>
    public static byte[] Encode(byte[] compressed)
    {
        var folded = (byte[])compressed.Clone();
        folded[1] = Fold(compressed);
        return doEncrypt(Mangle(folded))[1..];
    }

    /// <exception cref="InvalidDataException">The file is no save.</exception>
    public static byte[] Decode(byte[] file)
    {
        var compressed = Unmangle(doDecode([0, .. file]));
        if (compressed.Length < 2)
            throw new InvalidDataException("The file is too short");
        Unfold(compressed[1]).CopyTo(compressed, 0);
        return compressed;
    }

    /// <summary>Packs the window size and the level from a stream's header into one byte.</summary>
    public static byte Fold(byte[] normal) => (byte)(normal[1] >> 1 & 0x70 | normal[0] >> 4);

    public static byte[] Unfold(byte folded)
    {
        var first = (folded & 0x0F) * 16 + 8;
        var second = (folded & 0x70) << 1;
        var rest = (first * 256 + second) % 31;
        return [(byte)first, (byte)(second + (rest == 0 ? 0 : 31 - rest))];
    }

    private static byte[] Mangle(byte[] data)
    {
        var at = MarkerPlace(data.Length + Marker.Length);
        return [.. data.AsSpan(0, at), .. Marker, .. data.AsSpan(at)];
    }

    private static byte[] Unmangle(byte[] data)
    {
        var at = MarkerPlace(data.Length);
        return at >= 0 && data.AsSpan(at).StartsWith(Marker) ? [.. data.AsSpan(0, at), .. data.AsSpan(at + Marker.Length)] : data;
    }

    private static int MarkerPlace(int markedLength) => Math.Min((int)(2L * markedLength / 3), markedLength - Marker.Length);
}
