namespace Shopvane.Engine;

/// <summary>A set of content files by their path, with or without its ending, whatever the case.</summary>
public abstract class AssetSource
{
    private readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);

    internal readonly Dictionary<string, TemplateFile?> Parsed = [];

    /// <summary>The file of a path below a folder, or of the path alone.</summary>
    internal string? Find(string folder, string path) =>
        (folder.Length > 0 ? files.GetValueOrDefault(folder + "/" + path) : null) ?? files.GetValueOrDefault(path);

    internal IEnumerable<string> Under(string folder) =>
        files.Values.Distinct().Where(file => file.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase));

    internal abstract Stream Open(string file);

    /// <param name="file">With "/" between its folders.</param>
    protected void Add(string file)
    {
        files.TryAdd(file, file);
        files.TryAdd(file[..^Path.GetExtension(file).Length], file);
    }
}
