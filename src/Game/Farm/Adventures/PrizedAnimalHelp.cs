namespace Shopvane;

/// <summary>Explains a prized animal: the way to its next star, and what that star brings.</summary>
public class PrizedAnimalHelp : Component
{
    public MasteryStars stars;
    public SceneObject figure;
    public Label TendLabel, EarnedLabel, NextLabel;
    public Grid Rewards;

    public void Setup(RuinBehavior site)
    {
        UIHelper.AttachVisual(figure, site.RecordId);
        stars.Show(site, site.MasteryPoints);
        TendLabel.Text = VLoc.T2("Dialogs", "PrizedAnimalHelp_Tend", "name", site.ProtoData!.GetItemTitle()) ?? "";
        var span = site.GetMasteryPointsToNextLevel(site.MasteryPoints, out var earned);
        EarnedLabel.Text = span > 0 ? VLoc.T2("Dialogs", "PrizedAnimalHelp_Earned", "earned", earned, "total", span) ?? "" : "";
        var (next, gifts) = (site.MasteryLevel + 1, site.GetMasteryNextRewards());
        NextLabel.Text = gifts.Count > 0
            ? VLoc.T2("Dialogs", "PrizedAnimalHelp_Next", "level", next, "stars", VLoc.TK("Dialogs", "PrizedAnimalHelp_Next_Star", count: next)) ?? ""
            : "";
        Rewards.Fill<ItemCell, string>(gifts, static (cell, item) => cell.Show(item));
    }
}
