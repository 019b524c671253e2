namespace QX.Vdk.VLocalization;

/// <summary>How each locale makes names possessive, by its full code. Other locales leave names as they are.</summary>
public static class SubstituterFactory
{
    private static readonly Dictionary<string, ISubstituter> ByCode = new()
    {
        ["da_DK"] = new PossessiveEnding("s", "'", "s"),
        ["de_DE"] = new PossessiveEnding("s", "'", "s"),
        ["en_US"] = new PossessiveEnding("s", "'", "'s"),
        ["fr_FR"] = new FrenchPossessive(),
        ["nb_NO"] = new PossessiveEnding("sxz", "'", "s"),
        ["nl_NL"] = new PossessiveEnding("s", "'", "s"),
        ["sv_SE"] = new PossessiveEnding("s", "", "s"),
    };

    public static bool HasSubstituter(ILocale locale) => ByCode.ContainsKey(locale.Code ?? "");

    public static ISubstituter? NewSubstituter(ILocale locale) => ByCode.GetValueOrDefault(locale.Code ?? "");
}
