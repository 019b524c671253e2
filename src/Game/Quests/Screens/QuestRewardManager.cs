namespace Shopvane;

/// <summary>Pays what complete quests promise.</summary>
public class QuestRewardManager : Component
{
    private const int MostGrown = 100;

    public override void Start() => WQQuestManager.RewardGrant += OnGrantRewards;

    public override void OnDestroy() => WQQuestManager.RewardGrant -= OnGrantRewards;

    /// <summary>The first reward, which the dialogs show.</summary>
    public static ProtoQuestReward? GetReward(string questId) => WQQuestManager.Instance?.GetQuest(questId)?.rewards.FirstOrDefault();

    public static IProtoMarketItem? GetMarketReward(string questId) => GetReward(questId) is { } reward
        ? WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(string.IsNullOrEmpty(reward.marketItem) ? reward.item : reward.marketItem)
        : null;

    /// <summary>Stories that a player keeps for later pay no less than a good day's first coins by then.</summary>
    public static int AmountOf(ProtoQuestReward reward) =>
        Math.Max(reward.amount, DailyCoins.RoundGrown(reward.item ?? "", Math.Min(reward.amount, MostGrown)));

    private static void OnGrantRewards(ProtoQuest quest, ProtoQuestReward[] rewards)
    {
        foreach (var reward in rewards)
            InventoryHelper.Currency?.Add(reward.item ?? "", AmountOf(reward), "QuestReward:" + quest.id);
    }
}
