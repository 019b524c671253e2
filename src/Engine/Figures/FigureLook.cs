namespace Shopvane.Engine;

/// <summary>What a figure wears and holds, and its colours, by the words of rig.json.</summary>
public sealed class FigureLook
{
    private static readonly string[] CustomerTops = ["tee", "stripes", "shirt", "polo", "hoodie", "blouse", "vest", "jacket"];
    private static readonly string[] CustomerHats = ["cap", "straw", "beanie", "scarf"];
    private static readonly string[] ShortHair = ["short", "quiff", "buzz", "curls", "tousled"];
    private static readonly string[] LongHair = ["bob", "long", "ponytail", "bun", "afro", "braids", "pixie"];
    private static readonly string[] TopColours = ["red", "orange", "yellow", "green", "teal", "sky", "blue", "purple", "pink", "magenta", "white"];
    private static readonly string[] LegColours = ["navy", "slate", "denim", "brown"];

    private readonly Dictionary<string, string> fields;
    private readonly Dictionary<string, string> colours;

    public FigureLook(IReadOnlyDictionary<string, string> fields, IReadOnlyDictionary<string, string> colours)
    {
        this.fields = new Dictionary<string, string>(fields);
        this.colours = new Dictionary<string, string>(colours);
    }

    /// <summary>Changes with every change, so that a figure knows when to look up its pictures again.</summary>
    internal int Version { get; private set; }

    /// <summary>A field such as "hat", "near-item" or "body"; null when the figure has none.</summary>
    public string? this[string field]
    {
        get => fields.GetValueOrDefault(field);
        set
        {
            if (fields.GetValueOrDefault(field) == value)
                return;
            if (value is null)
                fields.Remove(field);
            else
                fields[field] = value;
            Version++;
        }
    }

    public string Colour(string channel) => colours.GetValueOrDefault(channel, "white");

    public void SetColour(string channel, string colour)
    {
        colours[channel] = colour;
        Version++;
    }

    public FigureLook Copy() => new(fields, colours);

    /// <summary>Somebody from the street: contrast between top and trousers, now and then a hat, glasses, a child, a grandparent.</summary>
    public static FigureLook Passerby(bool woman)
    {
        var look = new Dictionary<string, string>
        {
            ["hair"] = Rng.Pick(woman ? LongHair : ShortHair),
            ["top"] = Rng.Pick(CustomerTops),
            ["bottom"] = woman && Rng.Value < 0.4f ? "skirt" : Rng.Value < 0.2f ? "shorts" : "trousers",
            ["shoe"] = woman && Rng.Value < 0.4f ? "pump" : "sneaker",
        };
        if (woman)
            look["lashes"] = "-lashes";
        else if (Rng.Value < 0.2f)
            look["beard"] = Rng.Value < 0.5f ? "full" : "moustache";
        var extra = Rng.Value;
        if (extra < 0.1f)
            look["hat"] = Rng.Pick(CustomerHats);
        else if (extra < 0.2f)
            look["glasses"] = Rng.Value < 0.7f ? "round" : "sun";
        var age = Rng.Value;
        if (age < 0.07f)
            look["body"] = "child";
        else if (age < 0.13f)
            look["body"] = "elder";
        var hair = age is >= 0.07f and < 0.13f ? "grey" : Rng.Pick<string>(["black", "brown", "chestnut", "ginger", "blond"]);
        return new FigureLook(look, new Dictionary<string, string>
        {
            ["skin"] = Rng.Pick<string>(["light", "tan", "brown", "dark"]),
            ["hair"] = hair,
            ["top"] = Rng.Pick(TopColours),
            ["trim"] = "white",
            ["legs"] = Rng.Pick(LegColours),
            ["shoe"] = Rng.Pick<string>(["white", "red", "black", "yellow"]),
            ["gear"] = Rng.Pick(TopColours),
        });
    }
}
