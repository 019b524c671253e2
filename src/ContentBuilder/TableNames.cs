using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Finds what stands out in the tables of "config" and in the steps of quests. Most values of a column name things of one kind, such as records, pictures or
/// texts, or are numbers: whichever isn't is misspelt. So is a column that only one row lacks. New tables are checked without being listed anywhere.
/// </summary>
internal sealed partial class TableNames
{
    private readonly record struct Value(string Text, string File, int Line);

    private readonly record struct Kind(string Name, Func<string, bool> Has);

    private readonly Problems problems;
    private readonly Kind[] kinds;

    private TableNames(string folder, IReadOnlyDictionary<string, ProtoData> records, OutputFolder written, HashSet<string> texts, Problems problems)
    {
        this.problems = problems;
        var (pictures, templates, sounds) = (written.PictureNames() ?? [], written.NamesIn("templates"), written.NamesIn("sounds"));
        HashSet<string> keys = [.. texts, .. texts.Select(static key => key[(key.IndexOf(':') + 1)..])];
        // A figure that is only fetched when a player wants it goes by the name of its bundle.
        if (Path.Combine(folder, "bundles.xml") is var bundles && File.Exists(bundles))
            templates.UnionWith(XDocument.Load(bundles).Root!.Elements().Attributes("id").Select(static id => id.Value));
        var lists = Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
            .SelectMany(static file => List().Matches(File.ReadAllText(file)))
            .Select(static list => list.Groups[1].Value).ToHashSet();
        var kits = Directory.EnumerateDirectories(Path.Combine(folder, "..", "art")).Select(Path.GetFileName).ToHashSet();
        kinds =
        [
            new("record", records.ContainsKey), new("number", IsNumber), new("picture", pictures.Contains), new("template", templates.Contains),
            new("sound", sounds.Contains), new("text", keys.Contains), new("truth", static text => bool.TryParse(text, out _)),
            new("list", lists.Contains), new("folder of pictures", kits.Contains),
        ];
    }

