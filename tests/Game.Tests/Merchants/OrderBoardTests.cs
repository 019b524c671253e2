using Shopvane.LocalServices;

namespace Shopvane.MerchantsTests;

/// <summary>The order board: what it asks for, and that it pays what it promises, once.</summary>
[Trait("Process", "Streets")]
public sealed class OrderBoardTests : IClassFixture<StartedGame>
{
    private readonly GameDriver game;

    public OrderBoardTests(StartedGame started)
    {
        game = started.Play;
        game.GoToTheFarm();
        JourneySteps.All["level"]("11");
        Bonus.StartCountdownTimer();
        foreach (var item in (string[])["Wheat_01", "Corn_01", "Carrot_01", "Strawberry_01", "Tomato_01"])
            JourneySteps.All["have"](item + " 9");
        JourneySteps.All["have"]("key 50");
        game.Run(4f);
    }

    private static OrderboardMerchantComponent Board => OrderboardMerchantComponent._Instance!;

    private static OrderboardBonusManager Bonus => OrderboardBonusManager.Instance!;

    [Theory]
    [InlineData(5, 0, 4, 4)]
    [InlineData(5, 5, 4, 6)]
    [InlineData(5, 9, 7, 8)]
    [InlineData(5, 40, 20, 20)]
    [InlineData(0, 0, 2, 2)]
    public void OrderAmountsGrowWithTheLevelAndThePlayersStock(int levels, int have, int least, int most)
    {
        var row = new ProtoMerchantStackSizeCalculationTable
        {
            startMinSize = 2, minSizeInc = 1.5f, levelToMinInc = 4, startMaxSize = 5, maxSizeInc = 3f, levelToMaxInc = 4, max = 20,
        };
        var drawn = Enumerable.Range(0, 200).Select(_ => MerchantStackSize.Draw(row, levels, have, isCapped: true)).ToHashSet();
        Assert.Equal((least, most), (drawn.Min(), drawn.Max()));
    }

    [Theory]
    [InlineData("Flour_01", 1, false)]
    [InlineData("Flour_01", 20, false)]
    [InlineData("Flour_01", 12, true)]
    [InlineData("Cheese_01", 24, true)]
    [InlineData("Cheese_01", 25, false)]
    [InlineData("Grapes_01", 40, true)]
    public void GoodsAreOrderedOnlyAtSuitableLevels(string good, int level, bool isWanted) =>
        Assert.Equal(isWanted, ItemManager.Instance!.GetItem(good)!.IsWantedAt(level));

    [Fact]
    public void InvitationsToReturnMentionAnOrderThatThePlayerCanFill()
    {
        var order = Board.GetOffers().Find(static order => order.state.Length == 0)!;
        JourneySteps.All["have"]($"{order.itemId} {order.amount}");
        Assert.Contains(order.protoItem!.GetItemName(), NotificationManager.GetCheckedOffers(int.MaxValue));
    }

    [Fact]
    public void TheBoardListsSimpleOrdersFirstAndNoGoodsTwice()
    {
        for (var i = 0; i < 300; i++)
        {
            var offers = Board.GetRefreshedOffers();
            var simple = offers.TakeWhile(static offer => offer.sourceId == "basic").Count();
            Assert.Equal(3, simple);
            Assert.DoesNotContain(offers.Skip(simple), static offer => offer.sourceId == "basic");
            Assert.InRange(offers.Count, 4, 9);
            Assert.Equal(offers.Count, offers.DistinctBy(static offer => offer.itemId).Count());
            Assert.All(offers, static offer => Assert.True(offer is { amount: > 0, coinPrice: > 0 }));
            Assert.All(offers.Take(simple), static offer => Assert.True(ItemManager.Instance!.CanMakeItem(offer.itemId)));
            // The player already has the goods for at least one order.
            Assert.Contains(offers.Take(simple), static offer => Count(offer.itemId) > 0);
            var place = i % offers.Count;
            _ = i % 3 == 0 ? Board.DismissOffer(place) : Board.NewOffer(place);
        }
        foreach (var offer in Board.GetOffers())
            offer.state = "";
    }

