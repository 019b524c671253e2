namespace Shopvane;

/// <summary>Where a mission leads the player, and how its rewards are fetched.</summary>
public partial class MarketMission
{
    /// <summary>A deed that nobody counts one by one.</summary>
    public const string PraiseLevel = "praise_level";

    private const float PauseSeconds = 0.25f, NoticeSeconds = 2f;

    /// <summary>A goal is reached whose reward nobody has fetched.</summary>
    public bool IsRewardWaiting => level < missionReward.Count && Reached > level;

    /// <summary>What the market has no shelf or screen for yet is left out.</summary>
    public bool IsOpen => missonCompleteNum > 0 || Way is { IsOpen: true } way && (Kind == 0 || way.Place!() != null);

    /// <summary>To where it is done.</summary>
    public MarketWay Way => (MarketMissionId)id switch
    {
        _ when Kind is > 0 and var kind => MarketWay.ToShelfOf(kind),
        MarketMissionId.Litter => MarketWay.ToLitter,
        MarketMissionId.GoodsOrdered => MarketWay.ToStorehouse,
        MarketMissionId.HotSales => MarketWay.ToFullShelf,
        MarketMissionId.RushHours => MarketWay.ToRushHour,
        MarketMissionId.Stars => MarketWay.ToStars,
        MarketMissionId.MarketUpgrades => MarketWay.ToScreen("Build"),
        MarketMissionId.ShelfUpgrades => MarketWay.ToLowestShelf,
        >= MarketMissionId.FirstSkill and <= MarketMissionId.LastSkill => MarketWay.ToScreen("Skills"),
        MarketMissionId.PresentsTaken => MarketWay.ToWish,
        _ => MarketWay.ToEmptyShelf,
    };

    /// <summary>The kind of goods whose sales it counts, or 0.</summary>
    private int Kind => MarketMissionManager.KindOf((MarketMissionId)id);

    /// <summary>What goals that are about the same have in common.</summary>
    public string Key => (MarketMissionId)id switch
    {
        MarketMissionId.Litter => Deed.KeyOf(DeedKind.LitterSwept),
        MarketMissionId.HotSales => Deed.KeyOf(DeedKind.HotSale),
        MarketMissionId.RushHours => Deed.KeyOf(DeedKind.RushHour),
        MarketMissionId.Stars => Deed.KeyOf(DeedKind.StarServed),
        MarketMissionId.ShelfUpgrades => Deed.KeyOf(DeedKind.ShelfUpgraded),
        MarketMissionId.MarketUpgrades => Deed.KeyOf(DeedKind.MarketUpgraded),
        MarketMissionId.PraiseLevel => PraiseLevel,
        _ => "goal_" + id,
    };

    /// <summary>The goals with a reward that waits. Several of one mission are fetched together.</summary>
    public static IEnumerable<Deed> Deeds() =>
        MarketMissionManager.Instance!.marketMisssionList.Where(static mission => mission.IsRewardWaiting)
            .SelectMany(static mission => Enumerable.Range(mission.level, mission.Reached - mission.level).Select(mission.ToDeed));

    /// <param name="place">Where the reward comes out.</param>
    public void Collect(SceneObject place)
    {
        if (Take() is not { } reward)
            return;
        if (!reward.IsItem)
        {
            MarketRewardsManager.ShowRewards([reward]);
            return;
        }
        var pickup = WQUIManager.Instance!.CreateMyDoober(reward.item, reward.amount, Vector3.Zero, 0f, false, 1, 0, true).Get<MyDoober>()!;
        (pickup.pauseTime, pickup.sourceTran, pickup.flyPos) = (PauseSeconds, place, Vector3.Zero);
    }

    private Deed ToDeed(int which)
    {
        var (goal, reward) = (misstionNum[which], RewardOf(which));
        return new Deed(Key, icon ?? "", GameText.Of(name ?? ""), goal, goal)
        {
            Rewards = [(reward.Icon, reward.amount)],
            Collect = Collect,
            CollectAtOnce = reward.IsItem ? null : CollectAtOnce,
        };
    }

    /// <summary>With a notice in place of a window.</summary>
    private void CollectAtOnce()
    {
        if (Take() is not { } reward)
            return;
        reward.Grant();
        WQGameManager.Instance?.SaveUserBlob(true);
        ToasterHelper.ShowInfoToaster($"{reward.Name} {reward.Count}", NoticeSeconds, customIcon: reward.Icon);
    }

    /// <summary>The reward of the next goal, if that is reached. From now on it counts as given.</summary>
    private MarketReward? Take()
    {
        if (!IsRewardWaiting)
            return null;
        var reward = NextReward;
        SetCollected(level++, true);
        return reward;
    }
}
