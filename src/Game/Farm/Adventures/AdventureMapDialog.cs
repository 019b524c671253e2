namespace Shopvane;

/// <summary>All places to explore on one map: where somebody is out, where finds wait, and what opens later.</summary>
public class AdventureMapDialog : Component
{
    /// <summary>Tells of a place that is still closed.</summary>
    public SceneObject card;
    public Label cardName, cardText, cardLevel;

    /// <summary>Where finds wait for the player.</summary>
    public static int Ready => HeroManager.Instance?.GetUnlockedAdventureIds().Count(static id => HeroManager.Instance.GetRuin(id) is { IsExploring: true, SecondsRemainingForExploration: < 1 }) ?? 0;

    public void Choose(AdventureMapPin pin)
    {
        if (pin.Place is { IntroSeen: true } place)
        {
            WQUIManager.Instance?.CloseDialog(Owner, immediately: true);
            QuestHelp.LeadTo(() => place.Alive()?.Owner);
            return;
        }
        card.Active = true;
        cardName.Text = pin.Record.GetItemTitle();
        cardText.Text = VLoc.T("Dialogs", pin.Record.id + "_locked_msg1") ?? "";
        cardLevel.Text = VLoc.T2("Dialogs", pin.Record.id + "_locked_unlockLevel", "level", pin.Record.levelUnlock) ?? "";
    }
}
