using System.Globalization;
using System.Text;
using System.Xml.Linq;

using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>What stands on a new farm, as a designer writes it: <c>&lt;Place id="Well_01" at="3 -4"/&gt;</c>, in cells from the middle.</summary>
internal sealed record MapPlaces(string File, ProtoMapZone Zone, XElement Content)
{
    /// <summary>Packs the places by the bins that the game loads one after another.</summary>
    public void Pack(IReadOnlyDictionary<string, ProtoData> records, Problems problems)
    {
        var cell = Setting(records, "tileSize");
        var side = Setting(records, "tilesPerExpansion");
        var bins = new Dictionary<string, List<object?>>();
        foreach (var place in Content.Elements())
        {
            var at = ((string?)place.Attribute("at") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if ((string?)place.Attribute("id") is not { } id || !records.ContainsKey(id))
                problems.Add(File, place, "CB020", $"There is no record '{(string?)place.Attribute("id")}'");
            else if (at.Length != 2 || !TryNumber(at[0], out var x) || !TryNumber(at[1], out var z))
                problems.Add(File, place, "CB020", "A place needs at=\"column row\"");
            else
            {
                var bin = $"{(int)Math.Floor(x / side)},{(int)Math.Floor(z / side)}";
                if (!bins.TryGetValue(bin, out var things))
                    bins[bin] = things = [];
                things.Add(new OrderedMap { ["pin"] = id, ["x"] = x * cell, ["y"] = 0.0, ["z"] = z * cell });
            }
        }
        Zone.content = bins.ToDictionary(bin => bin.Key, bin => Deflate(Json.Write(bin.Value)));
    }

    internal static byte[] Deflate(string text) => Zip.Compress(Encoding.UTF8.GetBytes(text));

    private static double Setting(IReadOnlyDictionary<string, ProtoData> records, string name) =>
        records.GetValueOrDefault(name) is ProtoSetting { stringValue: { } text } && TryNumber(text, out var value) ? value : 1.0;

    private static bool TryNumber(string text, out double value) => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
