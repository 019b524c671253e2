using System.Text.Json;
using System.Text.Json.Nodes;
using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>Joins all texts of a language into the package that the game reads.</summary>
internal static class StringPackages
{
    /// <summary>The languages that the texts are written in, with the locale that each stands for.</summary>
    public static readonly Dictionary<string, string> Locales = new() { ["en"] = "en_US", ["zh"] = "zh_CN" };

    public static void Run(string source, OutputFolder output, Problems problems)
    {
        var folder = Path.Combine(source, "text");
        if (!Directory.Exists(folder))
            return;
        foreach (var (language, locale) in Locales)
        {
            var bundles = new JsonObject();
            foreach (var file in Directory.EnumerateFiles(folder, $"*.{language}.json").Order(StringComparer.Ordinal))
            {
                // Dialogs.Families.en.json holds what families add to the bundle Dialogs.
                var name = Path.GetFileName(file).Split('.')[0];
                if (Read(file) is not JsonObject bundle || bundle["strings"] is not JsonObject)
                    problems.Add(file, 1, "CB012", "a bundle of texts needs \"strings\"");
                else if (bundles[name] is not JsonObject all)
                    bundles[name] = bundle;
                else
                    Join(file, bundle, all, problems);
            }
            var package = new JsonObject { ["locale"] = locale, ["bundles"] = bundles };
            File.WriteAllBytes(output.Keep("Localization/" + locale), Zip.Compress(JsonSerializer.SerializeToUtf8Bytes(package)));
        }
    }

    /// <summary>Adds the entries of another file to a bundle: texts, and the plurals and genders of some of them.</summary>
    private static void Join(string file, JsonObject more, JsonObject all, Problems problems)
    {
        foreach (var (part, entries) in more)
        {
            if (all[part] is not JsonObject known)
            {
                all[part] = entries?.DeepClone();
                continue;
            }
            foreach (var (key, value) in entries as JsonObject ?? [])
                if (!known.TryAdd(key, value?.DeepClone()))
                    problems.Add(file, 1, "CB012", $"the text '{key}' stands in another file too");
        }
    }

    private static JsonNode? Read(string file)
    {
        try
        {
            return JsonNode.Parse(File.ReadAllBytes(file));
        }
        catch (JsonException)
        {
            // The check of the copied files names the line.
            return null;
        }
    }
}
