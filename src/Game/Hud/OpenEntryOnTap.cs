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
            TellClosed(chosen);
        return true;
    }

    internal static void TellClosed(HudEntry closed) =>
        ToasterHelper.ShowInfoToaster(
            VLoc.T2("Dialogs", closed.LevelText, "place", Label.Localise(closed.Text), "level", closed.OpensAt) ?? "", 2f, customIcon: closed.LevelSign);
}
