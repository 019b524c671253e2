namespace Shopvane.ContentBuilder;

/// <summary>The folder of the packed content. Whatever a build neither writes nor keeps is removed at its end.</summary>
internal sealed class OutputFolder(string place)
{
    private readonly string root = Path.GetFullPath(place);
    private readonly HashSet<string> kept = new(StringComparer.Ordinal);

    /// <summary>Why this can't be the output for a source folder; null when it can. Only files of an earlier build may be removed.</summary>
    public string? Objection(string source)
    {
        if (IsWithin(root, source) || IsWithin(source, root))
            return "the packed content can't lie in its source, nor around it";
        var holdsOtherFiles = Directory.Exists(root)
            && Directory.EnumerateFileSystemEntries(root).Any()
            && !File.Exists(Path.Combine(root, "content.stamp"))
            && !Directory.Exists(Path.Combine(root, "ProtoDB"));
        return holdsOtherFiles ? "it holds files that no content build wrote; name an empty folder" : null;
    }

    /// <summary>The full path of a file that belongs to this build, written as the system lists it: on Windows with backslashes only.</summary>
    public string Keep(string path)
    {
        var full = Path.GetFullPath(path, root);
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
        var pictures = kits.SelectMany(File.ReadLines).Where(line => line.StartsWith("sprite ", StringComparison.Ordinal));
        return [.. pictures.SelectMany(line => line.Split(' ')[1].Split(','))];
    }

    /// <summary>The names of everything that the game can load from a folder, ignoring case.</summary>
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

    private static bool IsWithin(string path, string folder) =>
        (path + Path.DirectorySeparatorChar).StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.OrdinalIgnoreCase);
}
