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

    /// <summary>The names in all picture kits; null when a kit could not be built.</summary>
    public HashSet<string>? PictureNames()
    {
        var kits = kept.Where(file => file.EndsWith(".atlas", StringComparison.Ordinal)).ToList();
        if (!kits.TrueForAll(File.Exists))
            return null;
        return [.. kits.SelectMany(File.ReadLines).Where(line => line.StartsWith("sprite ", StringComparison.Ordinal)).SelectMany(line => line.Split(' ')[1].Split(','))];
    }

    /// <summary>What the game can load from a folder, by the names that it asks for, in whatever case.</summary>
    public HashSet<string> NamesIn(string folder)
    {
        var start = Path.Combine(root, folder) + Path.DirectorySeparatorChar;
        return kept.Where(file => file.StartsWith(start, StringComparison.Ordinal))
            .Select(file => Path.ChangeExtension(file[start.Length..], null).Replace(Path.DirectorySeparatorChar, '/'))
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
    }

    public void RemoveOthers()
    {
        foreach (var file in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories))
            if (!kept.Contains(file))
                File.Delete(file);
    }
}
