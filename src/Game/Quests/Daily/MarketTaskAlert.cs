namespace Shopvane;

/// <summary>Counts the rewards that wait among the market's tasks and goals.</summary>
public class MarketTaskAlert : WatchingBadge
{
    public bool tasks = true, goals = true;

    protected override int Count => (tasks ? MarketTaskPanel.TasksToCollect : 0) + (goals ? MarketMissionPanel.GoalsToCollect : 0);
}
