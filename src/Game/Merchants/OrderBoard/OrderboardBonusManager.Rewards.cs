namespace Shopvane;

public partial class OrderboardBonusManager
{
    /// <summary>The rewards that are of use to the player.</summary>
    public static List<ProtoOrderboardBonusReward> GetRewardsForOrderboardBonus(ProtoOrderboardBonus? bonus) =>
        [.. (bonus?.rewards ?? []).Where(static reward => !MarketConfManager.instance!.IsOutgrown(reward.rewardId))];

    /// <summary>The rewards with each item once, in its largest amount.</summary>
    public static List<ProtoOrderboardBonusReward> GetUniqueRewards(ProtoOrderboardBonus bonus) =>
    [
        .. GetRewardsForOrderboardBonus(bonus).GroupBy(static reward => reward.rewardId)
            .Select(static same => same.MaxBy(static reward => reward.rewardAmount)!),
    ];

    /// <summary>Draws a reward by the chances. Null if these leave a rest, and the draw falls into it.</summary>
    public static ProtoOrderboardBonusReward? GetRewardFromChance(ProtoOrderboardBonus? bonus)
    {
        var (draw, reached) = (Rng.Range(0, 100), 0);
        foreach (var reward in GetRewardsForOrderboardBonus(bonus))
            if ((reached += (int)MathF.Round(reward.chance * 100f)) >= draw)
                return reward;
        return null;
    }

    /// <summary>Draws any reward but the last, which stays something special.</summary>
    public static ProtoOrderboardBonusReward? GetRewardFromRandom(ProtoOrderboardBonus? bonus) =>
        GetRewardsForOrderboardBonus(bonus) is { Count: > 0 } rewards ? rewards[Rng.Range(0, rewards.Count - 1)] : null;
}
