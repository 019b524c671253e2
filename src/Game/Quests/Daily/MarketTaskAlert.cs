namespace Shopvane;

/// <summary>Counts the rewards that wait among the market's tasks and goals.</summary>
public class MarketTaskAlert : Component
{
    /// <summary>So much can finish a task that nobody tells of them all.</summary>
    private const float Seconds = 0.5f;

    public WQAlertBadge badge;

    public bool tasks = true, goals = true;

    public override void OnEnable() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            badge.UpdateNumAlerts((tasks ? MarketTaskPanel.TasksToCollect : 0) + (goals ? MarketMissionPanel.GoalsToCollect : 0));
            yield return Wait.Seconds(Seconds);
        }
    }
}
