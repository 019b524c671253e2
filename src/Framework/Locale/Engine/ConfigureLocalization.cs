namespace QX.Vdk.VLocalization;

/// <summary>Makes a string package the language of the game.</summary>
public static class ConfigureLocalization
{
    /// <summary>Reads a package and makes it the language of the game. Without a text nothing changes.</summary>
    public static ILocalizer? Execute(string localeCode, string? stringData) =>
        stringData is null
            ? null
            : Execute(localeCode, StringJSONSerializer.Deserialize(stringData) ?? throw new FormatException("The texts are no string package"));

    /// <param name="localeCode">Must not be empty, but the package's own locale is what counts.</param>
    /// <param name="overrides">Texts by bundle and key that replace or join those of the package.</param>
    public static ILocalizer? Execute(string localeCode, StringPackage? package, OrderedMap? overrides = null)
    {
        if (string.IsNullOrEmpty(localeCode))
            throw new ArgumentException("Could not configure localization strings, localeCode must be provided.");
        if (package is null)
            return null;
        var locale = package.locale ?? throw new FormatException("The string package names no locale");
        if (overrides is not null)
            AddOverrides(package, overrides);
        QXConstants.LocaleCode = locale.Code!;
        return VLoc.instance = new FastLocalizer(package)
        {
            Conjugator = ConjugatorFactory.NewConjugator(locale),
            Substituter = SubstituterFactory.NewSubstituter(locale),
            Pluralizer = PluralizerFactory.NewPluralizer(locale),
        };
    }

    public static void AddOverrides(StringPackage stringPackage, OrderedMap overrides)
    {
        foreach (var (name, texts) in overrides)
        {
            if (stringPackage.GetBundle(name) is not { } bundle || texts is not OrderedMap map)
                continue;
            foreach (var (key, text) in map)
                bundle.strings[key] = text?.ToString() ?? "";
        }
    }
}
