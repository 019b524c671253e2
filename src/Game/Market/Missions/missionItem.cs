namespace Shopvane;

/// <summary>A mission in the list: its progress, the next reward, and the button that fetches it.</summary>
public class missionItem : Component
{
    private const float PauseSeconds = 0.25f, NoticeSeconds = 2f;

    public Label missonName;
    public Sprite icon;
    public Slider missonProcess;

    /// <summary>One for each goal, at equal distances on the bar; those of the goals reached shine.</summary>
    public Sprite[] stars = [];
    public SceneObject btnCollect, btnUnComplete, btnAllComplete;
    public Label Curprogress;
    public Sprite rewardIcon;
    public Label rewardAmount;

    /// <summary>Around what can be collected.</summary>
    public SceneObject rim;

    [Runtime] public MarketMission Curmisson;

    public void SetUp(MarketMission mission)
    {
        Curmisson = mission;
        missonName.Text = GameText.Of(mission.name ?? "");
        icon.SetSpriteToFit(mission.icon);
        updateData();
    }

    /// <summary>What the market has no shelf or screen for yet is left out.</summary>
    public static bool IsOpen(MarketMission mission) =>
        mission.missonCompleteNum > 0 || WayOf(mission) is { IsOpen: true } way && (KindOf(mission) == 0 || way.Place!() != null);

    [Callable]
    public void OnGo() => WayOf(Curmisson).Lead();

    [Callable]
    public void OnclickCollect()
    {
        Collect(Curmisson, rewardIcon.Owner);
        updateData();
    }

    /// <summary>The goals with a reward that waits.</summary>
    public static IEnumerable<Deed> Deeds() => MarketMissionManager.Instance!.marketMisssionList.Where(static mission => mission.Reached > mission.level).Select(static mission =>
    {
        var (goal, reward) = (mission.misstionNum[mission.level], mission.NextReward);
        return new Deed(KeyOf(mission), mission.icon ?? "", GameText.Of(mission.name ?? ""), goal, goal)
        {
            Rewards = [(reward.Icon, reward.amount)],
            Collect = place => Collect(mission, place),
            CollectAtOnce = reward.IsGoods ? () => CollectGoods(mission) : null,
        };
    });

    /// <param name="place">Where the reward comes out.</param>
    private static void Collect(MarketMission mission, SceneObject place)
    {
        if (Take(mission) is not { } reward)
            return;
        if (!reward.IsItem)
        {
            MarketRewardsManager.ShowRewards([reward]);
            return;
        }
        var pickup = WQUIManager.Instance!.CreateMyDoober(reward.item, reward.amount, Vector3.Zero, 0f, false, 1, 0, true).Get<MyDoober>()!;
        (pickup.pauseTime, pickup.sourceTran, pickup.flyPos) = (PauseSeconds, place, Vector3.Zero);
    }

    /// <summary>Into the storehouse, with a notice in place of a window.</summary>
    private static void CollectGoods(MarketMission mission)
    {
        if (Take(mission) is not { } reward)
            return;
        reward.Grant();
        WQGameManager.Instance?.SaveUserBlob(true);
        ToasterHelper.ShowInfoToaster($"{reward.Name} {reward.Count}", NoticeSeconds, customIcon: reward.Icon);
    }

    /// <summary>The reward of the next goal, if that is reached. From now on it counts as given.</summary>
    private static MarketReward? Take(MarketMission mission)
    {
        var level = mission.level;
        if (mission.Reached <= level || level >= mission.missionReward.Count)
            return null;
        var reward = mission.NextReward;
        mission.level = level + 1;
        mission.isCollect0 |= level == 0;
        mission.isCollect1 |= level == 1;
        mission.isCollect2 |= level == 2;
        return reward;
    }

    private static string KeyOf(MarketMission mission) => (MarketMissionId)mission.id switch
    {
        MarketMissionId.Litter => Deed.KeyOf(DeedKind.LitterSwept),
        MarketMissionId.HotSales => Deed.KeyOf(DeedKind.HotSale),
        MarketMissionId.RushHours => Deed.KeyOf(DeedKind.RushHour),
        MarketMissionId.Stars => Deed.KeyOf(DeedKind.StarServed),
        MarketMissionId.ShelfUpgrades => Deed.KeyOf(DeedKind.ShelfUpgraded),
        _ => "goal_" + mission.id,
    };

    private void updateData()
    {
        var goals = Curmisson.misstionNum;
        var (count, reached, level) = (Curmisson.missonCompleteNum, Curmisson.Reached, Curmisson.level);
        var goal = goals[Math.Min(reached, goals.Length - 1)];
        Curprogress.Text = $"{LocaleFormatter.formatNumber(Math.Min(count, goal))}/{LocaleFormatter.formatNumber(goal)}";
        missonProcess.Value = Progress(goals, count, reached);
        for (var i = 0; i < stars.Length; i++)
            stars[i].gray = i >= reached;
        var isDone = level >= goals.Length;
        btnCollect.Active = rim.Active = !isDone && reached > level;
        btnUnComplete.Active = !isDone && !btnCollect.Active;
        btnAllComplete.Active = isDone;
        rewardIcon.Owner.Active = rewardAmount.Owner.Active = !isDone;
        if (isDone)
            return;
        var reward = Curmisson.NextReward;
        rewardIcon.SetSprite(reward.Icon, keepOldScale: true);
        rewardAmount.Text = LocaleFormatter.formatNumber(reward.amount);
    }

    private static MarketWay WayOf(MarketMission mission) => (MarketMissionId)mission.id switch
    {
        _ when KindOf(mission) is > 0 and var kind => MarketWay.ToShelfOf(kind),
        MarketMissionId.Litter => MarketWay.ToLitter,
        MarketMissionId.GoodsOrdered => MarketWay.ToStorehouse,
        MarketMissionId.HotSales => MarketWay.ToFullShelf,
        MarketMissionId.RushHours => MarketWay.ToRushHour,
        MarketMissionId.Stars => MarketWay.ToScreen("Stars"),
        MarketMissionId.MarketUpgrades => MarketWay.ToScreen("Build"),
        MarketMissionId.ShelfUpgrades => MarketWay.ToLowestShelf,
        >= MarketMissionId.FirstSkill and <= MarketMissionId.LastSkill => MarketWay.ToScreen("Skills"),
        MarketMissionId.PresentsTaken => MarketWay.ToWish,
        _ => MarketWay.ToEmptyShelf,
    };

    /// <summary>0 for a goal that is not about goods of one kind.</summary>
    private static int KindOf(MarketMission mission) => MarketMissionManager.KindOf((MarketMissionId)mission.id);

    // The goals lie ever farther apart, so each takes an equal part of the bar.
    private static float Progress(int[] goals, int count, int reached)
    {
        if (reached == goals.Length)
            return 1f;
        var from = reached == 0 ? 0 : goals[reached - 1];
        return (reached + (float)(count - from) / (goals[reached] - from)) / goals.Length;
    }
}
