namespace Shopvane;

/// <summary>Decides in which language the language table is read. That doesn't change while the game runs.</summary>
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

    /// <summary>The text of a label: "Package:Key" is in the string packages, a key alone in the language table.</summary>
    private static string FindText(string key)
    {
        var colon = key.IndexOf(':');
        if (colon < 0)
            return LanguageConfManager.Instance != null ? GameText.Of(key) : key;
        return VLoc.instance is null ? key : VLoc.T(key[..colon], key[(colon + 1)..]) ?? key;
    }
}
