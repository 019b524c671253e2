namespace Shopvane;

/// <summary>A random supermarket mission of today.</summary>
public class RandomMission
{
    /// <summary>A goods id, a star id or a word, by the kind of the mission.</summary>
    public string missionName = "";
    public int targetNum;
    public int completeNum;
    public int missionType;
    public int rewardgrade;
    public List<MainTaskReward> randommissionReward = [];
    public string MissionDesc = "";
}
