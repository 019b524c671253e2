namespace Shopvane;

/// <summary>Today's random supermarket missions. None are drawn yet.</summary>
public class RandomMissionManager
{
    private static readonly PerRun<RandomMissionManager> Made = new(() => new RandomMissionManager());

    public List<RandomMission> dailyMissionDatas = [];

    public static RandomMissionManager Instance => Made.Value;

    /// <param name="name">The goods or star that it happened to, for missions that name one.</param>
    public static void Count(RandomMissionType type, int amount = 1, string? name = null)
    {
        if (Instance.dailyMissionDatas.Find(mission => mission.missionType == (int)type) is { } wanted && (name is null || wanted.missionName == name))
            wanted.completeNum += amount;
    }
}
