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
        {
            // What stands on the farm goes to the build store, where it waits to be placed.
            var inventory = Prize.IsForFarm(reward.name) ? InventoryHelper.GrantedMarketItems : InventoryHelper.Currency;
            inventory?.Add(reward.name, reward.num, "QuestReward:" + quest.id);
        }
    }
}
