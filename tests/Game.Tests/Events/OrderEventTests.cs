/*
 * Plays yearly order events in a started game that the tests of this class share: orders, points,
 * boosts, ranks and prizes. GoTo moves the clock to a day and lets the event manager notice it;
 * then the tests act through Merchant, the event record or taps on the windows. As the game and
 * its records live on from test to test, the tests play in different years, and leftover windows
 * are closed before a test looks for its own. Ranks arrive with a delay, so they are waited for
 * rather than read at once.
 */
using System.Globalization;
using QXFamily;
using Shopvane.LocalServices;

namespace Shopvane.EventsTests;

/// <summary>Plays the flower barge event from its first order to the prize for the player's rank.</summary>
[Trait("Process", "Streets")]
public sealed class OrderEventTests(StartedGame game) : IClassFixture<StartedGame>
{
    /// <summary>
    /// Looked up anew at each use, because after SaveAndRestart an instance kept from before could
    /// be out of date.
    /// </summary>
    private static EventMerchantComponent Merchant => EventMerchantComponent.Instance!;

    [Fact]
    public void EventPointsRaiseTheRankAndTheRankPrizeIsPaidOnce()
    {
        JourneySteps.All["level"]("12");
        GoTo(new DateTime(2026, 5, 6));
        var barge = Merchant.Event!;
        var news = MotdManager.Instance!;
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQVRuntime.Current["MotdPopUpSuppressed"] = false;
        news.Pick();
        news.OpenByItself();
        game.Play.WaitFor(static () => MotdMainDialog.SelectedMotdId == "FlowerBarge_Invitation", "Nobody is invited");
        // The invitation is already open, and no second card may pop up after it.
        Assert.Null(news.PickAutopop());
        barge.SetEventFtueStarted();
        // Cards are chosen in Pick, so it must run again before the joined event can swap the
        // invitation for the boosts.
        news.Pick();
        Assert.Contains("FlowerBarge_Boosts", news.ActiveCards.Select(static card => card.id));
        Assert.DoesNotContain("FlowerBarge_Invitation", news.ActiveCards.Select(static card => card.id));
        game.Play.WaitFor(() => barge.Standings.Count > 0, "The ranks stay unknown");
        // Before the first delivery the player has no rank.
        Assert.Equal((60, 0), (barge.Standings.Count, barge.Rank));
        // The four groups cover the 60 standings without a gap.
        Assert.Equal(["1-3", "4-20", "21-45", "46-60"], barge.Places.Select(static places => $"{places.First}-{places.Last}"));
        Assert.Equal(4, Merchant.GetOffers().Select(static offer => offer.itemId).Distinct().Count());
        Assert.All(Merchant.GetOffers(), static offer => Assert.InRange(offer.dismissTime - WQTime.CurrentUnix(), 7 * 3600, 24 * 3600));

        var boosts = Boost.Of(barge).ToList();
        var gems = InventoryHelper.CountOf("key");
        Merchant.PurchaseBoost(boosts[0]);
        // The first boost costs no gems, and once it is taken the next one is no longer free.
        Assert.Equal((boosts[0], gems, false), (Merchant.ActiveBoost!.Data, InventoryHelper.CountOf("key"), EventMerchantComponent.IsFree(boosts[1])));
        Assert.Equal(0f, barge.Progress);
        // With the boost running, 4000 points count as 4800, a fifth more.
        Merchant.AddPoints(4000);
        // All guests have come to the feast.
        Assert.Equal((1f, 12), (barge.Progress, EventFeast.CountAt(barge.Progress, 12)));
        Assert.Equal(4800, Merchant.TotalPoints);
        Assert.True(Merchant.Bonus!.AreTasksComplete());
        game.Play.WaitFor(() => barge.Rank == 1, "The points do not count");

        // An order that the player doesn't fill is replaced in time, and the boost has run out.
        var stale = Merchant.GetOffers().ToList();
        // A day and a half is longer than the 24 hours that an order may last at most.
        GoTo(new DateTime(2026, 5, 7, 12, 0, 0));
        Assert.Empty(stale.Intersect(Merchant.GetOffers()));
        Assert.Null(Merchant.ActiveBoost);

        // Without a connection the ranks are unknown, so the event doesn't open.
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = false };
        Assert.Null(WQEventManager.Instance!.Open(barge));
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = true };

        // After turning an order down, the player waits for the next one.
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        WQEventManager.Instance.Open(barge);
        game.Play.Run(2f);
        var card = SceneObject.FindAll<EventOfferCell>().First();
        card.Choose();
        Assert.True(card.DismissButton!.Owner.ActiveInHierarchy);
        card.DismissButton.OnActivateMethod!(card.DismissButton);
        game.Play.Run(1f);
        Assert.True(card.WaitGroup!.Active);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);

        GoTo(new DateTime(2026, 5, 15));
        // The event is over, so these points must change nothing and the total stays 4800.
        Merchant.AddPoints(50);
        Assert.Equal((4800, 0), (Merchant.TotalPoints, Merchant.GetOffers().Count));
        WQEventManager.Instance.ShowEventManagerDialog(barge.id);
        game.Play.Run(2f);
        Assert.NotNull(game.Play.Find("Orders(Clone)/Place"));
        Assert.Null(game.Play.Find("Orders(Clone)/Boost"));
        game.Play.Tap("EventOrders(Clone)/Tabs/Prizes");
        game.Play.Run(1f);
        Assert.StartsWith("The orders are done.", SceneObject.FindFirst<EventLeaderboardRewardPanel>()!.ProgressTip.Text);
        game.Play.WaitFor(() => barge.PhaseToCollect is not null, "There is no prize");
        Assert.Equal("Glasshouse_01", barge.PrizeOf(barge.PhaseToCollect!).Key);
        // The gifts of the days in between are paid when their windows close.
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        game.Play.Run(2f);
        var prize = WQEventManager.Instance!.Open(barge)!.Get<EventRankRewardDialog>()!;
        // Counted after the dialog has opened, so that gifts paid on the way there don't blur the
        // comparison.
        var tickets = InventoryHelper.CountOf("RaffleTicket");
        prize.OnCompleteButtonClicked();
        // Pressing twice must pay once: a second payment would give 2 glasshouses.
        prize.OnCompleteButtonClicked();
        game.Play.Run(3f);
        Assert.Equal((1, tickets), (InventoryHelper.GrantedMarketItems!.GetCount("Glasshouse_01"), InventoryHelper.CountOf("RaffleTicket")));
        Assert.True(barge.IsCompleteAndCollected());

        // A year later the event starts from nothing, with 0 points and a free first boost.
        GoTo(new DateTime(2027, 5, 6));
        Assert.Equal((0, true), (Merchant.TotalPoints, EventMerchantComponent.IsFree(boosts[0])));
    }

    /// <summary>The game was closed before the player collected the prize, and is only opened again long after the event.</summary>
    [Theory]
    [InlineData(2030, 12)]
    [InlineData(2040, 7)]
    public void TheParticipationPrizeIsPaidEvenLongAfterTheEvent(int year, int level)
    {
        const string Fair = "LanternFair";
        JourneySteps.All["level"]($"{level}");
        GoTo(new DateTime(year, 9, 20));
        Merchant.Event!.SetEventFtueStarted();
        Merchant.AddPoints(4000);
        // The first rank brings no gems, so the gems below can only be the prize for everybody.
        game.Play.WaitFor(static () => Merchant.Event!.Rank == 1, "The points do not count");
        // 31 days after 20 September the event is over, and the prize has to survive in the save.
        game.Play.SaveAndRestart(secondsLater: 31 * WQTime.DAY);
        game.Play.GoToTheFarm();
        Assert.False(WQEventManager.isEventActive(Fair));
        // Counted after the restart and before the card opens, so that the difference is the
        // card's payment.
        var gems = InventoryHelper.CountOf("key");
        var place = HudEntry.Find("Event", HudPlace.Farm);
        Assert.Equal(1, place.Waiting!());
        Assert.True(BookNow.LineOf("event_over")?.IsReady);
        place.Choose();
        game.Play.WaitFor("EndOfEventCard(Clone)");
        game.Play.Run(3f);
        Assert.Equal((gems + 15, 0), (InventoryHelper.CountOf("key"), place.Waiting()));
        Assert.Contains("15 gems", game.Play.Text("EndOfEventCard(Clone)/Head"), StringComparison.Ordinal);
        // By now another event is running, which is what the player came for. It begins at level 8, and nobody is turned away unasked.
        game.Play.Tap("EndOfEventCard(Clone)/Close");
        game.Play.Run(3f);
        // At level 12 the introduction of the next event opens after the card is closed; at level
        // 7 nothing does.
        Assert.Equal((level >= 8, level >= 8), (WQUIManager.Instance!.HasOpenWindow, game.Play.Find("EventIntroCard(Clone)") is not null));
    }

    [Fact]
    public void WhoeverHasNoPointsIsNotToldToWaitForAPrize()
    {
        JourneySteps.All["level"]("12");
        GoTo(new DateTime(2036, 5, 6));
        var barge = Merchant.Event!;
        barge.SetEventFtueStarted();
        // The standings must be there before the clock moves past the end, so that the missing
        // rank comes from having no points and not from unknown ranks.
        game.Play.WaitFor(() => barge.Standings.Count > 0, "The ranks stay unknown");
        GoTo(new DateTime(2036, 5, 15));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQEventManager.Instance!.Open(barge);
        game.Play.Run(1f);
        Assert.Equal("The orders are done. They come back every year.", game.Play.Text("EventOrders(Clone)/Hint/Text"));
        game.Play.Tap("EventOrders(Clone)/Tabs/Leaders");
        game.Play.Run(1f);
        // The player's own row is the one with ownFace shown. It stands in the table even without
        // a rank.
        var own = SceneObject.FindAll<EventLeaderboardTableCell>().Single(static row => row.ownFace.Active);
        Assert.Equal(("–", false), (own.rankLabel.Text, own.trophyIcon.Owner.Active));
        Assert.Equal("No place yet", SceneObject.FindFirst<EventLeaderboardPanel>()!.rankLabel.Text);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void FillingAnOrderSavesGoodsCoinsAndPointsTogether()
    {
        JourneySteps.All["level"]("12");
        GoTo(new DateTime(2028, 5, 6));
        Merchant.Event!.SetEventFtueStarted();
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        // In the market, customers would pay in between.
        game.Play.GoToTheFarm();
        // The prize for the new level and the day's news open by themselves.
        for (var i = 0; i < 12; i++)
        {
            game.Play.Run(8f);
            WQUIManager.Instance.CloseAllDialogs(immediately: true);
        }
        // Stocks the goods for the open orders, above the storage limit if need be, so that an
        // order can be filled without buying.
        foreach (var order in Merchant.GetOffers())
            InventoryHelper.Currency!.Add(order.itemId, order.amount, "", allowMaxOverflow: true);
        OneSave.Check(game.Play, () =>
        {
            WQEventManager.Instance!.Open(Merchant.Event!);
            game.Play.Run(2f);
            SceneObject.FindAll<EventOfferCell>().First(static card => card.Checked).Sell(isBuyThrough: false);
        }, static () => (Merchant.TotalPoints, OneSave.Purse));
    }

    /// <summary>A player with many points is asked for big orders, and only one of these goods is worth enough for them.</summary>
    [Fact]
    public void CheapGoodsFillTheRemainingOrderSlots()
    {
        JourneySteps.All["level"]("12");
        GoTo(new DateTime(2032, 5, 6));
        Merchant.AddPoints(2000);
        var record = Merchant.GetMerchant("")!;
        // Kept to be put back below, because the record is shared with the other tests.
        var goods = record.sources;
        // Only the first item is worth 20 points, the others 1 each. With 2000 points behind the
        // player, cheap goods must still fill the four places.
        record.sources =
            [.. Merchant.GetOffers().Select(static (offer, i) => new ProtoMerchantSource { itemId = offer.itemId, chance = 1, points = i == 0 ? 20 : 1 })];
        Merchant.GetOffers().Clear();
        Merchant.RefreshOffers();
        Assert.Equal(4, Merchant.GetOffers().Count);

        // Another version of the game may have fewer places for orders.
        var last = Merchant.GetOffers()[^1];
        record.maxOffers = 2;
        Merchant.RefreshOffers();
        (record.sources, record.maxOffers) = (goods, 4);
        Assert.Equal([0, 1], Merchant.GetOffers().Select(static offer => offer.index));
        // Going from four places to two keeps the last order, and the indexes of those that stay
        // are 0 and 1.
        Assert.Same(last, Merchant.GetOffers()[^1]);
    }

    [Fact]
    public void InAnEventsLastMinutesItsOrdersAndBoostsShowTheTimeThatIsLeft()
    {
        JourneySteps.All["level"]("12");
        GoTo(new DateTime(2034, 5, 6));
        // Leaves 600 seconds of the event. A little play later that is under ten minutes, so the
        // labels begin with 9m, although orders otherwise last for hours.
        Clock.Source.Advance(Merchant.Event!.endTime - WQTime.CurrentUnix() - 600);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQEventManager.Instance!.Open(Merchant.Event);
        game.Play.Run(1f);
        var orders = SceneObject.FindAll<EventOfferCell>();
        Assert.Equal(4, orders.Count);
        Assert.All(orders, static order => Assert.StartsWith("9m", order.ExpireLabel.Text));
        WQUIManager.Instance.OpenDialogByName("BoostPopUp");
        game.Play.Run(1f);
        var cards = SceneObject.FindAll<BoostMarketCard>();
        Assert.Equal(3, cards.Count);
        Assert.All(cards, static card => Assert.StartsWith("9m", card.durationLabel.Text));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        MotdMainDialog.OpenCustomMotd(WQProtoDatabase.GetDataByTypeAndId<ProtoMotd>("FlowerBarge_LastDay")!);
        game.Play.Run(1f);
        Assert.Contains("and so do its orders", SceneObject.FindFirst<EventExpiringSoonMOTD>()!.text.Text);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void ABoostForMostOfTheCoinsIsOnlyBoughtAfterAQuestion()
    {
        JourneySteps.All["level"]("12");
        GoTo(new DateTime(2035, 5, 6));
        var boost = Boost.Of(Merchant.Event!).Single(static boost => boost.currency == "coin");
        // The player can pay but would keep just 50 coins, which is what brings up the question
        // instead of a purchase.
        HUD.SetCurrency("coin", boost.GetPrice() + 50);
        Merchant.PurchaseBoost(boost);
        Assert.Null(Merchant.ActiveBoost);
        game.Play.Tap("GenericDialog(Clone)/First");
        game.Play.Run(1f);
        Assert.Equal((boost, 50), (Merchant.ActiveBoost?.Data, InventoryHelper.CountOf("coin")));
    }

    /// <summary>The rivals have 120, 110, 100 and 40 points.</summary>
    [Theory]
    [InlineData(95, "Wheat 20", "{Wheat}: that order moves you up by 2.")]
    [InlineData(95, "Wheat 2;Corn 4", "{Wheat} and {Corn} together move you up by 1.")]
    [InlineData(94, "Wheat 2;Corn 2;Egg 2", "All 3 orders together move you up by 1.")]
    [InlineData(90, "Wheat 2", "10 more points move you up by 1.")]
    [InlineData(130, "Wheat 2", "Every order counts. Take the one you like.")]
    public void TheHintShowsTheQuickestWayToAHigherRank(int own, string orders, string hint)
    {
        PlayerRank[] standings = [.. new[] { 120, 110, 100, 40 }.Select(static (points, i) => new PlayerRank(i + 1, "", (ulong)i + 1, points))];
        // "Wheat 2;Corn 4" becomes ("Wheat_01", 2) and ("Corn_01", 4), each an item and its
        // points.
        var open = orders.Split(';')
            .Select(static order => order.Split(' '))
            .Select(static order => (order[0] + "_01", int.Parse(order[1], CultureInfo.InvariantCulture)))
            .ToList();
        // Cutting the last three characters turns Wheat_01 back into the {Wheat} of the expected
        // text, which is then replaced by the item's title.
        foreach (var (item, _) in open)
            hint = hint.Replace($"{{{item[..^3]}}}", ItemManager.Instance!.GetItem(item)!.GetItemTitle());
        // Reaching a rival's points is enough to pass: 94 + 2 + 2 + 2 = 100 moves up by 1. From
        // 95, an order of 20 gives 115 and passes 100 and 110, while 2 + 4 gives 101 and passes
        // one. From 90, an order of 2 falls short, so the 10 missing points are named. With 130
        // nobody is ahead.
        Assert.Equal(hint, EventOfferPanel.Goal(standings, own, open));
    }

    private void GoTo(DateTime day)
    {
        Clock.Source.Advance((day - Clock.UtcNow).TotalSeconds);
        game.Play.Run(3f);
        // Asked for here so that an event's start or end takes effect now; the play before and
        // after lets the game react to the new time and to the change.
        WQEventManager.Instance!.CheckForActiveEvents();
        game.Play.Run(3f);
    }
}
