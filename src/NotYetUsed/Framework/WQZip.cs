using System.IO.Compression;
using System.Text;

namespace Shopvane;

/// <summary>Packs and unpacks whole arrays, texts and files, at once.</summary>
public static class WQZip
{
    /// <exception cref="InvalidDataException">The data can't be unpacked.</exception>
    public static byte[] ConvertBytesZlib(byte[] data, CompressionMode compressionMode) => compressionMode switch
    {
        CompressionMode.Compress => Zip.Compress(data),
        CompressionMode.Decompress => Zip.Decompress(data),
        _ => throw new NotImplementedException(),
    };

    public static byte[] ConvertBytesGZip(byte[] data, CompressionMode compressionMode)
    {
        if (compressionMode == CompressionMode.Decompress)
            return Zip.ReadAll(new GZipStream(new MemoryStream(data, writable: false), CompressionMode.Decompress));
        if (compressionMode != CompressionMode.Compress)
            throw new NotImplementedException();
        var packed = new MemoryStream();
        using (var stream = new GZipStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            stream.Write(data);
        return packed.ToArray();
    }

    public static string StringToZlibThenBase64(string input) => Convert.ToBase64String(Zip.Compress(Encoding.UTF8.GetBytes(input)));

    public static string StringFromBase64ThenZlib(string input) => Encoding.UTF8.GetString(Zip.Decompress(Convert.FromBase64String(input)));

    /// <summary>Writes the whole file or nothing. Both paths may be the same.</summary>
    public static void ConvertFileZlib(string inputFilePath, string outputFilePath, CompressionMode compressionMode) =>
        AtomicFile.Write(outputFilePath, ConvertBytesZlib(File.ReadAllBytes(inputFilePath), compressionMode));

    /// <summary>Unpacks a file into a temporary one, which is only there while the action runs.</summary>
    public static void TemporarilyDecompressZlib(string filePath, Action<FileInfo> action)
    {
        var unpacked = Path.GetTempFileName();
        try
        {
            ConvertFileZlib(filePath, unpacked, CompressionMode.Decompress);
            action(new FileInfo(unpacked));
        }
        finally
        {
            File.Delete(unpacked);
        }
    }
}
