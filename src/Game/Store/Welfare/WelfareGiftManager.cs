namespace Shopvane;

/// <summary>The packs of the welfare window: the praise fund, the pack for newcomers, and those that anybody can buy at any time.</summary>
public static class WelfareGiftManager
{
    private static readonly PerRun<List<WelfareGift>> Gifts = new(static () => ShopTables.Read<WelfareGift>("Asset_WelfareGift", "WelfareGifts>0>WelfareGift"));
    private static readonly PerRun<List<AwardItem>> Offers = new(static () => ShopTables.Read<AwardItem>("Asset_AwardItems", "AwardItems>0>AwardItem"));
    private static readonly PerRun<List<GrowUpReward>> Rewards = new(static () =>
        ShopTables.Read<GrowUpReward>("Asset_GrowUpRewards", "GrowUpRewards>0>GrowUpReward"));

    public static IReadOnlyList<AwardItem> AwardItemsList => Offers.Value;

    /// <summary>Sorted by praise level.</summary>
    public static IReadOnlyList<GrowUpReward> GrowUpRewardList => Rewards.Value;

    /// <summary>The packs without a page of their own.</summary>
    public static IEnumerable<WelfareGift> Packs => Gifts.Value.Where(static gift => gift.type is not (WelfareGiftType.Chengzhang or WelfareGiftType.Xinshou));

    /// <summary>How many packs have something to collect today.</summary>
    public static int WaitingShares => Packs.Count(static gift => gift.isMonth && gift.Pass.CanCollect);

    /// <summary>How many things can be collected now.</summary>
    public static int Waiting => WaitingShares + GrowUpRewardList.Count(static reward => reward.CanCollect) + (MonthCardRewardManager.CanCollect ? 1 : 0);

    /// <summary>All that can be collected now, for the book.</summary>
    public static IEnumerable<Deed> Deeds() =>
    [
        .. MonthCardRewardManager.Deeds(),
        .. Packs.Where(static gift => gift.isMonth && gift.Pass.CanCollect).Select(ShareOf),
        .. GrowUpRewardList.Where(static reward => reward.CanCollect).Select(PrizeOf),
    ];

    public static WelfareGift GetGiftByType(WelfareGiftType type) => Gifts.Value.Find(gift => gift.type == type)!;

    public static bool GiftBuyed(WelfareGiftType type) => GetGiftByType(type).IsBuyed;

    /// <summary>How many of the praise fund and the newcomers' pack can still be bought.</summary>
    public static int isShowGiftOnNpc() => new[] { WelfareGiftType.Chengzhang, WelfareGiftType.Xinshou }.Count(static type => !GiftBuyed(type));

    private static Deed ShareOf(WelfareGift gift) =>
        new("pack_" + gift.id, "month-card", GameText.Of(gift.name), 1, 1)
        {
            Rewards = Prize.Amounts(gift.Offer.nextItems ?? []), Collect = place => gift.CollectShare(place.Position),
        };

    private static Deed PrizeOf(GrowUpReward reward) =>
        new("fund_" + reward.id, "money-tree", GameText.Of("ui_PraiseNeeded", reward.level), reward.level, reward.level)
        {
            Rewards = Prize.Amounts(reward.items), Collect = place => reward.Collect(place.Position),
        };
}
