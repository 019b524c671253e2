/*
 * Pays into a purchase tracker, moves the test clock and checks the figures that result. Expect
 * and Ask read them through rule expressions, as the design data does, so the functions' names and
 * arguments are tested along with the sums. The other tests call the tracker and the daily average
 * directly. No real time passes: days go by only through Clock.Source.Advance.
 */
namespace Shopvane.StoreTests;

/// <summary>The figures about payments and days of play that rules in the design data can use.</summary>
public sealed class PlayerFiguresTests : GameTest
{
    [Fact]
    public void RulesKnowWhatThePlayerHasPaidAndWhen()
    {
        var paid = new SceneObject("Managers").Add<PlayerPurchaseTracker>();
        Expect(0f, 0u, 0f, isRecent: false, isLapsed: false);
        // 6 and 3 make 9 in 2 payments, so the average is 4.5.
        paid.UpdatePurchaseData("", 6f);
        paid.UpdatePurchaseData("", 3f);
        var saved = paid.GetBlobDataToSave()!;
        Expect(9f, 2u, 4.5f, isRecent: true, isLapsed: false);
        // Three full days no longer count as "within 3 days". Lapsing starts later, so at this
        // point both answers are false.
        Clock.Source.Advance(3 * WQTime.DAY);
        Expect(9f, 2u, 4.5f, isRecent: false, isLapsed: false);
        // Makes seven days since the last payment, when the buyer counts as lapsed.
        Clock.Source.Advance(4 * WQTime.DAY);
        Expect(9f, 2u, 4.5f, isRecent: false, isLapsed: true);
        SceneObject.Destroy(paid.Owner);
        // The destroyed tracker is gone only after a frame. Without it, the old figures could
        // still be found.
        App.Frame(0.1f);
        Expect(0f, 0u, 0f, isRecent: false, isLapsed: false);
        // Goes through JSON text as a saved game would. The buyer is still lapsed, so restoring
        // must keep the time of the payment and not start it anew.
        new SceneObject("Managers").Add<PlayerPurchaseTracker>().RestoreFromBlobData(Json.ReadMap(Json.Write(saved))!);
        Expect(9f, 2u, 4.5f, isRecent: false, isLapsed: true);
    }

    /// <summary>
    /// A row holds the days since the payment, the amount, the detailed result and the simple one.
    /// Day 14 is still active and day 15 is monthly. At 45 days the detailed result is lapsed,
    /// while the simple one is already non-active. An amount of 15 is tier two in detail but tier
    /// three in the simple scheme.
    /// </summary>
    [Theory]
    [InlineData(14, 25,
        PlayerPurchaseCategory.ACTIVE_PAYER, PlayerPurchaseTier.PAYER_TIER_ONE,
        PlayerPurchaseCategory.ACTIVE_PAYER, PlayerPurchaseTier.PAYER_TIER_ONE)]
    [InlineData(15, 15,
        PlayerPurchaseCategory.MONTHLY_ACTIVE_PAYER, PlayerPurchaseTier.PAYER_TIER_TWO,
        PlayerPurchaseCategory.MONTHLY_ACTIVE_PAYER, PlayerPurchaseTier.PAYER_TIER_THREE)]
    [InlineData(45, 5,
        PlayerPurchaseCategory.LAPSED_MONTHLY_ACTIVE_PAYER, PlayerPurchaseTier.PAYER_TIER_THREE,
        PlayerPurchaseCategory.NON_ACTIVE_PAYER, PlayerPurchaseTier.PAYER_TIER_THREE)]
    [InlineData(61, 5,
        PlayerPurchaseCategory.NON_ACTIVE_PAYER, PlayerPurchaseTier.PAYER_TIER_THREE,
        PlayerPurchaseCategory.NON_ACTIVE_PAYER, PlayerPurchaseTier.PAYER_TIER_THREE)]
    public void PayersAreClassifiedByWhenAndHowMuchTheyPaid(
        int days, float spent, PlayerPurchaseCategory category, PlayerPurchaseTier tier, PlayerPurchaseCategory simpleCategory, PlayerPurchaseTier simpleTier)
    {
        var paid = new SceneObject("Managers").Add<PlayerPurchaseTracker>();
        paid.UpdatePurchaseData("key_02", spent);
        Clock.Source.Advance(days * WQTime.DAY);
        Assert.Equal((category, tier), (paid.getPlayerPayCategory(false), paid.getPlayerPayTier(useSimpleCategorization: false)));
        Assert.Equal((simpleCategory, simpleTier), (paid.getPlayerPayCategory(true), paid.getPlayerPayTier(useSimpleCategorization: true)));
        Assert.Equal("key_02", paid.getLastTransactionItemCode(PurchaseCategory.HardCurrency));
    }

    [Fact]
    public void TheDailyAverageEstimatesTodayFromThePartAlreadyPassed()
    {
        var actions = new EngagementTracker.ExponentialPeriodicAverage(strictlyIncrementing: true);
        actions.Increment(10f);
        Assert.Equal(0.0, actions.CurrentAverage);
        Clock.Source.Advance(WQTime.DAY / 2.0);
        // 10 in half a day is estimated as 20 for the whole day, and 20 / 14 is about 1.4286.
        Assert.Equal(20 / 14.0, actions.CurrentAverage, 4);
        Clock.Source.Advance(WQTime.DAY / 2.0);
        // The finished day now counts with its real amount: 10 * 0.2803143 = 2.80314.
        Assert.Equal(2.80314, actions.CurrentAverage, 4);
        var stored = new EngagementTracker.ExponentialPeriodicAverage(strictlyIncrementing: false);
        stored.Set(100f);
        // A value that is set counts in full at once, without waiting for time to pass: 100 / 14
        // is about 7.1429.
        Assert.Equal(100 / 14.0, stored.CurrentAverage, 4);

        // After the clock is set back by a month, the next day is still counted after one day.
        Clock.Source.Advance(-30.0 * WQTime.DAY);
        actions.Increment(10f);
        Clock.Source.Advance(WQTime.DAY);
        // The new day weighs 0.2803143 and the old average the rest: 2.8031 + 2.0174 is about
        // 4.8205.
        Assert.Equal(10 * 0.2803143 + (1 - 0.2803143) * 2.8031433, actions.CurrentAverage, 4);
    }

    private static void Expect(float spent, uint times, float average, bool isRecent, bool isLapsed) => Assert.Equal(
        new object?[] { spent, times, average, isRecent, isLapsed },
        new[] { Ask("getTotalSpent"), Ask("getTotalTransactions"), Ask("getAverageSpent"), Ask("hasPaidWithinXDays", "3"), Ask("isRepeatBuyerLapsed") });

    /// <summary>
    /// Builds the expression in postfix order: arguments, their number, the function, then the
    /// call. Ask("hasPaidWithinXDays", "3") gives 3, 1, hasPaidWithinXDays, (). Without arguments
    /// the number is 0.
    /// </summary>
    private static object? Ask(string function, params string[] arguments) =>
        new ProtoExpression { rpnStream = [.. arguments, $"{arguments.Length}", function, "()"] }.RPNEvaluate();
}