    [Fact]
    public void EachProductHasOneCustomerWhoWaitsForItAndSaysThanks()
    {
        Open();
        var customers = WQUIManager.Instance!.GetOpenDialogs()[^1].Owner.GetInChildren<OrderCustomers>()!;
        var everybody = customers.Owner.GetAllInChildren<OrderCustomer>(includeInactive: true);
        var goods = MerchantManager.Instance!.GetMerchant(Board.merchantId)!.sources!.Select(static source => source.itemId!);
        Assert.Equal(goods.Order(StringComparer.Ordinal), everybody.SelectMany(static one => one.wants).Order(StringComparer.Ordinal));

        var cell = Cells().First(static cell => cell.Checked);
        var customer = customers.Of(cell.data!.itemId);
        Assert.True(customer.Owner.Active);
        cell.Sell(isBuyThrough: false);
        game.Run(3f);
        Assert.True(customer.Owner.Active);
        Assert.Equal((customer.Name, customer.Thanks), (customers.speech.speaker.Text, customers.speech.words.Text));

        // The driver speaks when the truck leaves or comes back.
        var truck = MoveTruckIns.GetInstance()!;
        var state = truck.truckstate;
        truck.truckstate = state == MoveTruckIns.TruckState.OutRoad ? MoveTruckIns.TruckState.HasArrived : MoveTruckIns.TruckState.OutRoad;
        game.Run(0.1f);
        Assert.Equal("Driver", customers.speech.speaker.Text);
        truck.truckstate = state;
        Close();
    }

    [Fact]
    public void AnOrderPaysOnceEvenIfTheGameClosesWhileCoinsAreFlying()
    {
        // Finishes the order that the market sends, which would otherwise come in between.
        JourneySteps.All["console"]("finish QST_Shelf_Carrots");
        game.Run(3f);
        new Shopkeeper(game).CloseDialogs();
        game.Run(2f);
        Open();
        var cell = Cells().Where(static cell => cell.Checked).MaxBy(static cell => cell.data!.coinPrice)!;
        var (item, amount, coins, xp) = (cell.data!.itemId, cell.data.amount, cell.data.coinPrice, cell.data.xp);
        // The market has sold a lot during the other tests. Settles that now, or it would be paid when the game closes.
        SuperMarket.SettleAccounts(neadCallback: false);
        MarketShelf.EmptyTill();
        var before = (Count(item), Count("coin"), Count("xp"));
        cell.Sell(isBuyThrough: false);
        cell.Sell(isBuyThrough: false);
        game.Run(0.2f);
        WQEngineNotifications.RaiseResourceChanged("currency", item, Count(item), 0, allowMaxOverflow: false);
        cell.Sell(isBuyThrough: false);
        Assert.Equal(before.Item1 - amount, Count(item));
        Assert.Equal(before.Item2 + coins, Count("coin"));

        var orders = Orders();
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        // Checked before the greeting hands over what the market has sold in the meantime.
        Assert.InRange(Count("coin"), before.Item2 + coins, before.Item2 + 2 * coins - 1);
        game.Run(1f);
        Assert.Equal(orders, Orders());
        Assert.Equal((before.Item1 - amount, before.Item3 + xp), (Count(item), Count("xp")));

        static string Orders() =>
            string.Join(' ', Board.GetOffers().Select(static offer => $"{offer.itemId}:{offer.amount}:{offer.coinPrice}:{offer.xp}:{offer.sourceId}"));
    }

    [Fact]
    public void ADismissedOrderIsReplacedAfterAWaitOrForGems()
    {
        Open();
        game.Tap("OrderBoard(Clone)/Others/Goods");
        game.Tap("OrderBoard(Clone)/Others/Away");
        var waiting = Board.GetOffers().Single(static offer => offer.state == "wait");
        // Setting the clock back doesn't make the wait longer.
        waiting.dismissTime += 100000;
        game.Run(0.1f);
        Assert.Equal("15m", game.Text("OrderBoard(Clone)/Wait/Time"));
        waiting.dismissTime -= 100000;

        var gems = Count("key");
        game.Tap("OrderBoard(Clone)/Wait/Now");
        Assert.True(Count("key") < gems);
        // The paid wait is over even if the board closes at once.
        Close();
        Assert.Equal(("", 0L), (waiting.state, waiting.dismissTime));

        Board.DismissOffer(4 - 1);
        game.Skip(898);
        game.Run(0.1f);
        Assert.Contains(Board.GetOffers(), static offer => offer.state == "wait");
        game.Skip(2);
        game.Run(0.1f);
        Assert.DoesNotContain(Board.GetOffers(), static offer => offer.state == "wait");
    }

