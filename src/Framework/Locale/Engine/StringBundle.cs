namespace QX.Vdk.VLocalization;

/// <summary>The texts of one part of the game. All tables keep the order of their file: variations are tried in it.</summary>
public sealed class StringBundle(
    string name, OrderedDictionary<string, string>? strings, OrderedMap? variations, OrderedMap? defaultAttributes, OrderedMap? cases)
{
    public string name { get; } = name;

    public OrderedDictionary<string, string> strings { get; } = strings ?? [];

    /// <summary>By key: forms by attribute code, or by the codes of several placeholders in a row.</summary>
    public OrderedMap variations { get; } = variations ?? [];

    /// <summary>By key: what is true of the text itself, or what a message asks of each placeholder.</summary>
    public OrderedMap defaultAttributes { get; } = defaultAttributes ?? [];

    /// <summary>By message and placeholder: the case that an attribute code stands in.</summary>
    public OrderedMap cases { get; } = cases ?? [];
}
