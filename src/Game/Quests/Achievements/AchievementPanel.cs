namespace Shopvane;

/// <summary>The list of achievements, with tabs for those under way, those of later levels and those earned.</summary>
public class AchievementPanel : Component
{
    public Grid Grid;
    public DraggablePanel DraggablePanel;
    public Checkbox unlockedToggle, lockedToggle, earnedToggle;

    /// <summary>The number of rewards to collect, on the tab of earned achievements.</summary>
    public WQAlertBadge alertBadge;

    public Label emptyLabel;

    public override void Awake() => WQEngineNotifications.AchievementCompleted += OnCompleted;

    public override void OnDestroy()
    {
        WQEngineNotifications.AchievementCompleted -= OnCompleted;
        WQAchievementManager.RequestAchievementCheck();
    }

    public override void Start()
    {
        if (WQAchievementManager.CountCollectable() > 0)
            earnedToggle.IsOn = true;
        foreach (var tab in new[] { unlockedToggle, lockedToggle, earnedToggle })
            tab.OnChanged = isOn =>
            {
                if (isOn)
                    Populate();
            };
        Populate();
    }

    public void AlertUpdate() => alertBadge.UpdateNumAlerts(WQAchievementManager.CountCollectable());

    /// <summary>Lists the achievements of the chosen tab. Those already collected come last.</summary>
    public void Populate()
    {
        AlertUpdate();
        var achievements = WQProtoDatabase.All<ProtoAchievement>().Where(IsShown)
            .OrderBy(static record => WQAchievementManager.Instance!.IsCollected(record.id)).ToList();
        Grid.Fill<AchievementCell, ProtoAchievement>(achievements, (cell, record) => cell.Setup(this, record));
        DraggablePanel.ResetPosition();
        emptyLabel.Owner.Active = achievements.Count == 0;
        var reason = earnedToggle.IsOn ? "Achievements_Empty_Earned"
            : lockedToggle.IsOn ? "Achievements_Empty_Locked"
            : "Achievements_Empty_Unlocked";
        emptyLabel.Text = VLoc.T("Dialogs", reason) ?? "";
    }

    private bool IsShown(ProtoAchievement record)
    {
        var isDone = WQAchievementManager.GetProgress(record.id) >= 100f;
        if (earnedToggle.IsOn)
            return isDone;
        var isLocked = record.levelUnlock > WQLevelManager.CurLevel;
        return isLocked == lockedToggle.IsOn && (isLocked || !isDone) && (isDone || record.active.EvaluateOrDefault(true));
    }

    private void OnCompleted(string id) => Populate();
}
