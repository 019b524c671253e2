namespace Shopvane;

/// <summary>Pays the rewards of completed quests.</summary>
public class QuestRewardManager : Component
{
    public override void Start() => WQQuestManager.RewardGrant += OnGrantRewards;

    public override void OnDestroy() => WQQuestManager.RewardGrant -= OnGrantRewards;

    /// <summary>The first reward, which the dialogs show.</summary>
    public static ProtoQuestReward? GetReward(string questId) => WQQuestManager.Instance?.GetQuest(questId)?.rewards.FirstOrDefault();

    public static IProtoMarketItem? GetMarketReward(string questId) => GetReward(questId) is { } reward
        ? WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(reward.Id)
        : null;

    private static void OnGrantRewards(ProtoQuest quest, ProtoQuestReward[] _)
    {
        foreach (var reward in quest.Pay())
            Prizes.Give(reward.name, reward.num, "QuestReward:" + quest.id);
    }
}
