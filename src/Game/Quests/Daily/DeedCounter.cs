using System.Globalization;

namespace Shopvane;

/// <summary>Tells daily work, errands and the long tasks what the player has done.</summary>
public sealed class DeedCounter : Component
{
    private static readonly Dictionary<DeedKind, EverydayWorkType> Works = new()
    {
        [DeedKind.CropHarvested] = EverydayWorkType.种植,
        [DeedKind.AnimalHarvested] = EverydayWorkType.饲养,
        [DeedKind.WorkshopJob] = EverydayWorkType.生产,
        [DeedKind.OrderSent] = EverydayWorkType.订单,
        [DeedKind.GoodsLaid] = EverydayWorkType.超市上货,
        [DeedKind.WholesalerServed] = EverydayWorkType.飞机订单,
        [DeedKind.SmallAnimalsBred] = EverydayWorkType.牧场,
        [DeedKind.CowCaught] = EverydayWorkType.套牛,
        [DeedKind.CameIn] = EverydayWorkType.登录游戏,
        [DeedKind.HotSale] = EverydayWorkType.设置热卖,
        [DeedKind.RushHour] = EverydayWorkType.超市双十一,
        [DeedKind.StarServed] = EverydayWorkType.明星任务,
        [DeedKind.LitterSwept] = EverydayWorkType.清理垃圾,
        [DeedKind.ShelfUpgraded] = EverydayWorkType.货架升级,
        [DeedKind.SkillUpgraded] = EverydayWorkType.技能升级,
        [DeedKind.RanksSeen] = EverydayWorkType.排行榜,
    };

    private static readonly Dictionary<EverydayWorkType, string> Keys = Works.ToDictionary(static pair => pair.Value, static pair => Deed.KeyOf(pair.Key));

    private static readonly Dictionary<DeedKind, RandomMissionType> Errands = new()
    {
        [DeedKind.GoodsOrdered] = RandomMissionType.GoodsOrdered,
        [DeedKind.GoodsSold] = RandomMissionType.GoodsSold,
        [DeedKind.RushHour] = RandomMissionType.RushHours,
        [DeedKind.LitterSwept] = RandomMissionType.Litter,
        [DeedKind.StreetCoins] = RandomMissionType.StreetCoins,
        [DeedKind.HousePraise] = RandomMissionType.HousePraise,
        [DeedKind.Income] = RandomMissionType.Income,
        [DeedKind.HotSale] = RandomMissionType.HotSales,
    };

    public override void Awake() => WQEngineNotifications.DeedDone += OnDeed;

    public override void OnDestroy() => WQEngineNotifications.DeedDone -= OnDeed;

    /// <summary>The key that quests, errands and goals share when they count the same deed.</summary>
    public static string KeyOf(EverydayWorkType work) =>
        Keys.GetValueOrDefault(work) ?? EverydayWorkManager.QuestEvent + (int)work;

    private static void OnDeed(DeedKind kind, int amount, long which)
    {
        switch (kind)
        {
            case DeedKind.FriendVisited:
                EverydayWorkManager.Instance?.OnVisitNeighborHome(which.ToString(CultureInfo.InvariantCulture));
                break;
            case DeedKind.CustomerServed:
                QuestHooks.RaiseGenericQuestEvent(QuestHooks.CustomerServed);
                break;
            case DeedKind.GoodsOrdered:
                MainTaskManager.setTaskGoodsJinhuo((int)which, 1);
                break;
            case DeedKind.GoodsLaid:
                MainTaskManager.setTaskGoodsShangjia((int)which, 1);
                break;
            case DeedKind.MarketUpgraded:
                MainTaskManager.SetTaskLevelBykind((int)MainTaskKind.MarketSize, (int)which);
                break;
        }
        if (Errands.TryGetValue(kind, out var errand))
            RandomMissionManager.Count(errand, amount, which.ToString(CultureInfo.InvariantCulture));
        if (Works.TryGetValue(kind, out var work))
            for (var i = 0; i < amount; i++)
                EverydayWorkManager.RaiseWorkTaskDone(work);
    }
}
