namespace Shopvane;

/// <summary>The first-time tutorial. While it is on rails, the player can only do what it shows.</summary>
public class FTUEManager : Component
{
    public const string IS_FTUE_ON_RAILS = "is_ftue_on_rails";
    public const string IS_FTUE_COMPLETE = "is_ftue_complete";

    /// <summary>The last of the first lessons.</summary>
    private const string LastLesson = "QST_FTUE_SuperMarket_05";

    /// <summary>What was built last and so began a quest: the camera may want to show it.</summary>
    public static string? objectThatSpawned { get; set; }

    public static bool IsOnRails() => InventoryHelper.GetFlag(IS_FTUE_ON_RAILS) != 0;

    /// <summary>On a visit nothing is taught.</summary>
    public static bool IsFTUEActive() => !WQGameManager.VisitMode && IsOnRails();

    /// <summary>Also for who began before there were lessons.</summary>
    public static bool IsFTUEComplete() =>
        WQGameManager.VisitMode || InventoryHelper.GetFlag(IS_FTUE_COMPLETE) != 0 || MarketGuideManager.IsQuestCompleted(LastLesson);

    public static void SetOnRails(bool enabled)
    {
        // The shop asks every frame, and each change is saved.
        if (WQGameManager.VisitMode || enabled == IsOnRails())
            return;
        InventoryHelper.SetFlag(IS_FTUE_ON_RAILS, enabled ? 1 : 0);
        WQGameNotifications.RaiseFTUEOnRails(enabled);
    }

    /// <summary>The opening lessons are over.</summary>
    public static void CompleteFTUE()
    {
        InventoryHelper.SetFlag(IS_FTUE_COMPLETE, 1);
        SetOnRails(false);
        WQGameNotifications.RaiseFTUEComplete();
    }

    public override void Update() => HUD.Instance?.CheckTinyButton();
}
