namespace Shopvane.Engine;

/// <summary>The files of the packed content by their path without ending, whatever the case.</summary>
internal sealed class ContentFiles
{
    private readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);

    public string Folder { get; private set; } = "";

    public void Open(string folder)
    {
        files.Clear();
        Folder = System.IO.Path.GetFullPath(folder);
        if (!Directory.Exists(Folder))
            return;
        foreach (var file in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
        {
            var path = System.IO.Path.GetRelativePath(Folder, file).Replace('\\', '/');
            files.TryAdd(path, file);
            files.TryAdd(path[..^System.IO.Path.GetExtension(path).Length], file);
        }
    }

    public string? Find(string path) => files.GetValueOrDefault(path);

    public IEnumerable<string> Under(string folder) =>
        files.Keys.Where(path => path.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase) && System.IO.Path.HasExtension(path));
}
