using System.Globalization;

namespace Shopvane;

/// <summary>The language that the player chose, or else the computer's. The language table and the string packages ask for it once, at the start.</summary>
public static class PlayerLanguage
{
    private const string Preference = "language";

    /// <summary>Language and country, perhaps with a script: "en_US", "zh_Hant_TW".</summary>
    public static string Locale
    {
        get
        {
            var chosen = Prefs.GetString(Preference);
            return VLocManager.IsSupported(chosen) ? chosen : WQPlugin.GetDefaultLocale();
        }
    }

    /// <summary>
    /// False from the choice of another language until the next start. English can be another one even where the string packages are in English:
    /// on a Japanese computer, the language table is in Japanese until the player chooses.
    /// </summary>
    public static bool IsInUse =>
        VLocManager.NearestWithTexts(VLocManager.DefaultLocale) == VLocManager.Instance!.Locale && ColumnOf(Locale) == LanguageMgr.Instance!.CurLanguageType;

    public static CultureInfo Culture => CultureInfo.GetCultureInfo(Locale.Replace('_', '-'));

    /// <summary>Sorts names as the player's dictionary does.</summary>
    public static StringComparer NameOrder => StringComparer.Create(Culture, ignoreCase: false);

    /// <summary>Chooses a language for the next start.</summary>
    public static void Choose(string localeCode)
    {
        Prefs.SetString(Preference, localeCode);
        Prefs.Save();
    }

    /// <summary>The column of the language table that a locale reads.</summary>
    public static SystemLanguage ColumnOf(string locale) => locale[..2].ToLowerInvariant() switch
    {
        "zh" => SystemLanguage.Chinese,
        "ja" => SystemLanguage.Japanese,
        "ko" => SystemLanguage.Korean,
        _ => SystemLanguage.English,
    };
}
