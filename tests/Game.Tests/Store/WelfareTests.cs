using System.Globalization;

namespace Shopvane.StoreTests;

/// <summary>The month's calendar and the praise fund.</summary>
public sealed class WelfareTests : IDisposable
{
    private const long Day = 86400;

    private readonly MarketWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("2026-02-01", 0)]
    [InlineData("2026-02-08", 1)]
    [InlineData("2026-06-07", 0)]
    [InlineData("2026-08-31", 5)]
    public void AWeekRunsFromMondayToSunday(string date, int week) =>
        Assert.Equal(week, MonthCardRewardManager.getWeekCount(DateTime.Parse(date, CultureInfo.InvariantCulture)));

    [Theory]
    [InlineData("2026-06-10", "2026-06-01", "2026-07-05")]
    [InlineData("2026-05-10", "2026-04-27", "2026-06-07")]
    public void TheCalendarShowsWholeWeeksThroughTheFirstOfTheNextMonth(string date, string first, string last)
    {
        var days = MonthCardRewardManager.DaysAround(DateTime.Parse(date, CultureInfo.InvariantCulture)).Select(static day => $"{day:yyyy-MM-dd}").ToList();
        Assert.Equal((first, last), (days[0], days[^1]));
    }

    [Fact]
    public void EachDaysGiftComesOnceAndSettingTheClockBackBringsNoMore()
    {
        while (MonthCardRewardManager.Today.DayOfWeek != DayOfWeek.Sunday)
            world.Pass(Day);
        var (gift, held) = (MonthCardRewardManager.getRewradItem(MonthCardRewardManager.Today).items, world.Currency.GetCount("key"));
        Assert.Equal("key", gift.key);
        MonthCardRewardManager.Collect(default);
        MonthCardRewardManager.Collect(default);
        world.Pass(-Day);
        MonthCardRewardManager.Collect(default);
        // Sunday's gift is tripled.
        Assert.Equal(held + 3 * gift.amount, world.Currency.GetCount("key"));
        world.Pass(2 * Day);
        Assert.True(MonthCardRewardManager.CanCollect);
    }

    [Fact]
    public void AClockThatWasSetAheadNeitherLosesNorAddsDailyGifts()
    {
        MonthCardRewardManager.Collect(default);
        // The clock was years ahead, and a gift was taken then: it counts as tomorrow's.
        world.Pass(1000 * Day);
        MonthCardRewardManager.Collect(default);
        world.Pass(-999 * Day);
        Assert.False(MonthCardRewardManager.CanCollect);
        world.Pass(Day);
        Assert.True(MonthCardRewardManager.CanCollect);
        MonthCardRewardManager.Collect(default);

        // Gifts that were taken by moving the clock ahead day by day are missing afterwards.
        for (var i = 0; i < 3; i++)
        {
            world.Pass(Day);
            MonthCardRewardManager.Collect(default);
        }
        world.Pass(-3 * Day);
        for (var i = 0; i < 4; i++)
        {
            Assert.False(MonthCardRewardManager.CanCollect);
            world.Pass(Day);
        }
        Assert.True(MonthCardRewardManager.CanCollect);
    }

    [Fact]
    public void AMonthlyPackPaysDailyAndOtherPacksCanBeBoughtAgain()
    {
        PaymentSDK.Service = new WillingBank();
        var (month, coins) = (WelfareGiftManager.GetGiftByType(WelfareGiftType.Zuanshi), WelfareGiftManager.GetGiftByType(WelfareGiftType.Jinbi));
        var (gems, held) = (world.Currency.GetCount("key"), world.Currency.GetCount("coin"));
        month.Buy(month.Offer, "", static () => { });
        for (var day = 0; day < 40; day++)
        {
            month.Pass.Collect(month.Offer.nextItems!, "", default);
            month.Pass.Collect(month.Offer.nextItems!, "", default);
            world.Pass(Day);
        }
        Assert.Equal((gems + 40 + 30, false), (world.Currency.GetCount("key"), month.IsBuyed));

        coins.Buy(coins.Offer, "", static () => { });
        coins.Buy(coins.Offer, "", static () => { });
        Assert.Equal(held + 2 * coins.Offer.nowItmes![0].amount, world.Currency.GetCount("coin"));
    }

    /// <summary>The smallest pack in the shop has 9 gems for 60 play money.</summary>
    [Fact]
    public void APackWithGemsHoldsAsManyAsItsPriceBuys() => Assert.All(WelfareGiftManager.AwardItemsList, static offer =>
    {
        if (offer.nowItmes?.Find(static item => item.key == "key") is { amount: var gems })
            Assert.True(60 * gems >= 9 * PayConstant.InPlayMoney(offer.PayId), $"{offer.id} holds {gems} gems");
    });

    [Fact]
    public void ThePraiseFundPaysForReachedLevelsOnlyAfterItIsBought()
    {
        var first = WelfareGiftManager.GrowUpRewardList[0];
        SuperMarketMgr.AddPrise(50, excuteCallback: true);
        Assert.True(first.IsReached);
        first.Collect(default);
        Assert.False(first.AlreadyGet);

        Prefs.SetString("MonthCard_LeftDay_End" + WelfareGiftManager.GetGiftByType(WelfareGiftType.Chengzhang).id, "2026-01-01");
        var held = world.Currency.GetCount("key");
        first.Collect(default);
        first.Collect(default);
        Assert.Equal(held + first.items[0].amount, world.Currency.GetCount("key"));
        Assert.False(WelfareGiftManager.GrowUpRewardList[^1].CanCollect);
    }

    private sealed class WillingBank : IPaymentService
    {
        public void Charge(int payPoint, string goods, string picture, int price, Action<bool> answer) => answer(true);
    }
}
