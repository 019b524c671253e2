using System.Text.Json;

namespace Shopvane.ContentBuilder;

/// <summary>All texts by "Package:Key", and those of the language tables by their key alone. Every language must have them all.</summary>
internal static class TextKeys
{
    private static readonly string[] Languages = ["en", "zh"];

    public static HashSet<string> Read(string source, Problems problems)
    {
        var known = new HashSet<string>();
        var folder = Path.Combine(source, "text");
        if (!Directory.Exists(folder))
            return known;
        foreach (var table in Directory.EnumerateFiles(folder, "*.txt"))
            foreach (var line in File.ReadLines(table))
                if (line.IndexOf('=') is > 0 and var end && line[0] != '#')
                    known.Add(line[..end]);
        foreach (var packages in Directory.EnumerateFiles(folder, "*.json").GroupBy(file => Path.GetFileName(file).Split('.')[0]))
        {
            var keys = packages.ToDictionary(file => file, KeysOf);
            var all = keys.Values.SelectMany(k => k).ToHashSet();
            known.UnionWith(all.Select(key => $"{packages.Key}:{key}"));
            foreach (var language in Languages)
                if (!keys.Keys.Any(file => file.EndsWith($".{language}.json", StringComparison.Ordinal)))
                    problems.Add(packages.First(), 1, "CB014", $"the package {packages.Key} has no texts in '{language}'");
            foreach (var (file, has) in keys)
                foreach (var missing in all.Except(has))
                    problems.Add(file, 1, "CB014", $"the text '{missing}' is missing");
        }
        return known;
    }

    private static HashSet<string> KeysOf(string file)
    {
        using var package = JsonDocument.Parse(File.ReadAllBytes(file), new JsonDocumentOptions { AllowDuplicateProperties = true });
        return package.RootElement.TryGetProperty("strings", out var strings)
            ? strings.EnumerateObject().Select(text => text.Name).ToHashSet()
            : [];
    }
}
