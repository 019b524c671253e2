namespace Shopvane;

/// <summary>On the button of the market's tasks: how many rewards wait there.</summary>
public class MarketTaskAlert : Component
{
    /// <summary>So much can finish a task that nobody tells of them all.</summary>
    private const float Seconds = 1f;

    public WQAlertBadge badge;

    public override void OnEnable() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            badge.UpdateNumAlerts(CountCollectable());
            yield return Wait.Seconds(Seconds);
        }
    }

    private static int CountCollectable()
    {
        var count = RandomMissionManager.Instance?.dailyMissionDatas.Count(static mission => mission.IsDone) ?? 0;
        for (var kind = 0; kind < MainTaskManager.Kinds; kind++)
            if (MainTaskManager.GetMissionById(kind, MainTaskManager.GetTaskCollectLevelBykind(kind)) is { } task && MainTaskManager.IsReached(task))
                count++;
        return count;
    }
}