    [Fact]
    public void AnOrderThatIsRepeatedForLackOfOthersIsNoOlderThanAnyNewOne()
    {
        var record = MerchantManager.Instance!.GetMerchant(Board.merchantId)!;
        var sources = record.sources;
        record.sources = [];
        try
        {
            var old = Board.GetRefreshedOffers()[^1];
            JourneySteps.All["have"]($"{old.itemId} 0");
            old.since = WQTime.CurrentUnix() - WQTime.DAY;
            var amount = Board.NewOffer(old.index).amount;
            Assert.Equal(amount, Board.GetRefreshedOffers()[^1].amount);
        }
        finally
        {
            record.sources = sources;
        }
    }

    [Fact]
    public void AnOrderFromYesterdayOnlyStaysWhileAQuestWaitsForIt()
    {
        using var quest = new WaitingQuest("Corn_01");
        var yesterday = WQTime.CurrentUnix() - WQTime.DAY;
        Board.ForceItemOffer("Corn_01", -1, -1);
        Board.GetOffers().Find(IsForCorn)!.since = yesterday;
        JourneySteps.All["have"]("Corn_01 0");
        Assert.Contains(Board.GetRefreshedOffers(), offer => offer.since == yesterday);
        quest.Finish();
        Assert.DoesNotContain(Board.GetRefreshedOffers(), offer => offer.since == yesterday);
    }

    [Fact]
    public void WhatOnlyAQuestAsksForComesBackAfterThePlayerHasSentItAway()
    {
        using var quest = new WaitingQuest("Corn_01");
        var corn = ItemManager.Instance!.GetItem("Corn_01")!;
        var lastLevel = corn.hideInMerchantLevel;
        corn.hideInMerchantLevel = 1;
        try
        {
            Board.ForceItemOffer("Corn_01", -1, -1);
            Board.NewOffer(Board.GetOffers().FindIndex(IsForCorn));
            Assert.DoesNotContain(Board.GetOffers(), IsForCorn);
            Board.NewOffer(0);
            Assert.Contains(Board.GetOffers(), IsForCorn);
        }
        finally
        {
            corn.hideInMerchantLevel = lastLevel;
        }
    }

