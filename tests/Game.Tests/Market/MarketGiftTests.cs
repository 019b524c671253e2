/*
 * Checks rewards, the monthly gift and the order of paid offers against the market's data, without
 * playing through its screens. Each test gets its own MarketWorld, which supplies tables, currency
 * and a clock that can be moved on, and disposes of it afterwards.
 */
namespace Shopvane.MarketTests;

/// <summary>What the market gives away, and what it sells for money.</summary>
public sealed class MarketGiftTests : IDisposable
{
    private readonly MarketWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void EachTypeOfRewardIsGranted()
    {
        const int Milk = 1000, Face = 15;
        var face = world.Tables.GetUserIcon(Face)!;
        var coins = world.Currency.GetCount("coin");
        Assert.False(face.unlock);
        // One reward of each type is granted in a single call. The last has an unknown type, which
        // must not raise an exception.
        MarketRewardsManager.ShowRewards(
            [new("coin", 5), new("market_prise", 3), new("robot", 2), new($"{Milk}", 4), new($"userIcon_{Face}", 1), new("nonsense", 1)]);
        Assert.Equal((coins + 5, 3), (world.Currency.GetCount("coin"), SuperMarketMgr.Instance.mPrise));
        Assert.Equal(4, StoreHouseManager.HaveStorageCount(world.Tables.GetGoodDataById(Milk)!));
        Assert.True(face.unlock);
        Assert.Equal(1, MarketIconManager.GetIconRedPointTipNums());
        MarketIconManager.RaiseIconUsed();
        Assert.Equal(0, MarketIconManager.GetIconRedPointTipNums());

        // Renting the robot again adds to the time that is left.
        new MarketReward("robot", 1).Grant();
        // Two days from the first reward and one from the second make three, or 259200 seconds
        // from now.
        Assert.Equal(WQTime.CurrentUnix() + 3 * 86400, SuperMarketMgr.Instance.RobotEndTime);
    }

    [Fact]
    public void RewardedGoodsAreUpgradedToTheLicensedKind()
    {
        const int Milk = 1000, BubbleTea = 1004, Toast = 5000;
        SuperMarketMgr.Instance.GiveLicence(BubbleTea);
        new MarketReward($"{Milk}", 15).Grant();
        new MarketReward($"{Toast}", 15).Grant();
        // The licence for bubble tea turns the 15 milk into 15 bubble tea, while toast, which it
        // doesn't concern, stays as it is.
        Assert.Equal((0, 15, 15), (Held(Milk), Held(BubbleTea), Held(Toast)));

        int Held(int goods) => StoreHouseManager.HaveStorageCount(world.Tables.GetGoodDataById(goods)!);
    }

    [Fact]
    public void MonthlyGiftPaysOnceADayForThirtyDays()
    {
        var gift = MarketGiftManager.GetMarketGiftConfByType(MarketGiftType.Xianjin)!;
        Assert.False(gift.CollectToday());
        gift.Begin();
        var gems = world.Currency.GetCount("key");
        var days = 0;
        for (; gift.IsBuyed; days++)
        {
            gift.Collect();
            // The second collection on the same day must pay nothing; otherwise the total would
            // grow by four a day instead of the two expected below.
            gift.Collect();
            world.Pass(86400);
        }
        Assert.Equal((MarketGift.Days, gems + MarketGift.Days * 2), (days, world.Currency.GetCount("key")));
    }

    [Fact]
    public void FirstOfferIsRepeatedUntilItIsBought()
    {
        Assert.Equal((LimitType.A, LimitType.A), (GameCenter.CurLimit, GameCenter.GetNextLimit(LimitType.D)));
        GameCenter.NoteBought(LimitType.A);
        // Once bought, the first offer drops out of the round: B leads to C, and D goes back to B
        // instead of A.
        Assert.Equal((LimitType.C, LimitType.B), (GameCenter.GetNextLimit(LimitType.B), GameCenter.GetNextLimit(LimitType.D)));
    }
}
