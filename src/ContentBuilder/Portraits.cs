using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using PlayerSuitClothHelper;
using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Draws faces from the pictures that figures are made of: "face-1001" for each neighbour or head with a
/// suit of their own, "face-hand-milo" for farm hands and customers of the order board.
/// </summary>
internal sealed partial class Portraits
{
    private const float Side = 128f, Zoom = 3.3f, FloorAt = 312.8f, Below = -56f;

    /// <summary>Light colours for the background, from top to bottom.</summary>
    private static readonly (string Top, string Bottom)[] Grounds =
        [("#BDE2FB", "#F2F9FF"), ("#BFEBC4", "#F3FBF2"), ("#FFE08F", "#FFF9E8"), ("#D9C8F6", "#F8F4FF"), ("#FFCFC2", "#FFF5F1")];

    private readonly string parts;
    private readonly FigureRig rig;
    private readonly PlayerSuitCloth wardrobe;
    private readonly Dictionary<int, PlyerSuitClothConf> pieces;

    private Portraits(string source)
    {
        parts = Path.Combine(source, "art/characters");
        rig = FigureRig.Parse(File.ReadAllText(Path.Combine(parts, "rig.json")));
        var lists = XDocument.Load(Path.Combine(source, "templates/prefabs/characters/parts/wardrobe.xml")).Descendants(nameof(PlayerSuitCloth)).Single();
        wardrobe = new PlayerSuitCloth { hairList = List("hairList"), faceList = List("faceList"), clothList = List("clothList") };
        var table = Path.Combine(source, "config/market/playerClothData.xml");
        pieces = new XmlTable(File.ReadAllText(table), table).Records<PlyerSuitClothConf>("PlayerSuitCloths>0>PlayerSuitCloth")
            .ToDictionary(static piece => piece.id);

        string[] List(string attribute) => ((string?)lists.Attribute(attribute) ?? "").Split('|');
    }

    /// <summary>The names and drawings of all faces; none for content without neighbours.</summary>
    public static IEnumerable<(string Name, string Svg)> Of(string source)
    {
        var files = new[] { "neighbours.json", "town.json" }.Select(file => Path.Combine(source, "config", file)).Where(File.Exists).ToList();
        if (files.Count == 0)
            return [];
        var portraits = new Portraits(source);
        var people = files.SelectMany(static file => Suits(file)).Concat(Heads(Path.Combine(source, "config/heads.xml")));
        var hands = portraits.rig.Outfits.Where(static outfit => outfit.Key.StartsWith("hand-", StringComparison.Ordinal));
        var customers = Customers(Path.Combine(source, "templates/ui/orders/customers.xml"));
        return
        [
            .. people.Select(one => ($"face-{one.Id}", portraits.Draw(one.Id, portraits.Wear(one.Id, one.Suit)))),
            .. hands.Select((outfit, place) => ($"face-{outfit.Key}", portraits.Draw(place, outfit.Value))),
            .. customers.Select((outfit, place) => ($"face-{outfit}", portraits.Draw(place, portraits.rig.Outfits[outfit]))),
        ];
    }

    private static IEnumerable<string> Customers(string file) => !File.Exists(file) ? [] :
        XDocument.Load(file).Descendants("Figure").Select(static figure => (string)figure.Attribute("outfit")!);

    private static List<(int Id, string Suit)> Suits(string file)
    {
        using var table = JsonDocument.Parse(File.ReadAllText(file));
        return
        [
            .. from list in table.RootElement.EnumerateObject()
               where list.Value.ValueKind == JsonValueKind.Array
               from one in list.Value.EnumerateArray()
               where one.TryGetProperty("suit", out _)
               select (int.Parse(one.GetProperty("id").ToString(), CultureInfo.InvariantCulture), one.GetProperty("suit").GetString()!),
        ];
    }

    private static IEnumerable<(int Id, string Suit)> Heads(string file) => !File.Exists(file) ? [] :
        XDocument.Load(file).Descendants("RegisterIcon")
            .Where(static head => head.Attribute("suit") is not null)
            .Select(static head => ((int)head.Attribute("id")!, (string)head.Attribute("suit")!));

    private FigureLook Wear(int id, string suit) =>
        wardrobe.LookIn(suit, number => pieces.GetValueOrDefault(number)) ?? throw new InvalidDataException($"{id} wears no suit: {suit}");

    private string Draw(int ground, FigureLook look)
    {
        var (top, bottom) = Grounds[ground % Grounds.Length];
        var shades = $"""<stop offset="0" stop-color="{top}"/><stop offset="1" stop-color="{bottom}"/>""";
        var svg = new StringBuilder(string.Create(CultureInfo.InvariantCulture, $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {Side} {Side}"><defs><clipPath id="c"><rect width="{Side}" height="{Side}" rx="36"/></clipPath>
            <linearGradient id="b" x1="0" y1="0" x2="0" y2="1">{shades}</linearGradient></defs>
            <rect width="{Side}" height="{Side}" rx="36" fill="url(#b)"/><g clip-path="url(#c)"><g transform="translate({Side / 2f} {FloorAt}) scale({Zoom})">
            """));
        foreach (var (picture, corner) in rig.Portrait(look))
        {
            var file = Path.Combine(parts, picture + ".svg");
            if (corner.Y >= Below || !File.Exists(file))
                continue;
            var part = Inside(File.ReadAllText(file), picture, look);
            svg.Append(CultureInfo.InvariantCulture, $"<g transform=\"translate({corner.X} {corner.Y})\">{part}</g>");
        }
        return svg.Append("</g></g></svg>").ToString();
    }

    /// <summary>
    /// The inside of a part's drawing, in the colours of this look. Ids get the part's name in front, so that those of different parts don't clash.
    /// </summary>
    private string Inside(string svg, string picture, FigureLook look)
    {
        var tones = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (channel, codes) in rig.Codes)
        {
            var colour = rig.Colour(channel, look.Colour(channel));
            foreach (var (code, tone) in codes.Zip([colour.Light, colour.Middle, colour.Dark]))
                tones[code] = tone.ToString()[..7];
        }
        var drawing = string.Concat(XElement.Parse(svg).Nodes().Select(static node => node.ToString(SaveOptions.DisableFormatting)));
        drawing = Code().Replace(drawing, found => tones.GetValueOrDefault(found.Value, found.Value));
        return drawing.Replace("id=\"", $"id=\"{picture}-").Replace("url(#", $"url(#{picture}-");
    }

    [GeneratedRegex("#[0-9A-Fa-f]{6}\\b")]
    private static partial Regex Code();
}
