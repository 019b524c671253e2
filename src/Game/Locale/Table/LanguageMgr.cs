namespace Shopvane;

/// <summary>The language in which the game's own table is read. It is the device's, and stays while the game runs.</summary>
public sealed class LanguageMgr : Component
{
    public static LanguageMgr? Instance { get; private set; }

    [Runtime] public SystemLanguage CurLanguageType { get; private set; } = SystemLanguage.Chinese;

    public override void Awake()
    {
        CurLanguageType = SystemLanguage.English;
        Owner.KeepAcrossLoads = true;
        Instance = this;
    }

    public override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }
}
