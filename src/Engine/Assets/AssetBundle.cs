using System.IO.Compression;

namespace Shopvane.Engine;

/// <summary>A zip archive laid out like the content folder. While it is loaded, its files take precedence over the packed ones.</summary>
public sealed class AssetBundle : AssetSource
{
    private const long LargestFile = 256L << 20;

    private readonly ZipArchive archive;

    private AssetBundle(string name, ZipArchive archive)
    {
        Name = name;
        this.archive = archive;
        foreach (var entry in archive.Entries)
            if (!entry.FullName.EndsWith('/'))
                Add(entry.FullName);
    }

    /// <summary>The first bytes of every bundle file.</summary>
    public static ReadOnlySpan<byte> Signature => "PK\u0003\u0004"u8;

    public string Name { get; }

    /// <summary>Such a bundle is searched for scenes only; all others are searched for everything but scenes.</summary>
    public bool IsForScenes { get; init; }

    /// <summary>Opens a bundle file. Null, with one line in the log, when it is missing or damaged.</summary>
    public static AssetBundle? Load(string file, bool isForScenes) => Load(Path.GetFileName(file), () => ZipFile.OpenRead(file), isForScenes);

    /// <summary>Opens a bundle that has just arrived, without waiting for the disk.</summary>
    public static AssetBundle? Load(string name, byte[] content) => Load(name, () => new ZipArchive(new MemoryStream(content)), isForScenes: false);

    /// <summary>Closes the file and destroys everything that was loaded from it.</summary>
    public void Unload()
    {
        Assets.Bundles.Remove(this);
        Assets.Forget(this);
        archive.Dispose();
    }

    internal override Stream Open(string file)
    {
        var entry = archive.GetEntry(file)!;
        if (entry.Length > LargestFile)
            throw new InvalidDataException($"{file} in {Name} is larger than any content");
        var stream = new MemoryStream((int)entry.Length);
        using var packed = entry.Open();
        packed.CopyTo(stream);
        stream.Position = 0;
        return stream;
    }

    private static AssetBundle? Load(string name, Func<ZipArchive> open, bool isForScenes)
    {
        ZipArchive? archive = null;
        try
        {
            archive = open();
            return new AssetBundle(name, archive) { IsForScenes = isForScenes };
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            archive?.Dispose();
            Log.Warning($"The bundle {name} cannot be loaded: {e.Message}");
            return null;
        }
    }
}
