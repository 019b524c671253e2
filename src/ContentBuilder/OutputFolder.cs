namespace Shopvane.ContentBuilder;

/// <summary>The packed content: what a build neither writes nor keeps is removed at its end.</summary>
internal sealed class OutputFolder(string root)
{
    private readonly HashSet<string> kept = new(StringComparer.Ordinal);

    /// <summary>The full path of a file that belongs to this build.</summary>
    public string Keep(string path)
    {
        var full = Path.Combine(root, path);
        kept.Add(full);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        return full;
    }

    public void RemoveOthers()
    {
        foreach (var file in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories))
            if (!kept.Contains(file))
                File.Delete(file);
    }
}
