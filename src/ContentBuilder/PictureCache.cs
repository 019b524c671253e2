using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Shopvane.ContentBuilder;

/// <summary>Keeps drawn pictures by the hash of what they were drawn from. All builds that name the same folder share them.</summary>
internal sealed class PictureCache
{
    // Raise this when the drawing itself changes.
    private const string Version = "1";

    private readonly string folder;

    public PictureCache(string folder)
    {
        this.folder = Path.GetFullPath(folder);
        Directory.CreateDirectory(this.folder);
    }

    public static string Hash(ReadOnlySpan<byte> source, string settings)
    {
        using var sha = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        sha.AppendData(Encoding.UTF8.GetBytes($"{Version}|{settings}|"));
        sha.AppendData(source);
        return Convert.ToHexStringLower(sha.GetHashAndReset().AsSpan(0, 16));
    }

    public Picture Get(string hash, Func<Picture> draw)
    {
        var file = Path.Combine(folder, hash[..2], hash);
        if (File.Exists(file))
            try
            {
                return Read(file);
            }
            catch (Exception e) when (e is InvalidDataException or IOException)
            {
                // A damaged file is drawn again.
            }
        var picture = draw();
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var temporary = $"{file}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}";
        Write(temporary, picture);
        File.Move(temporary, file, overwrite: true);
        return picture;
    }

    private static Picture Read(string file)
    {
        using var stream = File.OpenRead(file);
        using var reader = new BinaryReader(stream);
        var (width, height) = (reader.ReadInt32(), reader.ReadInt32());
        if (width is <= 0 or > 16384 || height is <= 0 or > 16384)
            throw new InvalidDataException(file);
        var pixels = new byte[width * height * 4];
        using var unpacked = new ZLibStream(stream, CompressionMode.Decompress);
        unpacked.ReadExactly(pixels);
        return new Picture(width, height, pixels);
    }

    private static void Write(string file, Picture picture)
    {
        using var stream = File.Create(file);
        using var writer = new BinaryWriter(stream);
        writer.Write(picture.Width);
        writer.Write(picture.Height);
        writer.Flush();
        using var packed = new ZLibStream(stream, CompressionLevel.Fastest);
        packed.Write(picture.Pixels);
    }
}
