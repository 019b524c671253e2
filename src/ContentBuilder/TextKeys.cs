using System.Text.Json;

namespace Shopvane.ContentBuilder;

/// <summary>Finds the keys of all texts: "Package:Key", or the key alone for texts of the language tables. Every language must have them all.</summary>
internal static class TextKeys
{
    public static HashSet<string> Read(string source) =>
        [.. OfTables(source), .. Files(source, "*.json").SelectMany(static file => KeysOf(file).Select(key => $"{PackageOf(file)}:{key}"))];

    public static void CheckLanguages(string source, Problems problems)
    {
        foreach (var package in Files(source, "*.json").GroupBy(PackageOf))
        {
            var keys = package.ToDictionary(file => file, KeysOf);
            foreach (var language in StringPackages.Locales.Keys)
            {
                var translated = keys.Where(file => file.Key == Translation(file.Key, language)).SelectMany(file => file.Value).ToHashSet();
                foreach (var (file, texts) in keys)
                    foreach (var missing in texts.Except(translated))
                        problems.Add(Translation(file, language), 1, "CB014", $"the text '{missing}' is missing");
            }
        }
    }

    /// <summary>Reports things without a name, what the build store can't describe, and quests, events and places whose windows lack words.</summary>
    public static void CheckNames(HashSet<string> texts, string source, IEnumerable<ProtoData> records, Problems problems)
    {
        foreach (var record in records)
        {
            var isForSale = record is IProtoMarketItem { showInMarket: true };
            if (isForSale || record is ProtoRuin or ProtoHero { heroType: not HeroType.Player } or ProtoInventoryItem { icon.Length: > 0 })
                Check(record, "name");
            if (isForSale)
                Check(record, "description");
            foreach (var key in WindowTexts(record))
                if (!texts.Contains(key))
                    problems.Add($"{Path.Combine(source, "data")}: error CB014: {record.id} lacks the text '{key}'");
        }

        void Check(ProtoData record, string part)
        {
            var key = VLocManager.GetCustomKeyCallback("Item", $"{record.id}_{part}");
            if (!texts.Contains("Item:" + key))
                problems.Add($"{Path.Combine(source, "data")}: error CB014: {record.id} has no {part}: the text 'Item:{key}' is missing");
        }
    }

    /// <summary>The keys of the language tables: "key=texts", a line each.</summary>
    public static IEnumerable<string> OfTables(string source)
    {
        foreach (var table in Files(source, "*.txt"))
            foreach (var line in File.ReadLines(table))
                if (KeyOf(line) is { } key)
                    yield return key;
    }

    /// <summary>The key of a table's line; null for headings and gaps.</summary>
    public static string? KeyOf(string line) => line.IndexOf('=') is > 0 and var end && line[0] != '#' ? line[..end].Trim() : null;

    /// <summary>The texts of a record's own windows. The game makes their keys from its id, so no template names them.</summary>
    private static IEnumerable<string> WindowTexts(ProtoData record)
    {
        string[] keys = record switch
        {
            ProtoEvent { buildingPrefabName.Length: > 0 } =>
                ["*_Name", "*_Intro", "*_Soon", "*_MOTD_End_ItemWon", "*_MOTD_End_ClaimItem", "*_MOTD_End_BuyItem"],
            ProtoRuin { numHeroSlots: > 0, ruinType: RuinType.PrizedAnimal } => ["Adventure_Explore_*", "Adventure_Place_*"],
            ProtoRuin { numHeroSlots: > 0 } => ["Adventure_Explore_*", "Adventure_Place_*", "*_locked_msg1", "*_locked_unlockLevel"],
            ProtoQuest { visible: true } quest =>
                ["*_name", "*_description", .. quest.tasks.SelectMany(static (_, i) => (string[])[$"*_task{i + 1}", $"*_task{i + 1}_hint"])],
            _ => [],
        };
        return keys.Select(key => (record is ProtoQuest ? "Quest:" : "Dialogs:") + key.Replace("*", record.id));
    }

    private static string PackageOf(string file) => Path.GetFileName(file).Split('.')[0];

    /// <summary>The file that holds the same texts in another language: "Dialogs.Shop.zh.json" for "Dialogs.Shop.en.json".</summary>
    private static string Translation(string file, string language) => $"{Path.ChangeExtension(file[..^".json".Length], language)}.json";

    private static IEnumerable<string> Files(string source, string pattern) =>
        Path.Combine(source, "text") is var folder && Directory.Exists(folder) ? Directory.EnumerateFiles(folder, pattern) : [];

    private static HashSet<string> KeysOf(string file)
    {
        using var package = JsonDocument.Parse(File.ReadAllBytes(file), new JsonDocumentOptions { AllowDuplicateProperties = true });
        return package.RootElement.TryGetProperty("strings", out var strings)
            ? strings.EnumerateObject().Select(text => text.Name).ToHashSet()
            : [];
    }
}
