using System.Text;

namespace Shopvane.ContentBuilder;

/// <summary>Joins language-table.txt with what features add to it in files of their own, such as language-table.Shop.txt.</summary>
internal static class LanguageTable
{
    private const string Name = "language-table";

    /// <summary>Whether a file is one of those that are joined. The game only reads the whole table.</summary>
    public static bool IsPart(string file) =>
        Path.GetFileName(file).StartsWith(Name + ".", StringComparison.Ordinal) && file.EndsWith(".txt", StringComparison.Ordinal);

    public static void Run(string source, OutputFolder output, Problems problems)
    {
        var folder = Path.Combine(source, "text");
        if (!Directory.Exists(folder))
            return;
        var all = new List<string>();
        var keys = new HashSet<string>();
        foreach (var file in Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            var lines = File.ReadAllLines(file);
            for (var i = 0; i < lines.Length; i++)
            {
                if (TextKeys.KeyOf(lines[i]) is not { } key)
                    continue;
                if (!keys.Add(key))
                    problems.Add(file, i + 1, "CB012", $"the text '{key}' stands in the table already");
                if (!IsSound(lines[i]))
                    problems.Add(file, i + 1, "CB012", $"'{key}' needs Chinese|English|Japanese|Korean, with no placeholder that the English text lacks");
            }
            if (IsPart(file))
                all.AddRange(lines);
        }
        if (all.Count > 0)
            File.WriteAllLines(output.Keep($"text/{Name}.txt"), all);
    }

    /// <summary>The game has only as many values as the English text needs. A text that asks for more leaves the rest of its window unfilled.</summary>
    private static bool IsSound(string line)
    {
        try
        {
            return line[(line.IndexOf('=') + 1)..].Split('|') is [_, var english, _, _] texts && texts.Max(CountValues) == CountValues(english);
        }
        catch (FormatException)
        {
            return false;
        }

        static int CountValues(string text) => CompositeFormat.Parse(text).MinimumArgumentCount;
    }
}
