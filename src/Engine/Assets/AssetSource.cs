namespace Shopvane.Engine;

/// <summary>Content files that are found by their path: with or without the extension, in upper or lower case.</summary>
public abstract class AssetSource
{
    private readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);

    internal readonly Dictionary<string, TemplateFile?> Parsed = [];

    /// <summary>Looks for the path below the folder first, then for the path alone.</summary>
    internal string? Find(string folder, string path) =>
        (folder.Length > 0 ? files.GetValueOrDefault(folder + "/" + path) : null) ?? files.GetValueOrDefault(path);

    internal IEnumerable<string> Under(string folder) =>
        files.Values.Distinct().Where(file => file.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase));

    internal abstract Stream Open(string file);

    /// <param name="file">The path, with "/" between its folders.</param>
    protected void Add(string file)
    {
        files.TryAdd(file, file);
        files.TryAdd(file[..^Path.GetExtension(file).Length], file);
    }
}
