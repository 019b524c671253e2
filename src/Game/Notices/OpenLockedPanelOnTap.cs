namespace Shopvane;

/// <summary>A tap on this thing in the world tells at which level it opens.</summary>
public class OpenLockedPanelOnTap : WQTouchBehavior
{
    /// <summary>A number, or the setting that holds it.</summary>
    public string unlockLevel = "1";

    /// <summary>Texts of the package "Dialogs".</summary>
    public string title = "", unlock = "", description = "";

    public GenericLockedPanel.IconType icon;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        var level = int.TryParse(unlockLevel, out var number) ? number : WQProtoDatabase.GetSetting(unlockLevel);
        GenericLockedPanel.SpawnGenericLockedDialog(level, title, unlock, description, icon);
        return true;
    }
}
