namespace Shopvane;

/// <summary>The language in which the game's own table is read. It stays while the game runs.</summary>
public sealed class LanguageMgr : Component
{
    public static LanguageMgr? Instance { get; private set; }

    [Runtime] public SystemLanguage CurLanguageType { get; private set; } = SystemLanguage.Chinese;

    public override void Awake()
    {
        CurLanguageType = PlayerLanguage.ColumnOf(PlayerLanguage.Locale);
        Label.Localise = FindText;
        Owner.KeepAcrossLoads = true;
        Instance = this;
    }

    /// <summary>"Package:Key" is a text of the string packages, a bare key one of the game's own table.</summary>
    private static string FindText(string key)
    {
        var colon = key.IndexOf(':');
        if (colon < 0)
            return LanguageConfManager.Instance != null ? GameText.Of(key) : key;
        return VLoc.instance is null ? key : VLoc.T(key[..colon], key[(colon + 1)..]) ?? key;
    }
}
