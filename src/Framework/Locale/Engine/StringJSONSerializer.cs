/*
 * Turns the JSON tree into a StringPackage: first the locale, then each bundle with its texts and
 * grammar tables. Faults in the structure mostly throw, but a bundle whose strings are no object
 * is logged and left out, so the others still load.
 */
namespace QX.Vdk.VLocalization;

/// <summary>Reads a string package from its JSON text.</summary>
public static class StringJSONSerializer
{
    /// <summary>
    /// Only this many characters of the locale are used, as in "pt_BR"; a shorter one makes the
    /// slice throw.
    /// </summary>
    private const int LocaleLength = 5;

    /// <summary>Null for a text that isn't JSON. Throws for JSON of the wrong shape.</summary>
    public static StringPackage? Deserialize(string? input)
    {
        if (Json.Read(input) is not { } top)
            return null;
        var root = top as OrderedMap ?? throw new FormatException("A string package must be an object");
        var package = new StringPackage();
        if (root.GetValueOrDefault("locale") is string locale)
            package.locale = new StringLocale(locale[..LocaleLength]);
        // Without bundles the package is still valid, only empty.
        if (!root.TryGetValue("bundles", out var bundles))
            return package;
        // An entry that isn't an object is passed over silently.
        foreach (var (name, value) in bundles as OrderedMap ?? throw new FormatException("The bundles must be an object"))
            if (value is OrderedMap bundle && ReadBundle(name, bundle) is { } read)
                package.bundles[name] = read;
        return package;
    }

    private static StringBundle? ReadBundle(string name, OrderedMap bundle)
    {
        if (!bundle.TryGetValue("strings", out var stored))
            throw new FormatException($"The bundle {name} has no strings");
        if (stored is not OrderedMap texts)
        {
            Log.Warning("Junk bundle table: " + name);
            return null;
        }
        var strings = new OrderedDictionary<string, string>(texts.Count);
        // Values that aren't strings are stored as their text, and null as an empty text.
        foreach (var (key, text) in texts)
            strings[key] = text?.ToString() ?? "";
        return new StringBundle(name, strings, Table("variations"), Table("attributes"), Table("cases"));

        // Null for a table that is absent; StringBundle replaces it with an empty one.
        OrderedMap? Table(string key) => bundle.GetValueOrDefault(key) switch
        {
            null => null,
            OrderedMap table => table,
            // An empty table may be written as an empty list.
            List<object?> { Count: 0 } => [],
            _ => throw new FormatException($"{key} of the bundle {name} must be an object"),
        };
    }
}
