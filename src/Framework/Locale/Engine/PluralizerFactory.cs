/*
 * Chooses a plural rule by exact locale code. A missing locale, a null code or an unlisted one
 * such as "fr_CA" gets the shared English-style default, so callers never receive null.
 */
namespace QX.Vdk.VLocalization;

/// <summary>The plural rule of each locale, by its full code.</summary>
public static class PluralizerFactory
{
    public static readonly IPluralizer defaultPluralizer = new PluralDeterminer();

    private static readonly Dictionary<string, Func<IPluralizer>> pluralizers = new()
    {
        ["en_US"] = static () => new PluralDeterminer(),
        ["ar_EG"] = static () => new ArabicPluralDeterminer(),
        ["fr_FR"] = static () => new FrenchPluralDeterminer(),
        ["pl_PL"] = static () => new PolishPluralDeterminer(),
        ["ru_RU"] = static () => new RussianPluralDeterminer(),
    };

    /// <summary>
    /// False doesn't mean failure: NewPluralizer then returns the default. A null code counts as
    /// unlisted.
    /// </summary>
    public static bool HasPluralizer(ILocale locale) => locale.Code is { } code && pluralizers.ContainsKey(code);

    public static IPluralizer NewPluralizer(ILocale? locale) =>
        locale?.Code is { } code && pluralizers.TryGetValue(code, out var make) ? make() : defaultPluralizer;
}
