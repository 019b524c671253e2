namespace QX.Vdk.VLocalization;

/// <summary>The texts of one part of the game. All tables keep the order of their file, because variations are tried in that order.</summary>
public sealed class StringBundle(
    string name, OrderedDictionary<string, string>? strings, OrderedMap? variations, OrderedMap? defaultAttributes, OrderedMap? cases)
{
    public string name { get; } = name;

    public OrderedDictionary<string, string> strings { get; } = strings ?? [];

    /// <summary>The forms of each text, by attribute code, or by the codes of several placeholders in a row.</summary>
    public OrderedMap variations { get; } = variations ?? [];

    /// <summary>Attributes by key: those of the text itself, or those that a message asks of each placeholder.</summary>
    public OrderedMap defaultAttributes { get; } = defaultAttributes ?? [];

    /// <summary>By message and placeholder, the grammatical case for each attribute code.</summary>
    public OrderedMap cases { get; } = cases ?? [];
}
