namespace Shopvane.Engine;

/// <summary>The packed content as it lies on the disk.</summary>
internal sealed class FolderSource : AssetSource
{
    public FolderSource(string folder)
    {
        Folder = Path.GetFullPath(folder);
        if (!Directory.Exists(Folder))
            return;
        foreach (var file in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
            Add(Path.GetRelativePath(Folder, file).Replace('\\', '/'));
    }

    public string Folder { get; }

    internal override Stream Open(string file) => File.OpenRead(Path.Combine(Folder, file));
}
