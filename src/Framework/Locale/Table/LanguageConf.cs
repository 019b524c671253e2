namespace Shopvane;

/// <summary>One line of the language table.</summary>
public sealed record LanguageConf(string key, string chineseStr, string englishStr, string japaneseStr, string koreanStr)
{
    public string In(SystemLanguage language) => language switch
    {
        SystemLanguage.Chinese => chineseStr,
        SystemLanguage.Japanese => japaneseStr,
        SystemLanguage.Korean => koreanStr,
        _ => englishStr,
    };
}
