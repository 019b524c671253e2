namespace Shopvane;

/// <summary>A little errand in the market.</summary>
public class RandomMission : SavedRecord
{
    private const int GemsForNotes = 1;

    /// <summary>The id of the goods or the star that it is about, if any.</summary>
    public string missionName = "";

    public int targetNum;
    public int completeNum;
    public int missionType;
    public int rewardgrade;

    public bool IsDone => completeNum >= targetNum;

    /// <summary>The rewards. An errand takes as long as a story, and pays as much. Gems replace recipe notes that are of no use any more.</summary>
    public List<MainTaskReward> Rewards =>
    [
        .. (MarketConfManager.instance!.dailyRandomMissionRewards.Find(row => row.kind == missionType && row.grade == rewardgrade)?.taskReward ?? [])
            .Select(static reward => MarketConfManager.instance.IsOutgrown(reward.name)
                ? new MainTaskReward(InventoryHelper.HardCurrency, GemsForNotes)
                : new MainTaskReward(reward.name, DailyCoins.PayWell(reward.name, reward.num))),
    ];

    protected override void Exchange(SavedFields fields)
    {
        missionName = fields.Value("missionName", missionName);
        targetNum = fields.Value("targetNum", targetNum);
        missionType = fields.Value("missionType", missionType);
        completeNum = fields.Value("completeNum", completeNum);
        rewardgrade = fields.Value("rewardgrade", rewardgrade);
    }
}
