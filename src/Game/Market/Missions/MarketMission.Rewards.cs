namespace Shopvane;

/// <summary>Where a mission leads the player, and how its rewards are collected.</summary>
public partial class MarketMission
{
    /// <summary>The key of goals about the praise level, which no DeedKind counts.</summary>
    public const string PraiseLevel = "praise_level";

    private const float PauseSeconds = 0.25f, NoticeSeconds = 2f;

    /// <summary>Whether a goal has been reached whose reward isn't collected yet.</summary>
    public bool IsRewardWaiting => level < missionReward.Count && Reached > level;

    /// <summary>Whether the mission is shown: not while the market has no shelf or screen for it.</summary>
    public bool IsOpen => missonCompleteNum > 0 || Way.IsOpen;

    /// <summary>The way to where the mission can be done.</summary>
    public MarketWay Way => (MarketMissionId)id switch
    {
        var which when MarketMissionManager.KindOf(which) is > 0 and var kind => MarketWay.ToShelfOf(kind),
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

    /// <summary>The key that goals about the same thing share.</summary>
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

    /// <summary>All goals with a reward to collect. Several of one mission are collected together.</summary>
    public static IEnumerable<Deed> Deeds() =>
        MarketMissionManager.Instance!.marketMisssionList.Where(static mission => mission.IsRewardWaiting)
            .SelectMany(static mission => Enumerable.Range(mission.level, mission.Reached - mission.level).Select(mission.ToDeed));

    /// <param name="place">Where the reward flies up from.</param>
    public void Collect(SceneObject place)
    {
        if (Take() is not { } reward)
            return;
        if (!reward.IsItem)
        {
            MarketRewardsManager.ShowRewards([reward]);
            return;
        }
        var pickup = WQUIManager.Instance!.CreateMyDoober(
            reward.item, reward.amount, Vector3.Zero, 0f, grantImmediate: false, 1, 0, inMarketHud: true).Get<MyDoober>()!;
        (pickup.pauseTime, pickup.sourceTran, pickup.flyPos) = (PauseSeconds, place, Vector3.Zero);
    }

    private Deed ToDeed(int which)
    {
        var (goal, reward) = (misstionNum[which], RewardOf(which));
        return new Deed(Key, icon ?? "", GameText.Of(name ?? ""), goal, goal)
        {
            Rewards = [(reward.Icon, reward.amount)],
            Collect = Collect,
            CollectAtOnce = reward.IsItem ? null : _ => CollectAtOnce(),
        };
    }

    /// <summary>Collects the reward with a notice in place of a window.</summary>
    private void CollectAtOnce()
    {
        if (Take() is not { } reward)
            return;
        reward.Grant();
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        ToasterHelper.ShowInfoToaster($"{reward.Name} {reward.Count}", NoticeSeconds, customIcon: reward.Icon);
    }

    /// <summary>Takes the reward of the next goal, if that has been reached. From then on it counts as collected.</summary>
    private MarketReward? Take()
    {
        if (!IsRewardWaiting)
            return null;
        var reward = NextReward;
        SetCollected(level++, true);
        return reward;
    }
}
