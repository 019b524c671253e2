namespace Shopvane;

/// <summary>Today's random supermarket missions. None are drawn yet.</summary>
public class RandomMissionManager
{
    public static RandomMissionManager Instance => Made.Value;

    private static readonly PerRun<RandomMissionManager> Made = new(() => new RandomMissionManager());

    public List<RandomMission> dailyMissionDatas = [];
}
