namespace Shopvane;

/// <summary>Opens the achievements, and shows how many rewards can be collected there.</summary>
public class ButtonOpenAchievements : Component
{
    public WQAlertBadge badge;

    public override void Start()
    {
        WQAchievementManager.Checked += Show;
        Show();
    }

    public override void OnDestroy() => WQAchievementManager.Checked -= Show;

    [Callable]
    public static void OpenDialog() => WQUIManager.Instance?.OpenCustomDialog<AchievementPanel>();

    private void Show() => badge.UpdateNumAlerts(WQAchievementManager.CountCollectable());
}
