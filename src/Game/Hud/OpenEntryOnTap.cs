using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>A tap on this thing of the farm opens what an entry of the HUD opens, or says when it will.</summary>
public class OpenEntryOnTap : WQTouchBehavior
{
    /// <summary>Its name.</summary>
    public string entry = "";

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        var chosen = HudEntry.Find(entry, HudPlace.Farm);
        if (chosen.IsOpen)
            chosen.Choose();
        else
            ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", chosen.LevelText, "place", Label.Localise(chosen.Text), "level", chosen.OpensAt) ?? "", 2f);
        return true;
    }
}
