namespace Shopvane;

/// <summary>The market's little errands and its long tasks.</summary>
public class MarketTaskPanel : Component
{
    public Grid errands, tasks;

    public override void Start()
    {
        ShowErrands();
        tasks.Fill<MainTaskItem, int>(Enumerable.Range(0, MainTaskManager.Kinds), static (row, kind) => row.SetUp(kind));
    }

    public void ShowErrands() =>
        errands.Fill<RandomMissionItem, RandomMission>(RandomMissionManager.Instance!.GetMissions(), static (card, mission) => card.SetUp(mission));
}
