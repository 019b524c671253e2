namespace Shopvane;

/// <summary>A reward among the bonus cards of a new level.</summary>
public sealed class LevelUpRewardItem
{
    private static readonly PerRun<List<LevelUpRewardItem>> Table = new(static () =>
        Assets.Load<TextAsset>("config/quests/Asset_LevelupCard") is { } table
            ? [.. new XmlTable(table).Rows<LevelUpRewardItem>("LevelupCards>0>RewardItem")]
            : []);

    [Column("class")] public int rewardItemClass;
    [Column("rate")] public int rewardItemRate;
    [Column("items")] public Currency.Item reward = new();

    /// <summary>The rewards that are of use to the player, by their class. A higher class is better, and class 0 fills up the remaining cards.</summary>
    public static ILookup<int, LevelUpRewardItem> All => Table.Value
        .Where(static one => !MarketConfManager.instance!.IsOutgrown(one.reward.key))
        .ToLookup(static one => one.rewardItemClass);

    public int Amount => DailyCoins.RoundGrown(reward.key, reward.amount);
}
