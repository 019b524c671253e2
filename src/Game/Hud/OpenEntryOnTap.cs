using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>On something on the farm: a tap opens what an entry of the HUD opens, or says when it will be possible.</summary>
public class OpenEntryOnTap : WQTouchBehavior
{
    /// <summary>The name of the entry.</summary>
    public string entry = "";

    public override bool OnTap()
    {
        var chosen = HudEntry.Find(entry, HudPlace.Farm);
        if (chosen.IsOpen)
            chosen.Choose();
        else
            ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", chosen.LevelText, "place", Label.Localise(chosen.Text), "level", chosen.OpensAt) ?? "", 2f);
        return true;
    }
}
