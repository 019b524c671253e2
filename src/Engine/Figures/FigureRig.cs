using System.Numerics;
using System.Text.Json;

namespace Shopvane.Engine;

/// <summary>How people, the robot and the animals are put together and move, as the designers wrote it in rig.json.</summary>
public sealed class FigureRig : Asset
{
    public const string PeopleKind = "people";

    /// <summary>Sizes and joints of the pictures, by their names.</summary>
    internal readonly Dictionary<string, FigurePart> Parts = [];

    /// <summary>People, robot and each animal with their views and clips.</summary>
    internal readonly Dictionary<string, FigureKind> Kinds = [];

    internal readonly Dictionary<string, FigureBody> Bodies = [];
    internal readonly Dictionary<string, string> HatHair = [];
    internal readonly HashSet<string> PoleItems = [];
    internal Color FarTint = Color.White;

    private readonly Dictionary<string, FigureLook> outfits = [];
    private readonly Dictionary<string, Dictionary<string, string>> tops = [], bottoms = [];
    private readonly Dictionary<string, Dictionary<string, ColorSet>> colours = [];
    private readonly Dictionary<string, string> clipNames = new(StringComparer.OrdinalIgnoreCase);

    public IReadOnlyList<string> Channels { get; private set; } = [];

    /// <summary>The three colour codes that stand for a channel's tones in the drawings of the parts, light first.</summary>
    public IReadOnlyDictionary<string, string[]> Codes { get; private set; } = new Dictionary<string, string[]>();

    public IReadOnlyDictionary<string, FigureLook> Outfits => outfits;

    /// <summary>The names that the game has for clips.</summary>
    internal IReadOnlyCollection<string> ClipNames => clipNames.Keys;

    /// <summary>The three tones of a colour for one of the channels: a name of the palette, or "#RRGGBB".</summary>
    public ColorSet Colour(string channel, string name) => name.StartsWith('#')
        ? ColorSet.Of(Color.Parse(name))
        : colours[channel is "skin" or "hair" ? channel : "cloth"].GetValueOrDefault(name, ColorSet.Plain);

    /// <summary>The clip that stands behind a name used by the game, such as "idle_char".</summary>
    public string ClipOf(string name) => clipNames.GetValueOrDefault(name, name);

    /// <summary>
    /// The pictures of somebody who stands still and looks at the player, the farthest first, each with its upper left corner: counted from
    /// the floor between the feet, to the right and downwards.
    /// </summary>
    public IEnumerable<(string Picture, Vector2 Corner)> Portrait(FigureLook look)
    {
        var skeleton = Kinds[PeopleKind].Views[FigureView.Front];
        var points = new Vector2[skeleton.Names.Length];
        for (var i = 0; i < points.Length; i++)
            points[i] = skeleton.Offsets[i] + (skeleton.Parents[i] < 0 ? Vector2.Zero : points[skeleton.Parents[i]]);
        foreach (var line in skeleton.Lines)
            if (line.NameFor(this, look, Kinds[PeopleKind].Clips["idle"], "smile") is ({ } picture, var joint) && Parts.TryGetValue(picture, out var part))
                yield return (picture, points[joint] - part.Pivot);
    }

    /// <summary>The pictures that colour a part, one for each channel that it has.</summary>
    internal (AtlasSprite Mask, int Channel)[] MasksOf(string picture)
    {
        var found = new List<(AtlasSprite, int)>();
        for (var i = 0; i < Channels.Count; i++)
            if (Assets.Load<Atlas>("characters")?[picture + "." + Channels[i]] is { } mask)
                found.Add((mask, i));
        return [.. found];
    }

    /// <summary>What a top brings with it, such as its sleeves.</summary>
    internal string? TopField(string? top, string field) => top is null ? null : tops.GetValueOrDefault(top)?.GetValueOrDefault(field);

    /// <summary>What trousers or a skirt bring with them, such as the legs.</summary>
    internal string? BottomField(string? bottom, string field) => bottom is null ? null : bottoms.GetValueOrDefault(bottom)?.GetValueOrDefault(field);

    public static FigureRig Parse(string json)
    {
        using var document = JsonDocument.Parse(json);
        var root = document.RootElement;
        var channels = root.GetProperty("channels");
        var rig = new FigureRig
        {
            Channels = [.. channels.EnumerateObject().Select(c => c.Name)],
            Codes = channels.EnumerateObject().ToDictionary(
                static c => c.Name,
                static c => c.Value.EnumerateArray().Select(static code => code.GetString()!).ToArray()),
            FarTint = Color.Parse(root.GetProperty("farTint").GetString()!),
        };
        foreach (var part in root.GetProperty("parts").EnumerateObject())
            rig.Parts[part.Name] = new FigurePart(Pair(part.Value.GetProperty("size")), Pair(part.Value.GetProperty("pivot")));
        foreach (var body in root.GetProperty("bodies").EnumerateObject())
            rig.Bodies[body.Name] = new FigureBody(Number(body.Value, "scale", 1f), Number(body.Value, "head", 1f), Number(body.Value, "lean", 0f));
        foreach (var group in root.GetProperty("colours").EnumerateObject())
            rig.colours[group.Name] = group.Value.EnumerateObject().ToDictionary(c => c.Name, c => Colours(c.Value));
        foreach (var top in root.GetProperty("tops").EnumerateObject())
            rig.tops[top.Name] = Texts(top.Value);
        foreach (var bottom in root.GetProperty("bottoms").EnumerateObject())
            rig.bottoms[bottom.Name] = Texts(bottom.Value);
        foreach (var hair in root.GetProperty("hatHair").EnumerateObject())
            rig.HatHair[hair.Name] = hair.Value.GetString()!;
        foreach (var item in root.GetProperty("poleItems").EnumerateArray())
            rig.PoleItems.Add(item.GetString()!);
        if (root.TryGetProperty("names", out var names))
            foreach (var name in names.EnumerateObject())
                rig.clipNames[name.Name] = name.Value.GetString()!;
        foreach (var outfit in root.GetProperty("outfits").EnumerateObject())
            rig.outfits[outfit.Name] = new FigureLook(Texts(outfit.Value), Texts(outfit.Value.GetProperty("colours")));

        rig.Kinds[PeopleKind] = new FigureKind(root.GetProperty("views"), root.GetProperty("clips"));
        rig.Kinds["robot"] = new FigureKind(root.GetProperty("robot"));
        foreach (var animal in root.GetProperty("animals").EnumerateObject())
            rig.Kinds[animal.Name] = new FigureKind(animal.Value);
        return rig;
    }

    internal static Vector2 Pair(JsonElement array) => new(array[0].GetSingle(), array[1].GetSingle());

    internal static float Number(JsonElement from, string name, float otherwise) =>
        from.TryGetProperty(name, out var value) ? value.GetSingle() : otherwise;

    private static Dictionary<string, string> Texts(JsonElement from) => from.EnumerateObject()
        .Where(p => p.Value.ValueKind == JsonValueKind.String)
        .ToDictionary(p => p.Name, p => p.Value.GetString()!);

    private static ColorSet Colours(JsonElement from) =>
        new(Color.Parse(from[0].GetString()!), Color.Parse(from[1].GetString()!), Color.Parse(from[2].GetString()!));
}
