namespace Shopvane;

/// <summary>The languages that alliances speak.</summary>
public static class AllianceLanguages
{
    private const string Key = "Alliance_Language_";

    /// <summary>The locale of the player's language.</summary>
    public static string Own => LanguageMgr.Instance?.CurLanguageType == SystemLanguage.Chinese ? "zh_CN" : "en_US";

    /// <param name="locale">Empty for all languages.</param>
    public static string NameOf(string locale) => VLoc.T("Dialogs", Key + (VLocManager.IsSupported(locale) ? locale : "all")) ?? "";

    /// <summary>Lets the player choose a language.</summary>
    /// <param name="withAll">Whether the player can also choose all languages.</param>
    public static void Choose(bool withAll, Action<string> chosen)
    {
        var locales = VLocManager.SupportedLanguages.Select(static language => language.Code);
        if (withAll)
            locales = locales.Prepend("");
        OptionsDialog.Open(VLoc.T("Dialogs", "Alliances_Language"), [.. locales.Select(locale => (NameOf(locale), (Action)(() => chosen(locale))))]);
    }
}
