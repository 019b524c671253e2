namespace Shopvane;

/// <summary>A prized animal has a new star: what it gives from now on.</summary>
public class MasteryLevelUp : Component
{
    public MasteryStars stars;
    public SceneObject figure;
    public Label LevelLabel;

    /// <summary>New gifts; in place of them the words for who has all stars.</summary>
    public Grid Rewards;

    public SceneObject CompletedGroup;

    public void Setup(RuinBehavior site)
    {
        var points = site.MasteryPoints + site.GetMasteryAddedAfterTend();
        var level = site.LevelFor(points);
        UIHelper.AttachVisual(figure, site.RecordId);
        stars.Show(site, points);
        LevelLabel.Text = VLoc.T2("Dialogs", "MasteryLevelUp_Description", "name", site.ProtoData!.GetItemTitle(), "level", level, "stars", VLoc.TK("Dialogs", "MasteryLevelUp_Description_Star", count: level)) ?? "";
        CompletedGroup.Active = level >= site.GetHighestMasteryLevel();
        Rewards.Fill<ItemCell, string>(site.GetMasteryNextRewards(), static (cell, item) => cell.Show(item));
        GameSounds.PlayStinger(level >= site.GetHighestMasteryLevel() ? "sndFHMastery" : "sndStarUp");
    }
}
