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

    /// <summary>The class of the dialog that it is done in, while the game may be without it.</summary>
    public string? dialog;

    /// <summary>For each time.</summary>
    public int point;

    /// <summary>The player's level on the farm from which it can be done.</summary>
    public int level;

    /// <summary>Nobody is sent to what the game, the farm or the market doesn't have yet.</summary>
    public bool IsPossible => (dialog is null || WQUIManager.Instance?.FindDialogWith(dialog) != null)
        && WQLevelManager.CurLevel >= level
        && EverydayWorkGuide.IsOpen((EverydayWorkType)id);

    public string Icon => LanguageMgr.Instance?.CurLanguageType == SystemLanguage.Chinese ? icon : icon_En;
}
