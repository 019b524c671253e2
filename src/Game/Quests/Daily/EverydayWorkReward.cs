namespace Shopvane;

/// <summary>A chest of the daily work, and the points that open it.</summary>
public class EverydayWorkReward
{
    public int id;
    public int needPoint;
    public string rewardItem = "";
    public int rewardCount;
}
