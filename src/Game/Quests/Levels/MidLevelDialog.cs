namespace Shopvane;

/// <summary>A gift on the way to the next level, and what that level will bring.</summary>
public class MidLevelDialog : Component
{
    private const string Texts = "Dialogs";

    public Label TitleLabel, BodyLabel, UnlockLabel;
    public Slider XpProgressBar;

    /// <summary>The gift's picture, which lies on the bar between the two levels.</summary>
    public SceneObject gift;

    public Label fromLevel, toLevel;
    public Grid RewardGrid;
    public UnlockList unlocks;

    /// <summary>The two halves of the dialog. The first takes all the room if the next level brings nothing new.</summary>
    public SceneObject RewardGroup, ItemGroup;

    public Sprite RewardInset;

    private Action? closeCallback;

    /// <summary>Raised when such a dialog opens.</summary>
    public static event Action? LevelUpDialogShown;

    public override void Start() => LevelUpDialogShown?.Invoke();

    /// <param name="data">The gift.</param>
    /// <param name="callback">Runs once, when the player gets the gift.</param>
    public void Setup(ProtoCustomMidLevelDialog data, Action callback)
    {
        closeCallback = callback;
        ShowWay(data);
        var rewards = MidLevelManager.PeekRewards(data);
        RewardGrid.cell = RewardGrid.cell with { X = rewards.Count > 3 ? 112f : 150f };
        RewardGrid.Fill<MidLevelItemCell, KeyValuePair<string, int>>(rewards, static (cell, reward) => cell.Setup(reward.Key, reward.Value));
        ItemGroup.Active = unlocks.Count > 0;
        if (ItemGroup.Active)
            return;
        RewardGroup.LocalPosition = RewardGroup.LocalPosition with { X = 0f };
        RewardInset.Owner.LocalScale = RewardInset.Owner.LocalScale with { X = 800f };
    }

    [Callable]
    public void OnDialogClosing()
    {
        if (closeCallback is not { } done)
            return;
        closeCallback = null;
        foreach (var (place, cell) in RewardGrid.Owner.GetAllInChildren<MidLevelItemCell>().Index())
            cell.DropDoober(place);
        done();
    }

    private void ShowWay(ProtoCustomMidLevelDialog data)
    {
        if (WQProtoDatabase.GetProtoLevelForXp(data.xpRequirement) is not { } from)
            return;
        var next = from.level + 1;
        // The player may have reached the next level while the dialog waited for a quiet moment. Then there is only the gift to speak of.
        var isPassed = WQLevelManager.CurLevel >= next;
        TitleLabel.Text = VLoc.T2(Texts, isPassed || string.IsNullOrEmpty(data.customTitle) ? "MidLevel_Title" : data.customTitle, "level", next) ?? "";
        BodyLabel.Text = VLoc.T2(Texts, "MidLevel_SubTitle", "level", next) ?? "";
        UnlockLabel.Text = VLoc.T2(Texts, "MidLevel_Unlock", "level", next) ?? "";
        (fromLevel.Text, toLevel.Text) = ($"{from.level}", $"{next}");
        var to = WQProtoDatabase.All<ProtoLevel>().FirstOrDefault(level => level.level == next);
        // Gifts go on after the last level.
        toLevel.Owner.Parent!.Active = to is not null;
        XpProgressBar.Value = to is null ? 1f : (data.xpRequirement - from.xpRequirement) / (float)(to.xpRequirement - from.xpRequirement);
        gift.LocalPosition = gift.LocalPosition with { X = XpProgressBar.width * (XpProgressBar.Value - 0.5f) };
        if (!isPassed && WQProtoDatabase.All<ProtoCustomLevelUpDialog>().FirstOrDefault(record => record.level == next) is { } news)
            unlocks.Show(news);
    }
}
