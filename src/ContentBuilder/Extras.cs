using System.Security.Cryptography;
using System.Xml.Linq;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Packs what the game only fetches when it is wanted. Each folder of "extras", laid out like the
/// content, becomes one bundle, and the table "bundles.xml" gets its full name.
/// </summary>
internal static class Extras
{
    public const string Folder = "extras/";

    private const string Table = "config/bundles.xml";

    public static IEnumerable<string> FilesIn(string content) =>
        Directory.Exists(Path.Combine(content, Folder)) ? Directory.EnumerateFiles(Path.Combine(content, Folder)).Order(StringComparer.Ordinal) : [];

    public static void Run(string source, string output, OutputFolder written, PictureCache cache, Problems problems)
    {
        var file = Path.Combine(source, Table);
        if (!File.Exists(file))
            return;
        var table = XDocument.Load(file, LoadOptions.SetLineInfo);
        foreach (var rows in table.Root!.Elements().ToLookup(static row => (string?)row.Attribute("file") ?? ""))
        {
            var folder = Path.Combine(source, Folder, rows.Key);
            if (rows.Key.Length == 0 || !Directory.Exists(folder))
            {
                problems.Add(file, rows.First(), "CB011", $"there is no folder {Folder}{rows.Key}");
                continue;
            }
            foreach (var row in rows)
                if ((string?)row.Attribute("assetname") is var template && !File.Exists(Path.Combine(folder, "templates", template + ".xml")))
                    problems.Add(file, row, "CB011", $"{Folder}{rows.Key} has no template '{template}'");
            var place = Path.Combine(output, "..", Folder, rows.Key);
            var content = new OutputFolder(place);
            if (Directory.Exists(Path.Combine(folder, "art")))
                foreach (var kit in Directory.EnumerateDirectories(Path.Combine(folder, "art")).Order(StringComparer.Ordinal))
                    new PictureKit(kit, cache, problems).Build(content);
            FileCopies.Run(folder, content, problems);
            content.RemoveOthers();
            var files = Directory.EnumerateFiles(place, "*", SearchOption.AllDirectories).Select(one => Path.GetRelativePath(place, one).Replace('\\', '/'));
            var bytes = ContentUpdate.Bundle(place, files.Order(StringComparer.Ordinal));
            var name = $"{rows.Key}.{Convert.ToHexStringLower(MD5.HashData(bytes))}";
            File.WriteAllBytes(written.Keep(Folder + name), bytes);
            foreach (var row in rows)
                row.SetAttributeValue("file", name);
        }
        table.Save(written.Keep(Table));
    }
}
