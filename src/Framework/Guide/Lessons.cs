namespace Shopvane;

/// <summary>Whether a lesson has the player by the hand.</summary>
public abstract class Lessons : Component
{
    public const string IS_FTUE_ON_RAILS = "is_ftue_on_rails";

    /// <summary>1 in this preference leaves out all first lessons.</summary>
    public const string AreOver = "skipQuest";

    public static bool IsOnRails() => InventoryHelper.GetFlag(IS_FTUE_ON_RAILS) != 0;

    /// <summary>On a visit nothing is taught.</summary>
    public static bool IsFTUEActive() => !WQGameManager.VisitMode && IsOnRails();
}