    /// <param name="texts">The keys of all texts, as <see cref="TextKeys"/> finds them.</param>
    public static void Run(string source, IReadOnlyDictionary<string, ProtoData> records, OutputFolder written, HashSet<string> texts, Problems problems)
    {
        var folder = Path.Combine(source, "config");
        if (!Directory.Exists(folder))
            return;
        var names = new TableNames(folder, records, written, texts, problems);
        foreach (var file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories))
            names.CheckRows(file);
        foreach (var file in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories))
            names.CheckJson(file);
        if (Path.Combine(source, "data") is var data && Directory.Exists(data))
            names.CheckSteps(data);
    }

    private void CheckRows(string file)
    {
        foreach (var table in XDocument.Load(file, LoadOptions.SetLineInfo).Descendants().GroupBy(static row => row.Name))
        {
            var rows = table.ToList();
            foreach (var column in rows.Attributes().GroupBy(static value => value.Name.LocalName))
            {
                CheckColumn(column.Key, column.Select(value => ValueOf(value, file)));
                if (rows.Count > 2 && column.Count() == rows.Count - 1)
                    problems.Add(file, rows.Find(row => row.Attribute(column.Key) is null)!, "CB020", $"{column.Key} is missing; all other rows have it");
            }
            // Where more than one number stands twice, they don't tell the rows apart.
            var ids = rows.GroupBy(static row => row.FirstAttribute is { Name.LocalName: "id" or "itemId" or "level" } id ? id.Value : "").ToList();
            if (rows.Count > 2 && ids.Count == rows.Count - 1 && ids.Find(static same => same.Count() > 1) is { } twice && IsNumber(twice.Key))
                problems.Add(file, twice.Last(), "CB020", $"there is already a row {twice.Key}");
        }
    }

    private void CheckJson(string file)
    {
        using var json = JsonDocument.Parse(File.ReadAllText(file));
        foreach (var column in ValuesIn(json.RootElement, "").GroupBy(static value => value.Column, value => new Value(value.Text, file, 0)))
            CheckColumn(column.Key, column);
    }

    /// <summary>All plain values, with the property that they belong to. An object with values of one sort, such as lists by name, is one column.</summary>
    private static IEnumerable<(string Column, string Text)> ValuesIn(JsonElement at, string column) => at.ValueKind switch
    {
        JsonValueKind.Array => at.EnumerateArray().SelectMany(one => ValuesIn(one, column)),
        JsonValueKind.Object when at.EnumerateObject().DistinctBy(static one => one.Value.ValueKind).Count() == 1 =>
            at.EnumerateObject().SelectMany(one => ValuesIn(one.Value, column)),
        JsonValueKind.Object => at.EnumerateObject().SelectMany(static one => ValuesIn(one.Value, one.Name.TrimEnd([.. "0123456789"]))),
        _ => [(column, at.ToString())],
    };

    /// <summary>What the parameters of a quest's tasks and scripted actions mean depends on the type.</summary>
    private void CheckSteps(string folder)
    {
        var columns =
            from file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories)
            from step in XDocument.Load(file, LoadOptions.SetLineInfo).Descendants()
            let type = (string?)step.Attribute("actionType") ?? (string?)step.Attribute("type")
            from value in step.Attributes()
            where type is not null && value.Name.LocalName.StartsWith("param", StringComparison.Ordinal)
            group ValueOf(value, file) by (type, Name: value.Name.LocalName);
        foreach (var column in columns)
            CheckColumn(column.Key.Name, column);
    }

    /// <summary>Values may be lists such as "coin,300,coin-pile|key,2", of which each place is a column of its own.</summary>
    private void CheckColumn(string column, IEnumerable<Value> values)
    {
        var parts = values.SelectMany(static value => Entries().Split(value.Text).SelectMany(static entry => Parts().Split(entry).Index())
            .Select(part => (Place: part.Index, Value: value with { Text = part.Item })));
        foreach (var place in parts.Where(static part => part.Value.Text.Length > 0).GroupBy(static part => part.Place, static part => part.Value))
        {
            var kind = kinds.MaxBy(kind => place.Count(value => kind.Has(value.Text)));
            var odd = place.Where(value => !kind.Has(value.Text) && !IsNumber(value.Text) && !Special().IsMatch(value.Text)).ToList();
            // Where many values differ, the column has several kinds, and none of them is a mistake.
            if (odd.Count == place.Count() || odd.Count > Math.Max(1, place.Count() / 10))
                continue;
            foreach (var value in odd)
                problems.Add(
                    value.File, LineOf(value), "CB020",
                    $"{column} names '{value.Text}', which is no {kind.Name}. If that is on purpose, add it to {nameof(Special)} in {nameof(TableNames)}");
        }
    }

    private static Value ValueOf(XAttribute value, string file) => new(value.Value, file, ((IXmlLineInfo)value).LineNumber);

    /// <summary>JSON doesn't tell where its values stand, but a misspelt one hardly stands there twice.</summary>
    private static int LineOf(Value value) => value.Line > 0
        ? value.Line
        : File.ReadLines(value.File).TakeWhile(line => !line.Contains(value.Text, StringComparison.Ordinal)).Count() + 1;

    private static bool IsNumber(string text) => text.AsSpan().IndexOfAnyExcept("+-.0123456789") < 0;

    [GeneratedRegex("\"([^\"]+)\": *\\[")]
    private static partial Regex List();

    [GeneratedRegex("[|;]|, ")]
    private static partial Regex Entries();

    [GeneratedRegex(",|:(?=[0-9])")]
    private static partial Regex Parts();

    /// <summary>What only the code knows, and beginnings of texts.</summary>
    [GeneratedRegex("""
        ^(double|heart|levelup|robot|userIcon_[0-9]+|goods[0-9]+|SuperRare|LittleFarm|MoneyTree|(HeardOf|Met)[A-Z]\w+
        |FamilyTask_(Feed|Stroke|Tree)|First[A-Z][a-z]+_)$
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Special();
}