    [Fact]
    public void AQuestsOrderDoesNotReplaceThatOfAnotherQuest()
    {
        var first = Board.GetRefreshedOffers()[0];
        using var quest = new WaitingQuest(first.itemId!);
        var second = ((string[])["Wheat_01", "Corn_01", "Carrot_01", "Strawberry_01"])
            .First(static item => Board.GetOffers().TrueForAll(offer => offer.itemId != item));
        Board.ForceItemOffer(second, -1, -1);
        Assert.Contains(first, Board.GetOffers());
        Assert.Contains(Board.GetOffers(), offer => offer.itemId == second);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AQuestsOrderAppearsAfterTheShownOneIsFilledOrDismissed(bool isSold)
    {
        Open();
        foreach (var shown in Cells().Take(3))
            JourneySteps.All["have"]($"{shown.data!.itemId} 9");
        var wanted = ((string[])["Wheat_01", "Corn_01", "Carrot_01", "Strawberry_01"]).First(item => Cells().All(c => c.data!.itemId != item));
        Board.ForceItemOffer(wanted, -1, -1);
        var next = Board.GetOffers().Find(offer => offer.itemId == wanted)!;
        var cell = Cells()[next.index];
        var coins = Count("coin") + (isSold ? cell.data!.coinPrice : 0);
        if (isSold)
            cell.SellButton!.OnClick();
        else
            cell.DismissButton!.OnClick();
        game.Run(3f);
        Assert.Equal((next, coins, ""), (Cells()[next.index].data, Count("coin"), next.state));
        Close();
    }

    [Fact]
    public void AnOrderWithMissingGoodsCanBeFilledOnlyWithEnoughGems()
    {
        Open();
        var cell = Cells().First(static cell => !cell.Checked);
        var (item, amount) = (cell.data!.itemId, cell.data.amount);
        JourneySteps.All["have"]($"{item} {amount - 1}");
        JourneySteps.All["have"]("key 0");
        var price = ItemManager.Instance!.GetItemCost(item, 1);
        Assert.Equal(price, cell.buyThroughCost);
        cell.BuyThroughCallback();
        Assert.Equal((amount - 1, 0), (Count(item), Count("key")));
        game.Run(1f);

        JourneySteps.All["have"]("key 50");
        new Shopkeeper(game).CloseDialogs();
        Open();
        cell = Cells().First(c => c.data!.itemId == item);
        var coins = Count("coin") + cell.data!.coinPrice;
        cell.BuyThroughCallback();
        cell.BuyThroughCallback();
        Assert.Equal((0, 50 - price), (Count(item), Count("key")));
        game.WaitFor(() => Count("coin") == coins, "the coins never came");
        Close();
    }

    [Fact]
    public void GoodsThatArriveWhileTheirPriceIsShownCostNoGems()
    {
        // A full bar would open its window in front of the board.
        Bonus.GetOrderboardBonusForCurrentLevel()!.runtimeProgress = 0;
        Open();
        var cell = Cells().First(static cell => !cell.Checked);
        var (item, amount) = (cell.data!.itemId, cell.data.amount);
        JourneySteps.All["have"]($"{item} {amount - 1}");
        JourneySteps.All["have"]("key 50");
        cell.SetUpBuyThrough(shouldShowToaster: true, 1f);
        game.WaitFor("ItemOffer(Clone)");
        JourneySteps.All["have"]($"{item} {amount}");
        game.Tap("ItemOffer(Clone)/Buy");
        game.Run(1f);
        Assert.Equal((0, 50), (Count(item), Count("key")));
        Close();
    }

    [Fact]
    public void AFullBonusBarGivesAPrizeEvenIfItsWindowIsClosed()
    {
        var bonus = Bonus.GetOrderboardBonusForCurrentLevel()!;
        var (level, fills) = (Bonus._bonusLevel, bonus.runtimeNumberOfFills);
        bonus.runtimeProgress = bonus.totalXP - 1;
        Open();
        Cells().First(static cell => cell.Checked).Sell(isBuyThrough: false);
        game.WaitFor("OrderBonusCrates(Clone)");
        game.Run(4f);
        var held = Possessions();
        // The window is closed from outside, as the celebration of a new level does.
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
        game.Run(4f);
        Assert.NotEqual(held, Possessions());
        Assert.Equal((0, fills + 1), (bonus.runtimeProgress, bonus.runtimeNumberOfFills));

        while (bonus.runtimeNumberOfFills < bonus.numberofFills)
            Bonus.AddNumberOfFills(bonus);
        Assert.Equal(level + 1, Bonus._bonusLevel);
        // After two days the bar is emptied, but the level stays.
        Bonus.AddProgress(bonus, 10);
        game.Skip(2 * WQTime.DAY + 1);
        game.Run(0.1f);
        Assert.Equal((0, level + 1), (Bonus.GetOrderboardBonusForCurrentLevel()!.runtimeProgress, Bonus._bonusLevel));
        game.Run(3f);
        new Shopkeeper(game).CloseDialogs();

        List<int> Possessions() => [.. (bonus.rewards ?? []).Select(static reward => Count(reward.rewardId!))];
    }

    [Fact]
    public void CratesWaitForAPlayerWhoClosesTheGameBeforeChoosingOne()
    {
        var bonus = Bonus.GetOrderboardBonusForCurrentLevel()!;
        bonus.runtimeProgress = bonus.totalXP - 1;
        Open();
        Cells().First(static cell => cell.Checked).Sell(isBuyThrough: false);
        game.WaitFor("OrderBonusCrates(Clone)");
        // Long enough for a bar that isn't full to lapse.
        game.SaveAndRestart(3 * WQTime.DAY);
        game.GoToTheFarm();
        // The book leads there, as the player may have nothing to send for a while.
        BookNow.LineOf("orderCrates")!.Main.Lead!();
        game.WaitFor("OrderBonusCrates(Clone)");
        new Shopkeeper(game).CloseDialogs();
    }

    /// <summary>After the free crate the window stays open, and offers further ones for gems.</summary>
    [Fact]
    public void ClosingTheGameAfterTheFreeCrateDoesNotOfferItAgain()
    {
        var bonus = Bonus.GetOrderboardBonusForCurrentLevel()!;
        (bonus.runtimeProgress, bonus.runtimeNumberOfFills) = (bonus.totalXP, 0);
        var crates = WQUIManager.Instance!.OpenDialogByName("OrderBonusCrates")!.Get<OrderboardBonusRewardsDialog>()!;
        crates.Open(crates.Rewards[0]);
        game.Run(1f);
        game.Tap("ChestPrize(Clone)/Take");
        game.Run(2f);
        game.SaveAndRestart();
        game.GoToTheFarm();
        bonus = Bonus.GetOrderboardBonusForCurrentLevel()!;
        Assert.Equal((0, 1), (bonus.runtimeProgress, bonus.runtimeNumberOfFills));
    }

    /// <summary>The last full bar of a level opens the next one as soon as the free crate has paid.</summary>
    [Fact]
    public void FurtherCratesHoldPrizesOfTheSameLevelAsTheFreeOne()
    {
        JourneySteps.All["have"]("key 200");
        var bonus = Bonus.GetOrderboardBonusForCurrentLevel()!;
        (bonus.runtimeProgress, bonus.runtimeNumberOfFills) = (bonus.totalXP, bonus.numberofFills - 1);
        var crates = WQUIManager.Instance!.OpenDialogByName("OrderBonusCrates")!.Get<OrderboardBonusRewardsDialog>()!;
        string[] others = [.. Bonus.GetOrderboardBonusForLevel(bonus.level + 1)!.rewards!.Select(static reward => reward.rewardId!)
            .Except(bonus.rewards!.Select(static reward => reward.rewardId!))];
        Assert.NotEmpty(others);
        var held = others.Sum(Count);
        foreach (var crate in crates.Rewards)
        {
            crates.Open(crate);
            game.Run(1f);
            game.Tap("ChestPrize(Clone)/Take");
            game.Run(1f);
        }
        Assert.Equal((bonus.level + 1, held), (Bonus._bonusLevel, others.Sum(Count)));
    }

    [Fact]
    public void FullBarsThatAreBoughtBringTheirPrizes()
    {
        JourneySteps.All["have"]("key 1000");
        var bonus = Bonus.GetOrderboardBonusForCurrentLevel()!;
        var level = bonus.level;
        bonus.runtimeNumberOfFills = 1;
        var held = Things();
        var preview = WQUIManager.Instance!.OpenDialogByName("OrderBonusPreview")!.Get<OrderboardBonusPreviewDialog>()!;
        preview.Setup(bonus, Board, previewNext: false);
        preview.BuythroughButtonCliked();
        Assert.Equal(level + 1, Bonus._bonusLevel);
        Assert.True(Things() > held, "Two bars were paid for, and brought nothing");
        new Shopkeeper(game).CloseDialogs();

        int Things() => bonus.rewards!.Select(static reward => reward.rewardId!).Distinct().Where(static item => item != "key").Sum(Count);
    }

    /// <summary>A crate costs four gems, and is worth about three of them even if its better prize is coins.</summary>
    [Fact]
    public void CoinsInACrateGrowWithThePlayer()
    {
        var level = Count("level");
        HUD.SetCurrency("level", 30);
        var prizes = Enumerable.Range(0, 100).SelectMany(static _ => ChestConfirm.DrawBonus(Bonus.GetOrderboardBonusForLevel(20)));
        Assert.InRange(prizes.First(static prize => prize.Key == "coin").Value, 2 * WQLevelManager.CoinsPerGem, 4 * WQLevelManager.CoinsPerGem);
        HUD.SetCurrency("level", level);
    }

    [Fact]
    public void AMerchantsPaymentCountsBeforeItsAnimationEnds()
    {
        var gems = Count("key");
        Prizes.Give("key", 2, "merchant", default);
        Assert.Equal(gems + 2, Count("key"));
    }

    [Fact]
    public void AMerchantWithWorkshopSourcesAlwaysHasDistinctPricedOrders()
    {
        const string Id = "VintnerBoard_01";
        var merchants = MerchantManager.Instance!;
        var record = merchants.GetMerchant(Id)!;
        var sources = record.sources;
        record.sources = [new ProtoMerchantSource { itemId = "Windmill_01", chance = 1 }, new ProtoMerchantSource { itemId = "Pastry_Oven_01", chance = 1 }];
        try
        {
            var offers = merchants.GetInitialOffers(Id);
            Assert.Equal(record.minOffers, offers.Count);
            for (var i = 0; i < 60; i++)
            {
                var place = i % offers.Count;
                var next = i % 2 == 0 ? merchants.NewOffer(Id, place) : merchants.DismissOffer(Id, place);
                Assert.Same(next, offers[place]);
                Assert.Equal(i % 2 == 0 ? "" : "wait", next.state);
                Assert.Equal(offers.Count, offers.DistinctBy(static offer => offer.itemId).Count());
                Assert.All(offers, static offer => Assert.True(offer is { amount: > 0, coinPrice: > 0 }));
                next.state = "";
            }
        }
        finally
        {
            record.sources = sources;
            merchants.MerchantOffers.Remove(Id);
        }
    }

    [Fact]
    public void TheDeliveryTruckReturnsAndParks()
    {
        var truck = MoveTruckIns.GetInstance()!;
        game.WaitFor(() => truck.truckstate != MoveTruckIns.TruckState.OutRoad, "the truck of another order never came back", 60f);
        truck.DriveAway(0f);
        game.Run(12f);
        Assert.Equal(MoveTruckIns.TruckState.OutRoad, truck.truckstate);
        game.WaitFor(() => truck.truckstate == MoveTruckIns.TruckState.HasArrived, "the truck never came back", 60f);
        game.Run(0.1f);
        Assert.Equal(("truck-parked", 0f), (truck.Truck!.GetInChildren<Prop>()!.Sprite, truck.Truck.LocalPosition.X));
    }

    private static int Count(string item) => InventoryHelper.CountOf(item);

    private static IReadOnlyList<MerchantOfferCell> Cells() => WQUIManager.Instance!.GetOpenDialogs()[^1].Get<MerchantDialog>()!.OfferCells;

    private void Open()
    {
        // The market may be showing what it sold while time was skipped.
        new Shopkeeper(game).CloseDialogs();
        game.Tap("Order_Board_01");
        game.WaitFor("OrderBoard(Clone)");
        game.Run(1f);
    }

    private void Close()
    {
        game.Tap("OrderBoard(Clone)/Close");
        game.Run(1f);
    }

    private static bool IsForCorn(ProtoMerchantOffer offer) => offer.itemId == "Corn_01";

    /// <summary>A quest that waits for an order for one good. Afterwards it is again as it was.</summary>
    private sealed class WaitingQuest : IDisposable
    {
        private readonly ProtoQuest quest = WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>("QST_Shelf_Corn")!;
        private readonly (ProtoQuestState State, string? Good, int Progress) before;

        public WaitingQuest(string good)
        {
            before = (quest.runtimeState, Task.param, Task.runtimeProgress);
            (quest.runtimeState, Task.param, Task.runtimeProgress) = (ProtoQuestState.Active, good, 0);
        }

        private ProtoQuestTask Task => quest.tasks[0];

        public void Finish() => Task.runtimeProgress = Task.amount;

        public void Dispose() => (quest.runtimeState, Task.param, Task.runtimeProgress) = before;
    }
}
