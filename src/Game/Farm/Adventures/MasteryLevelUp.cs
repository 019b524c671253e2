namespace Shopvane;

/// <summary>Celebrates a prized animal's new star, and shows what the animal gives from now on.</summary>
public class MasteryLevelUp : Component
{
    private const float StarSeconds = 0.25f, StarHeight = 2f, StarSize = 1.3f;

    public MasteryStars stars;
    public SceneObject figure;
    public Label LevelLabel;

    /// <summary>The new gifts, if there are any. <see cref="CompletedGroup"/> is shown with the last star.</summary>
    public Grid Rewards;

    public SceneObject rewardsTitle, CompletedGroup;

    public void Setup(RuinBehavior site)
    {
        var points = site.MasteryPoints + site.GetMasteryAddedAfterTend();
        var level = site.LevelFor(points);
        UIHelper.AttachVisual(figure, site.RecordId);
        stars.Show(site, points);
        var starCount = VLoc.TK("Dialogs", "MasteryLevelUp_Description_Star", count: level);
        LevelLabel.Text = VLoc.T2("Dialogs", "MasteryLevelUp_Description", "name", site.ProtoData!.GetItemTitle(), "level", level, "stars", starCount) ?? "";
        CompletedGroup.Active = level >= site.GetHighestMasteryLevel();
        var gifts = site.GetMasteryNextRewards();
        rewardsTitle.Active = gifts.Count > 0;
        Rewards.Fill<ItemCell, string>(gifts, static (cell, item) => cell.Show(item));
        // The new star falls into its place, and stays larger than the others.
        var star = stars.stars[level - 1].Owner.Parent!;
        var size = star.LocalScale;
        star.LocalScale = size * StarHeight;
        Tween.Scale(star, size * StarSize, StarSeconds).After(StarSeconds).With(Ease.OutBack);
        GameSounds.PlayStinger(level >= site.GetHighestMasteryLevel() ? "sndFHMastery" : "sndStarUp");
    }
}
