namespace Shopvane;

/// <summary>The window of the market's tasks and goals, on a page each. Goals with a reward to collect come first.</summary>
public class MarketMissionPanel : Component
{
    /// <summary>Holds the goals; its first child is their template.</summary>
    public Grid MissonGrid;

    /// <summary>The pages of goals and of tasks.</summary>
    public SceneObject MissionPanel, DailyMissionPanel;

    public Checkbox goalsTab;

    /// <summary>How many rewards wait on the page of goals.</summary>
    public static int GoalsToCollect => MarketMissionManager.Instance?.marketMisssionList.Count(static mission => mission.IsRewardWaiting) ?? 0;

    public override void Start()
    {
        Init();
        if (MarketTaskPanel.TasksToCollect == 0 && GoalsToCollect > 0)
            goalsTab.IsOn = true;
    }

    public void Init()
    {
        var missions = (MarketMissionManager.Instance?.marketMisssionList ?? []).Where(static mission => mission.IsOpen).OrderBy(Place);
        MissonGrid.Fill<missionItem, MarketMission>(missions, static (row, mission) => row.SetUp(mission));
    }

    [Callable]
    public void OnclickMission(bool isOn) => MissionPanel.Active = isOn;

    [Callable]
    public void OnclickDailyMission(bool isOn) => DailyMissionPanel.Active = isOn;

    private static int Place(MarketMission mission) =>
        mission.IsRewardWaiting ? 0 : mission.level >= mission.misstionNum.Length ? 2 : 1;
}
