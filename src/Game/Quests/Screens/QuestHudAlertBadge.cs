namespace Shopvane;

/// <summary>The count on the quest button: new quests and finished tasks. Beginners get an arrow too.</summary>
public class QuestHudAlertBadge : Component
{
    private const int FirstArrowLevel = 4;
    private const int LastArrowLevel = 7;

    public WQAlertBadge badge;

    public override void Start()
    {
        WQEngineNotifications.AlertManagerUpdate += AutoUpdate;
        AutoUpdate();
    }

    public override void OnDestroy() => WQEngineNotifications.AlertManagerUpdate -= AutoUpdate;

    public void AutoUpdate()
    {
        var news = WQAlertManager.NumAlertsForCategory(WQQuestManager.NEW_QUEST_ALERT_CATEGORY)
            + WQAlertManager.NumAlertsForCategory(WQQuestManager.FINISHED_TASK_ALERT_CATEGORY);
        badge.UpdateNumAlerts(news);
        if (ArrowQuestIcon.instance == null || WQLevelManager.CurLevel is < FirstArrowLevel or > LastArrowLevel)
            return;
        if (news > 0)
            ArrowQuestIcon.instance.StartArrow();
        else
            ArrowQuestIcon.instance.ExitArrow();
    }
}
