namespace Shopvane;

/// <summary>Shows in turn what the next level, and the next gift before it, will bring.</summary>
public class XpToaster : TimedToaster
{
    private const int MostLevelRewards = 3, MostMidLevelRewards = 2;
    private const float LevelCellWidth = 100f, MidLevelCellWidth = 115f;

    public XpToasterCell? levelRewardCell;
    public XpToasterCell? midLevelRewardCell;
    public SceneObject? levelRewardGrid;
    public SceneObject? midLevelRewardGrid;
    public SceneObject? midLevelRewardGroup;
    public SceneObject? levelRewardGroup;
    public Label? levelRewardLabel;
    public Label? levelEmptyRewardLabel;
    public Label? midLevelRewardLabel;

    private static int shown;

    /// <param name="tokens">The values "level", "xp" and "midlevelxp" for the texts.</param>
    /// <param name="levelRewards">Pictures and amounts.</param>
    /// <param name="midLevelRewards">Pictures and amounts of the gift before the next level.</param>
    /// <param name="timeoutSeconds">How long it stays.</param>
    public void Setup(
        OrderedMap tokens, IReadOnlyList<KeyValuePair<string, int>> levelRewards,
        IReadOnlyList<KeyValuePair<string, int>> midLevelRewards, float timeoutSeconds)
    {
        dismissTimeout = timeoutSeconds;
        Fill(levelRewardLabel, "XpToaster_LevelText", levelRewards.Count > 0);
        Fill(levelEmptyRewardLabel, "XpToaster_EmptyLevelText", levelRewards.Count == 0);
        Fill(midLevelRewardLabel, "XpToaster_MidLevelText", true);
        AddRewards(levelRewards, levelRewardGrid, levelRewardCell, MostLevelRewards, LevelCellWidth);
        AddRewards(midLevelRewards, midLevelRewardGrid, midLevelRewardCell, MostMidLevelRewards, MidLevelCellWidth);
        var showsGift = midLevelRewards.Count > 0 && shown % 2 == 0;
        midLevelRewardGroup.Show(showsGift);
        levelRewardGroup.Show(!showsGift);
        shown++;

        void Fill(Label? label, string key, bool isActive)
        {
            if (label == null)
                return;
            label.Text = VLoc.T("Dialogs", key, tokens) ?? "";
            label.Owner.Active = isActive;
        }
    }

    /// <summary>Puts the first rewards into a centred row.</summary>
    public static void AddRewards(
        IReadOnlyList<KeyValuePair<string, int>> rewards, SceneObject? grid, XpToasterCell? cellTemplate, int maxRewards, float cellWidth)
    {
        if (grid == null || cellTemplate == null)
            return;
        var count = Math.Min(maxRewards, rewards.Count);
        for (var i = 0; i < count; i++)
        {
            var cell = UIHelper.AddChild(grid, cellTemplate.Owner);
            cell.Get<XpToasterCell>()!.Setup(rewards[i].Key, rewards[i].Value);
            cell.LocalPosition = new Vector3((i - (count - 1) * 0.5f) * cellWidth, 0f, 0f);
        }
    }
}
