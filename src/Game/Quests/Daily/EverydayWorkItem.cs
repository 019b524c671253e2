namespace Shopvane;

/// <summary>One kind of daily work, from the design data.</summary>
public class EverydayWorkItem
{
    /// <summary>A point. It has a name and a picture like an item, but no inventory holds it.</summary>
    public const string Point = "work-point";

    /// <summary>An <see cref="EverydayWorkType"/>.</summary>
    public int id;

    /// <summary>How often it counts in a day.</summary>
    public int times;

    public string icon = "", icon_En = "";

    /// <summary>Keys of the language table.</summary>
    public string description = "", descDetail = "";

    /// <summary>The points that it brings each time.</summary>
    public int point;

    /// <summary>The player's level on the farm from which it can be done.</summary>
    public int level;

    /// <summary>Whether the farm and the market already have what the work needs.</summary>
    public bool IsPossible => WQLevelManager.CurLevel >= level && EverydayWorkGuide.IsOpen((EverydayWorkType)id);

    public string Icon => LanguageMgr.Instance?.CurLanguageType == SystemLanguage.Chinese ? icon : icon_En;
}
