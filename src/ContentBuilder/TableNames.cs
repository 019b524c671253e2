using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Finds names in the tables that nothing has: of items, in lists such as "coin,300|speedseed,5,speed-seed" and in columns such as itemId, and of pictures, in
/// these lists and in the column "icon". A misspelt prize would be given as something that doesn't exist, and only its winner would notice.
/// </summary>
internal static partial class TableNames
{
    /// <param name="pictures">The names of all pictures; null where they could not be found out.</param>
    public static void Run(string source, IReadOnlyDictionary<string, ProtoData> records, HashSet<string>? pictures, Problems problems)
    {
        var folder = Path.Combine(source, "config");
        if (!Directory.Exists(folder))
            return;
        foreach (var file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories))
            foreach (var column in XDocument.Load(file, LoadOptions.SetLineInfo).Descendants().Attributes())
            {
                var (name, listed) = (column.Name.LocalName, Counted().Matches(column.Value));
                IEnumerable<string> items = ItemColumn().IsMatch(name) ? [column.Value] : listed.Select(static one => one.Groups["item"].Value);
                IEnumerable<string> icons = name == "icon" ? [column.Value] : listed.Select(static one => one.Groups["picture"].Value);
                foreach (var item in items.Where(item => !records.ContainsKey(item) && !NoRecord().IsMatch(item)))
                    problems.Add(file, column, "CB020", $"{name} names '{item}', which is no item");
                foreach (var icon in icons.Where(icon => icon.Length > 0 && pictures?.Contains(icon) == false))
                    problems.Add(file, column, "CB020", $"{name} names '{icon}', which is no picture");
            }
    }

    [GeneratedRegex("^item[0-9]?(Id|ID|Name)$")]
    private static partial Regex ItemColumn();

    [GeneratedRegex(@"(?<=^|\|)(?<item>[A-Za-z]\w*),[0-9]+(,(?<picture>[\w-]+))?(?=\||$)")]
    private static partial Regex Counted();

    /// <summary>The numbers of gifts, the card that doubles others, and the market's robot and faces.</summary>
    [GeneratedRegex("^([0-9]*|double|robot|userIcon_[0-9]+)$")]
    private static partial Regex NoRecord();
}
