/*
 * Drives a running game through the salesman's visits and checks his wishes, his payment, his
 * coming and going, and the reminders he causes. The tests raise the level with a journey step,
 * enter the farm, then act through taps or directly on MerchantManager, and read the outcome from
 * the current order, item counts and flags. xUnit hands one StartedGame to the whole class, so
 * orders and inventory can carry over from one test to the next. Time passes through game.Skip or
 * a restart, and a short game.Run follows each skip before anything is checked.
 */
using Shopvane.LocalServices;

namespace Shopvane.MerchantsTests;

/// <summary>The travelling salesman's visits.</summary>
[Trait("Process", "Streets")]
public sealed class SalesmanTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const string Id = "TravelingSalesman_01";

    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Looked up at each use instead of kept in a field, so a test can go on using it after
    /// SaveAndRestart.
    /// </summary>
    private static MerchantManager Merchants => MerchantManager.Instance!;

    private static bool IsHere => (bool)TrollMerchantBehavior.IsTrollMerchantOpen();

    /// <summary>
    /// The upper bounds match stock plus what can be made in the time: 1800 / 400 gives 4 whole
    /// pieces, and 4 + 3 in stock is 7. With 4000 seconds each, nothing can be made, so 5 in stock
    /// stays 5 and an empty stock is lifted to 1. A making time of 0 ends at the cap of 6, and a
    /// cap of 0 still yields 1.
    /// </summary>
    [Theory]
    [InlineData(1800, 400, 3, 10, 3, 7)]
    [InlineData(1800, 4000, 0, 10, 1, 1)]
    [InlineData(1800, 4000, 5, 10, 1, 5)]
    [InlineData(1800, 0, 5, 6, 6, 6)]
    [InlineData(1800, 400, 3, 0, 1, 1)]
    public void TheAmountTheSalesmanWantsDependsOnProductionTimeAndStock(int seconds, int make, int have, int cap, int least, int most)
    {
        // The amount is random, so both ends of the range have to turn up among the 200 draws for
        // the comparison to hold.
        var drawn = Enumerable.Range(0, 200).Select(_ => MerchantManager.AmountWished(seconds, make, have, cap)).ToHashSet();
        Assert.Equal((least, most), (drawn.Min(), drawn.Max()));
    }

    /// <summary>The bubble over his head doesn't react there either.</summary>
    [Fact]
    public void TheSalesmanDoesNotReactOnAFriendsFarm()
    {
        JourneySteps.All["level"]("9");
        InventoryHelper.SetFlag("TrollMerchant_HasInteracted", 1);
        game.GoToTheFarm();
        NeighborVisitManager.Instance!.DelayedVisit(FriendInfo.GetNPCInfo(), null);
        game.WaitFor("Visit_HUD(Clone)", 30f);
        game.Run(3f);
        var signs = SceneObject.FindAll<TrollMerchantBehavior>().SelectMany(static one => one.Owner.GetAllInChildren<WQTouchDelegate>()).ToList();
        Assert.NotEmpty(signs);
        // He is touched while still on the friend's farm, but the answer is asserted only after
        // the way home, so a failure doesn't leave the shared game on the visit.
        var answers = signs.Exists(static sign => sign.OnTouch(new WQTapEvent(null)));
        HUD.Instance!.GoHome();
        game.WaitFor("Farm_HUD(Clone)", 30f);
        Assert.False(answers);
    }

    [Fact]
    public void TheSalesmanTakesAllGoodsOrNoneAndPaysOnce()
    {
        JourneySteps.All["level"]("9");
        game.GoToTheFarm();
        // The book points at him, not at the middle of his bridge.
        Assert.True(QuestHelp.Lead(WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>("QST_Troll_Toll")!.tasks[0]));
        game.WaitFor(static () => BouncyArrow.Target?.GetInParents<ReadyBubble>() != null, "Nobody shows the salesman", 20f);
        game.Tap("TrollBridge_01");
        game.WaitFor("Salesman(Clone)");
        game.Run(1f);
        var order = Merchants.GetTopTrollMerchantOrder(Id)!;
        var (first, amount) = order.cost!.First();
        // One piece short and without any keys, he can be paid neither in goods nor by buying out,
        // so the order must stay active and the goods untouched.
        JourneySteps.All["have"]($"{first} {amount - 1}");
        JourneySteps.All["have"]("key 0");
        game.Find("Salesman(Clone)")!.Get<TrollMerchantDialog>()!.OnBuyOut();
        Assert.Equal((amount - 1, "active", false), (Count(first), order.state, TrollMerchantBehavior.CanTrade));
        game.Run(1f);
        new Shopkeeper(game).CloseDialogs();

        // One more than he wants of each good, so that exactly 1 left over proves that he took the
        // wished amount and no more.
        foreach (var (item, need) in order.cost!)
            JourneySteps.All["have"]($"{item} {need + 1}");
        Assert.True(TrollMerchantBehavior.CanTrade);
        game.Tap("TrollBridge_01");
        game.Tap("Salesman(Clone)/Hand");
        game.WaitFor("SalesmanPays(Clone)");
        // The flag is compared with this order's amount alone, which requires that none of these
        // goods were sold to a merchant earlier in the shared game.
        Assert.All(order.cost, static wish => Assert.Equal((1, wish.Value), (Count(wish.Key), InventoryHelper.GetFlag("soldAtMerchants" + wish.Key))));

        // A player who leaves without the reward finds it later.
        game.SaveAndRestart(secondsLater: WQTime.DAY);
        game.GoToTheFarm();
        order = Merchants.GetTopTrollMerchantOrder(Id)!;
        // The expected total is fixed before any window is opened. Every window is then taken
        // twice, yet the reward may be added only once.
        var xp = Count("xp") + order.reward!["xp"];
        // Two quick touches open two windows.
        var salesman = SceneObject.FindFirst<TrollMerchantBehavior>()!;
        for (var i = 0; i < 2; i++)
            salesman.OnTouch(new WQTapEvent(null));
        foreach (var window in SceneObject.FindAll<TrollMerchantCollectDialog>())
        {
            window.OnTake();
            window.OnTake();
        }
        game.Run(4f);
        Assert.Equal((xp, "collected", false), (Count("xp"), order.state, IsHere));

        // He returns, wishes for something, and leaves if that takes too long. His time away is counted from then on.
        var merchant = Merchants.GetMerchant(Id)!;
        game.Skip(merchant.waitSeconds + 1);
        game.Run(0.1f);
        Assert.True(IsHere);
        // A wish has to exist before he can be due to leave, so it is created here and its active
        // time starts now.
        order = Merchants.GetActiveTrollOrder(Id, createNewIfNeeded: true)!;
        Assert.Equal([Id + "_departing"], Reminders());
        // This goes 100 seconds past the end of the wish. Skipping waitSeconds - 99 below then
        // makes waitSeconds + 1 since he left, which is only enough if his absence counts from the
        // end of the wish and not from the moment the game notices it.
        game.Skip(merchant.activeSeconds + 100);
        game.Run(0.1f);
        Assert.Equal(("expired", false), (order.state, IsHere));
        Assert.Equal([Id + "_returned"], Reminders());
        game.Skip(merchant.waitSeconds - 99);
        game.Run(0.1f);
        Assert.True(IsHere);
        Assert.Empty(Reminders());
    }

    /// <summary>Who plays in the evening may bring the next evening what has been made overnight.</summary>
    [Fact]
    public void TheSalesmanStillWantsTheNextDayWhatHeWishedFor()
    {
        JourneySteps.All["level"]("9");
        game.GoToTheFarm();
        var wish = Merchants.GetActiveTrollOrder(Id, createNewIfNeeded: true);
        game.SaveAndRestart(secondsLater: WQTime.DAY + 3600);
        game.GoToTheFarm();
        // With a restart in between, the wish is recognised by its end time, as a newly drawn one
        // would end later.
        Assert.Equal((wish!.endtime, "active"), (Merchants.GetTopTrollMerchantOrder(Id)!.endtime, Merchants.GetTopTrollMerchantOrder(Id)!.state));
        // Closes the wish so that it isn't left active for the next test in the same game.
        Merchants.SetTrollOrderState(Id, "skipped");
    }

    /// <summary>Otherwise he would take the goods for the new wish and pay for the old one.</summary>
    [Fact]
    public void TheSalesmansNewestWishCountsEvenAfterTheClockWasSetBack()
    {
        JourneySteps.All["level"]("9");
        game.SaveAndRestart(secondsLater: 60 * WQTime.DAY);
        game.GoToTheFarm();
        Assert.NotNull(Merchants.GetActiveTrollOrder(Id, createNewIfNeeded: true));
        // This skipped order dates from 60 days ahead, so after the clock goes back it is later in
        // time than the wish made next. Choosing the top order by time alone would pick this one.
        Merchants.SetTrollOrderState(Id, "skipped");
        game.SaveAndRestart(secondsLater: -60 * WQTime.DAY);
        game.GoToTheFarm();
        var wish = Merchants.GetActiveTrollOrder(Id, createNewIfNeeded: true)!;
        Assert.Equal("active", wish.state);
        Assert.Same(wish, Merchants.GetTopTrollMerchantOrder(Id));
        // The state is set by merchant id, not by order, so this also shows that the change lands
        // on the newest wish.
        Merchants.SetTrollOrderState(Id, "completed");
        Assert.Equal("completed", wish.state);
        Merchants.SetTrollOrderState(Id, "collected");
    }

    private static int Count(string item) => InventoryHelper.CountOf(item);

    /// <summary>The reminders about him that the player would get while the game is minimised.</summary>
    private static List<string> Reminders()
    {
        List<string> types = [];
        void Note(string type, string text, string about, long time) => types.Add(type);
        NotificationManager.OnLocalNotificationScheduled += Note;
        App.Pause(true);
        App.Pause(false);
        NotificationManager.OnLocalNotificationScheduled -= Note;
        return types.FindAll(static type => type.StartsWith(Id, StringComparison.Ordinal));
    }
}
