namespace Shopvane.Engine;

/// <summary>What a figure wears and holds, and its colours, in the terms of rig.json.</summary>
public sealed class FigureLook
{
    private readonly Dictionary<string, string> fields;
    private readonly Dictionary<string, string> colours;

    public FigureLook(IReadOnlyDictionary<string, string> fields, IReadOnlyDictionary<string, string> colours)
    {
        this.fields = new Dictionary<string, string>(fields);
        this.colours = new Dictionary<string, string>(colours);
    }

    /// <summary>Rises with every change, so that a figure knows when to look up its pictures again.</summary>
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
}
