/*
 * Plays, skips days and shifts the server's time to see when pocket money is paid, then spends it
 * through PaymentSDK. The tests share one running game and one purse, so they empty the purse or
 * note its balance before they compare. Two clocks matter: game.Skip moves the game's time, while
 * setServerTime alone imitates a changed clock.
 */
namespace Shopvane.StoreTests;

/// <summary>What the valley's bank pays the player, and when.</summary>
[Trait("Process", "Farms")]
public sealed class PocketMoneyTests(StartedGame started) : IClassFixture<StartedGame>
{
    /// <summary>
    /// A quarter of an hour of play earns the day's money. The gift at pay point 31 costs 1.
    /// </summary>
    private const int MinutesOfPlay = 15, FreeGift = 31;

    private readonly GameDriver game = started.Play;

    private static PocketMoney Purse => PocketMoney.Instance!;

    [Fact]
    public void PocketMoneyIsPaidOncePerDayDespiteClockChanges()
    {
        Empty();
        game.Run(60f * MinutesOfPlay);
        // The first payment includes the money for all levels reached so far.
        var first = Purse.Held;
        Assert.True(first >= PocketMoney.ADay);
        // Another quarter of an hour on the same day must bring nothing.
        game.Run(60f * MinutesOfPlay);
        Assert.Equal(first, Purse.Held);

        var today = WQTime.CurrentUnix();
        // The days count from the same start and not from each other, so 0 goes back to today and
        // the last 1 returns to a day already seen. The server's time is in milliseconds, hence
        // the factor 1000.
        foreach (var days in (ReadOnlySpan<int>)[1, 400, 0, 3000, 1])
        {
            WQTime.setServerTime((today + days * (long)WQTime.DAY) * 1000);
            game.Run(20f);
        }
        Assert.Equal(first, Purse.Held);

        // Now a day really passes, and the server's time is brought back in line with it.
        game.Skip(WQTime.DAY);
        WQTime.setServerTime(Clock.UnixNow * 1000);
        game.Run(20f);
        Assert.Equal(first + PocketMoney.ADay, Purse.Held);

        // Loading the purse's own saved data must neither pay again nor lose money.
        Purse.RestoreFromBlobData(Json.ReadMap(Json.Write(Purse.GetBlobDataToSave()!))!);
        Assert.Equal(first + PocketMoney.ADay, Purse.Held);
    }

    [Fact]
    public void ShortVisitsAddUpToADaysPocketMoney()
    {
        game.Skip(2 * WQTime.DAY);
        WQTime.setServerTime(Clock.UnixNow * 1000);
        // Collects whatever is due by now, so that only the next payment falls into the measured
        // part.
        game.Run(60f * MinutesOfPlay);
        game.Skip(2 * WQTime.DAY);
        WQTime.setServerTime(Clock.UnixNow * 1000);
        var before = Purse.Held;
        for (var visit = 0; visit < 4; visit++)
        {
            // Four visits of 3.75 minutes make the 15 needed. Progress must survive the restart
            // and the hour between visits.
            game.Run(60f * MinutesOfPlay / 4f);
            game.SaveAndRestart(WQTime.HOUR);
            game.WaitFor("Market_HUD(Clone)", 60f);
            game.Run(5f);
        }
        // Two days were skipped, but just one day's money comes.
        Assert.Equal(before + PocketMoney.ADay, Purse.Held);
    }

    /// <summary>Ten levels at once cost ten times as much as a package at a pay point of the same price.</summary>
    [Theory]
    [InlineData(8, 1200)]
    [InlineData(102, 120)]
    public void AllThatIsSpentCountsTowardsTheRegularsCard(int payPoint, int price)
    {
        // Makes the bill affordable whatever the tests before have left in the purse.
        Purse.PayBack(price);
        var (held, counted) = (Purse.Held, IAPManager_New.RechargeCount);
        PaymentSDK.doCharge(payPoint, 0, "A little something", static () => { });
        game.Tap("Payment(Clone)/Pay");
        game.Run(1f);
        // A tenth of the price is counted: 1200 adds 120, and 120 adds 12.
        Assert.Equal((held - price, counted + price / 10), (Purse.Held, IAPManager_New.RechargeCount));
    }

    [Fact]
    public void BuyingIsImpossibleWithoutEnoughPocketMoney()
    {
        Empty();
        PaymentSDK.doCharge(FreeGift, 0, "A little something", static () => Assert.Fail("delivered unpaid"));
        game.WaitFor("Payment(Clone)");
        game.Run(1f);
        Assert.False(game.Find("Payment(Clone)/Pay")!.Get<Button>()!.IsUsable);
        game.Tap("Payment(Clone)/Later");
        game.Run(1f);

        // Without a price there is nothing to pay, and the goods must not be handed over for free.
        PaymentSDK.doCharge(0, 0, "Something without a price", static () => Assert.Fail("delivered unpaid"));
        game.Run(1f);

        Purse.PayIn(5);
        var isDelivered = false;
        PaymentSDK.doCharge(FreeGift, 0, "A little something", () => isDelivered = true);
        game.Tap("Payment(Clone)/Pay");
        game.Run(1f);
        // 5 paid in less the price of 1 leaves 4.
        Assert.Equal((true, 4), (isDelivered, Purse.Held));
    }

    /// <summary>
    /// Take reports whether it succeeded, so a purse that can't be emptied fails here and not in a
    /// later sum.
    /// </summary>
    private static void Empty() => Assert.True(Purse.Take(Purse.Held));
}
