namespace Shopvane;

/// <summary>A chest of the daily work, and the points that open it.</summary>
public class EverydayWorkReward
{
    public int id;
    public int needPoint;
    public string rewardItem = "";
    public int rewardCount;

    /// <summary>How much the chest holds. Coins grow with the player.</summary>
    public int Amount => DailyCoins.Grown(rewardItem, rewardCount);
}
