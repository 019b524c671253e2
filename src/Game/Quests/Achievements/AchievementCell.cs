namespace Shopvane;

/// <summary>An achievement in the list. Once it is reached, its reward can be collected.</summary>
public class AchievementCell : Component
{
    private const string Texts = "Dialogs";
    private const float MeterSeconds = 2f, FieldSeconds = 1f;

    public SceneObject Locked, InProgress, Ready, Earned;

    /// <summary>Shown while the reward can be collected: a rim around the cell and a shine behind the reward.</summary>
    public SceneObject Rim, Shine;

    public Label Name, Description, Progress, Percent, LevelLabel, GroupLabel, RewardLabel;
    public Sprite Icon, RewardIcon, Group;
    public Slider Meter;

    public WQTooltip TooltipPrefab;

    private AchievementPanel panel;
    private ProtoAchievement achievement;

    public override void Awake() => WQEngineNotifications.AchievementProgress += OnAchievementProgress;

    public override void OnDestroy() => WQEngineNotifications.AchievementProgress -= OnAchievementProgress;

    public void Setup(AchievementPanel list, ProtoAchievement record)
    {
        (panel, achievement) = (list, record);
        Name.Text = TitleOf(record);
        Description.Text = VLoc.T(Texts, "Achievements_Description_" + record.id) ?? "";
        GroupLabel.Text = VLoc.T2(Texts, "Achievements_Group_Label_" + record.group, "num", record.sequence) ?? "";
        Group.color = Color.TryParse(VLoc.T(Texts, "Achievements_Group_Color_" + record.group)?[2..], out var color) ? color : Color.White;
        Icon.SetSpriteToFit(record.icon);
        var item = record.rewardItem ?? "";
        RewardIcon.SetSpriteToFit(ItemManager.Instance?.GetItem(item)?.icon);
        RewardLabel.Text = "×" + LocaleFormatter.formatNumber(AmountOf(record));
        Meter.Value = WQAchievementManager.GetProgress(record.id) >= 100f ? 1f : 0f;
        FinalizeAchievement();
    }

    [Callable]
    public void OnClick()
    {
        if (!Collect(achievement, RewardIcon.Owner))
            return;
        FinalizeAchievement();
        // The coloured field fades for a moment, so that the rewards flying out of it can be seen.
        Group.color = Group.color.WithAlpha(0f);
        Tween.Alpha(Group, 1f, FieldSeconds).After(FieldSeconds).InRealTime();
        panel.AlertUpdate();
    }

    /// <summary>Tells how to reach the achievement, unless it has been reached.</summary>
    [Callable]
    public void ShowIconTooltip()
    {
        if (WQAchievementManager.GetProgress(achievement.id) >= 100f)
            return;
        var key = WQLevelManager.CurLevel < achievement.levelUnlock ? "Achievements_Locked_Tooltip_" : "Achievements_Unlocked_Tooltip_";
        WQTooltip.AddTooltip(Group.Owner, TooltipPrefab, VLoc.T2(Texts, key + achievement.id, "level", achievement.levelUnlock) ?? "");
    }

    /// <summary>The achievements whose rewards can be collected.</summary>
    public static IEnumerable<Deed> Deeds() => WQProtoDatabase.All<ProtoAchievement>()
        .Where(static record => WQAchievementManager.Instance!.CanCollect(record.id))
        .Select(static record => new Deed("achievement_" + record.id, record.icon ?? "", TitleOf(record), record.steps, record.steps)
        {
            Rewards = [(record.rewardItem ?? "", AmountOf(record))],
            Collect = place => Collect(record, place),
        });

    /// <summary>Shows the progress, and whether the reward can be collected.</summary>
    public void FinalizeAchievement()
    {
        var done = WQAchievementManager.GetProgress(achievement.id);
        var current = Math.Clamp((int)(done * achievement.steps * 0.01f + 0.5f), 0, achievement.steps);
        // Rounding must not show 100% before everything is done.
        var percent = Math.Clamp((int)(done + 0.5f), 0, 99);
        Progress.Text = VLoc.T2(
            Texts, "Achievements_Progress_" + achievement.id, "current", $"{current:N0}", "max", $"{achievement.steps:N0}", "percent", percent) ?? "";
        Percent.Text = percent + "%";
        LevelLabel.Text = $"{achievement.levelUnlock}";
        Tween.Value(() => Meter.Value, value => Meter.Value = value, done / 100f, MeterSeconds, this).InRealTime();
        Locked.Active = WQLevelManager.CurLevel < achievement.levelUnlock;
        InProgress.Active = !Locked.Active && done < 100f;
        Earned.Active = !Locked.Active && !InProgress.Active && WQAchievementManager.Instance!.IsCollected(achievement.id);
        Ready.Active = Rim.Active = Shine.Active = !Locked.Active && !InProgress.Active && !Earned.Active;
    }

    /// <param name="from">Where the rewards come out.</param>
    private static bool Collect(ProtoAchievement record, SceneObject from)
    {
        var loot = LootTableManager.Instance!;
        var room = FarmStorageManager.CheckForOverflow(loot.PeekDoobers(LootTableOf(record), null, 1));
        if (!room.success && !FTUEManager.IsFTUEActive())
        {
            FarmStorageManager.TellOfNoRoom(room);
            return false;
        }
        if (!WQAchievementManager.Instance!.Collect(record.id))
            return false;
        WQEngineNotifications.RaiseSound("sndGift");
        foreach (var (number, (item, amount)) in loot.RollDoobers(LootTableOf(record), null, 1).Index())
            WQUIManager.Instance!.CreateMyDoober(item, amount, from.Position, 0f, grantImmediate: false, 1, 0)
                .Get<MyDoober>()!.pauseTime = 0.5f + 0.2f * number;
        return true;
    }

    private static int AmountOf(ProtoAchievement record) =>
        LootTableManager.Instance!.PeekDoobers(LootTableOf(record), null, 1).GetValueOrDefault(record.rewardItem ?? "");

    private static string LootTableOf(ProtoAchievement record) =>
        (ExperimentManager.GetExperimentVariant("shopm_achievements") == 3 ? record.altLoot : record.loot) ?? "";

    private static string TitleOf(ProtoAchievement record) => VLoc.T(Texts, "Achievements_Title_" + record.id) ?? "";

    private void OnAchievementProgress(string id, float amount)
    {
        // The template of the cells hears this event too, and has no achievement.
        if (achievement?.id == id)
            FinalizeAchievement();
    }
}
