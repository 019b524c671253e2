namespace Shopvane;

/// <summary>The market's little errands and its long tasks.</summary>
public class MarketTaskPanel : Component
{
    public Grid errands, tasks;

    /// <summary>The kinds of long tasks. They stay in place while the page is open, or the player's next click would hit the wrong one.</summary>
    private List<int> kinds = [];

    /// <summary>How many rewards wait here.</summary>
    public static int TasksToCollect =>
        (RandomMissionManager.Instance?.dailyMissionDatas.Count(static mission => mission.IsDone && RandomMissionItem.IsOwnLine(mission)) ?? 0)
        + Enumerable.Range(0, MainTaskManager.Kinds).Count(static kind => MainTaskManager.NextOf(kind) is { } task && MainTaskManager.IsReached(task));

    public override void Start()
    {
        kinds = [.. Enumerable.Range(0, MainTaskManager.Kinds).Where(MainTaskItem.IsOpen).OrderBy(Place)];
        Show();
    }

    public void Show()
    {
        errands.Fill<RandomMissionItem, RandomMission>(
            RandomMissionManager.Instance!.GetMissions().Where(RandomMissionItem.IsOwnLine), static (card, mission) => card.SetUp(mission));
        tasks.Fill<MainTaskItem, int>(kinds, static (row, kind) => row.SetUp(kind));
    }

    /// <summary>What can be collected stands first, what is done last.</summary>
    private static int Place(int kind) => MainTaskManager.NextOf(kind) is not { } task ? 2 : MainTaskManager.IsReached(task) ? 0 : 1;
}
