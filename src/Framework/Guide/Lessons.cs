namespace Shopvane;

/// <summary>Tells whether a lesson is leading the player.</summary>
public abstract class Lessons : Component
{
    public const string IS_FTUE_ON_RAILS = "is_ftue_on_rails";

    /// <summary>The preference that leaves out all first lessons if it is 1.</summary>
    public const string AreOver = "skipQuest";

    /// <summary>Whether the game's menu, or a window to which it led, hides the lessons. They stand still meanwhile, and then go on where they were.</summary>
    public static bool AreHidden { get; set; }

    public static bool IsOnRails() => InventoryHelper.GetFlag(IS_FTUE_ON_RAILS) != 0;

    /// <summary>Whether a lesson is leading the player; never true on a visit.</summary>
    public static bool IsFTUEActive() => !WQGameManager.VisitMode && IsOnRails();
}
