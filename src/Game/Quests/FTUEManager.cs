namespace Shopvane;

/// <summary>The first-time tutorial. While it is on rails, the player can only do what it shows.</summary>
public class FTUEManager : Component
{
    private const string OnRails = "is_ftue_on_rails";

    public static bool IsOnRails() => InventoryHelper.GetFlag(OnRails) > 0;

    public static void SetOnRails(bool onRails) => InventoryHelper.SetFlag(OnRails, onRails ? 1 : 0);

    public static bool IsFTUEActive() => IsOnRails() && !WQGameManager.VisitMode;

    /// <summary>Its own scenes are not written yet, so there is nothing left to see.</summary>
    public static bool IsFTUEComplete() => true;

    public override void Update() => HUD.Instance?.CheckTinyButton();
}
