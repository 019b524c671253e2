namespace Shopvane;

/// <summary>One kind of daily work, as the designer set it.</summary>
public class EverydayWorkItem
{
    /// <summary>An <see cref="EverydayWorkType"/>.</summary>
    public int id;

    /// <summary>How often it counts in a day.</summary>
    public int times;

    public string icon = "", icon_En = "";

    /// <summary>Keys of the language table.</summary>
    public string description = "", descDetail = "";

    /// <summary>For each time.</summary>
    public int point;

    public string Icon => LanguageMgr.Instance?.CurLanguageType == SystemLanguage.Chinese ? icon : icon_En;
}
