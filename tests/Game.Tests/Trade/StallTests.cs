using System.Numerics;
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.TradeTests;

/// <summary>Trade with neighbours: goods and money change hands once, whatever happens on the way.</summary>
[Trait("Process", "Neighbours")]
public sealed class StallTests : IDisposable
{
    private readonly StartedGame started = new();
    private readonly GameDriver game;

    public StallTests()
    {
        game = started.Play;
        HUD.SetCurrency("level", 20);
        HUD.SetCurrency("coin", 50_000);
        HUD.SetCurrency("Carrot_01", 12);
        game.GoToTheFarm();
        Market.Request_GetMine(static _ => { });
        game.Run(0.5f);
    }

    private static SeafarerManager_New Market => SeafarerManager_New.Instance!;

    private static SeafarerOffer First => Market.Mine[0];

    public void Dispose() => started.Dispose();

    [Fact]
    public void TodaysWorkListsBuyingAtAStallFromTheLevelOnThatOpensTheStalls()
    {
        var buying = EverydayWorkConfigManager.instance.workConfig.Single(static work => work.id == (int)EverydayWorkType.摊位大亨);
        HUD.SetCurrency("level", SeafarerManager_New.UnlockLevel - 1);
        Assert.False(buying.IsPossible);
        HUD.SetCurrency("level", SeafarerManager_New.UnlockLevel);
        Assert.True(buying.IsPossible);
    }

    [Fact]
    public void WhoeverBuysManyLotsInADayIsToldWhyTheMarketCloses()
    {
        HUD.SetCurrency("coin", 9_000_000);
        while (Market.CanBuy())
        {
            Market.FetchFriend(FriendInfo.BuiltInId, static (offers, _) =>
                Market.Buy(offers.First(static offer => offer.itemId == "Egg_01"), "friends", Vector3.Zero, static () => { }));
            game.Run(0.2f);
            HUD.SetCurrency("Egg_01", 0);
        }
        SeafarerManager_New.OpenBuyDialog(TradingTab.Global);
        game.Run(1f);
        game.Tap("Community(Clone)/Buy");
        game.Run(1f);
        Assert.Null(game.Find("Community(Clone)"));
        Assert.StartsWith("So many lots in one day!", game.Text("InfoToaster(Clone)/Line"));
    }

    [Fact]
    public void AClickThatWasMeantForALotBuysNotTheOneThatHasJustTakenItsPlace()
    {
        SeafarerManager_New.OpenBuyDialog(TradingTab.Global);
        game.Run(3f);
        var stalls = Market.GlobalSellers;
        var lots = game.Find("Community(Clone)")!.GetAllInChildren<OfferLook>();
        var place = lots.Find(static lot => lot.BuyButton.ActiveInHierarchy)!.BuyButton.Position / UIRoot.Unit;
        game.Skip(Market.SecondsUntilNextSync() - 1);
        // The player has just pressed something else in the window.
        game.TapAt(0f, 250f);
        game.WaitFor(() => Market.GlobalSellers != stalls, "No other stalls come");
        game.Run(0.1f);
        game.TapAt(place.X, place.Y);
        game.Run(1f);
        Assert.Equal(0, Bought());
        game.TapAt(place.X, place.Y);
        game.Run(1f);
        Assert.Equal(1, Bought());

        static int Bought() => Market.GlobalSellers.Sum(static one => one.offers.Count(static offer => offer.buyer == $"{SocialNet.UserID}"));
    }

    [Fact]
    public void MapTellsWhenTheStallsOpen()
    {
        HUD.SetCurrency("level", SeafarerManager_New.UnlockLevel - 1);
        WQUIManager.Instance!.OpenDialogByName("Map");
        game.Tap("Map(Clone)/Harbour");
        Assert.Equal("Farm trade: level 10", game.Text("InfoToaster(Clone)"));
    }

    [Fact]
    public void SoldGoodsArePaidOnceEvenAfterARestart()
    {
        var price = First.Item is null ? ItemManager.Instance!.GetItem("Carrot_01")!.offerPrice : 0;
        Market.Sell(First, "Carrot_01", 8, price, static isAccepted => Assert.True(isAccepted));
        Market.Sell(First, "Carrot_01", 4, price, static _ => Assert.Fail("The place was taken already"));
        game.Run(0.5f);
        Assert.Equal((4, SeafarerOfferStatus.STATUS_SELLING), (InventoryHelper.CountOf("Carrot_01"), First.status));
        var (planned, held, _) = NotificationManager.Instance!.Preview();
        Assert.Single(
            planned.Concat(held),
            static reminder => reminder.uniqueId == "StallSold" && reminder.message.Contains("carrots", StringComparison.Ordinal));

        game.SaveAndRestart(20 * 3600);
        game.GoToTheFarm();
        Market.Request_GetMine(static _ => { });
        game.Run(0.5f);
        // The market's customers pay as well, so the amount is checked.
        List<int> paid = [];
        WQEngineNotifications.ResourceChanged += (_, item, _, amount, _) =>
        {
            if (item == "coin")
                paid.Add(amount);
        };
        Market.Collect(First, Vector3.Zero, static () => { });
        Market.Collect(First, Vector3.Zero, static () => { });
        game.Run(4f);
        Market.Collect(First, Vector3.Zero, static () => { });
        game.Run(4f);
        Assert.Single(paid, 8 * price);
        Assert.Equal(SeafarerOfferStatus.STATUS_AVALIABLE, First.status);
    }

    /// <summary>Late in the evening, few neighbours are still at their stalls. By and by, all of them may become friends.</summary>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(false, 40)]
    [InlineData(false, 59)]
    [InlineData(true, 3)]
    [InlineData(true, 40)]
    [InlineData(true, 59)]
    public void PayingForOtherStallsOrHarboursBringsOtherSellersAtAnyHour(bool isAtSea, int friends)
    {
        TradeMarket market = isAtSea ? SeafarerManager.Instance! : Market;
        foreach (var one in Valley.Strangers.Take(friends - 3).ToList())
            FriendSystemServerManager.Instance!.AddFriend(one.Id, initiative: true);
        game.Skip((float)(Clock.LocalNow.Date.AddHours(22.5) - Clock.LocalNow).TotalSeconds);
        var first = Sellers();
        Assert.Equal(7, first.Count);
        game.SaveAndRestart();
        game.GoToTheFarm();
        market = isAtSea ? SeafarerManager.Instance! : Market;
        Assert.Equal(first, Sellers());
        market.SpeedUpNextGlobalOfferTime();
        Assert.Empty(first.Intersect(Sellers()));

        List<string> Sellers()
        {
            List<string> found = [];
            market.FetchSellers(TradingTab.Global, (sellers, _) => found = [.. sellers.Select(static one => one.name)]);
            game.WaitFor(() => found.Count > 0, "There are no stalls");
            return found;
        }
    }

    [Fact]
    public void GreetingTellsOfSalesWhileTheComputerSlept()
    {
        // A full purse would make small change of the carrots.
        HUD.SetCurrency("coin", 100);
        PutUpCarrots();
        game.Skip(20 * 3600);
        game.WaitFor("OfflineRewards(Clone)/Places/Stall");
    }

    [Fact]
    public void MapShowsSalesMadeDuringPlay()
    {
        PutUpCarrots();
        JourneySteps.All["console"]("later 20h");
        game.WaitFor(static () => HudEntry.Find("Harbour", HudPlace.Farm).Waiting!() == 1, "The map has no sign", 70f);
    }

    [Fact]
    public void TappingRapidlyChargesGemsOnce()
    {
        HUD.SetCurrency("key", 50);
        SeafarerManager_New.OpenBuyDialog(TradingTab.Global);
        game.Tap("Community(Clone)/Others/Now");
        for (var i = 0; i < 10; i++)
            game.TapAt(Pointer.UiPosition.X, Pointer.UiPosition.Y);
        Assert.Equal(49, InventoryHelper.CountOf("key"));
        game.Run(1f);
        game.Tap("Community(Clone)/Others/Now");
        Assert.Equal(48, InventoryHelper.CountOf("key"));
    }

    [Fact]
    public void AskingAgainForStallsThatDidNotComeIsFree()
    {
        HUD.SetCurrency("key", 50);
        var line = SocialNet.Forms!;
        SocialNet.Forms = new BadLine(null);
        SeafarerManager_New.OpenBuyDialog(TradingTab.Global);
        game.Run(1f);
        game.Tap("Community(Clone)/Others/Now");
        game.Run(1f);
        SocialNet.Forms = line;
        game.Tap("Community(Clone)/Others/Now");
        game.WaitFor("Community(Clone)/Stalls/Buy");
        Assert.Equal(50, InventoryHelper.CountOf("key"));
    }

    [Fact]
    public void GoodsRefusedByTheMarketAreReturned()
    {
        Market.Sell(First, "Carrot_01", 8, 1_000_000, static isAccepted => Assert.False(isAccepted));
        Assert.Equal(4, InventoryHelper.CountOf("Carrot_01"));
        game.Run(0.5f);
        Assert.Equal(12, InventoryHelper.CountOf("Carrot_01"));
    }

    [Fact]
    public void BuyingALotTwicePaysOnceAndMissingLotsAreRefunded()
    {
        var lots = Offers(FriendInfo.BuiltInId);
        var lot = lots.First(static offer => offer.itemId == "Egg_01");
        var eggs = InventoryHelper.CountOf("Egg_01");
        Market.Buy(lot, "friends", Vector3.Zero, static () => { });
        Market.Buy(lot, "friends", Vector3.Zero, static () => { });
        // The coins are gone before the answer comes. The goods are promised by then, so the next start would bring them.
        Assert.Equal(50_000 - lot.Total, InventoryHelper.CountOf("coin"));
        game.Run(4f);
        Assert.Equal((eggs + lot.amount, 50_000 - lot.Total), (FarmStorageManager.GetItemCount("Egg_01"), InventoryHelper.CountOf("coin")));

        var gone = lots.First(static offer => offer.itemId == "Milk_01");
        gone.id = "sold meanwhile";
        Market.Buy(gone, "friends", Vector3.Zero, static () => { });
        game.Run(1f);
        Assert.Equal((0, 50_000 - lot.Total), (FarmStorageManager.GetItemCount("Milk_01"), InventoryHelper.CountOf("coin")));
    }

    /// <summary>Without an answer, the game can't know what the market has done. It finds out when it next asks for its places.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void LostMarketAnswersCauseNoLossesOrDoublePayments(bool isHeard, bool isRestarted)
    {
        HUD.SetCurrency("key", 50);
        var price = ItemManager.Instance!.GetItem("Carrot_01")!.offerPrice;
        Assert.True(StallBook.Instance!.PutUp(new SeafarerOffer { id = "lot", itemId = "Carrot_01", amount = 3, price = price }));
        StallBook.Instance.Places()[0].sellsAt = Clock.UnixNow;
        Market.Request_GetMine(static _ => { });
        game.Run(0.5f);
        var paid = 0;
        // The market's customers pay as well, so only this amount counts.
        WQEngineNotifications.ResourceChangedHandler count = (_, item, _, change, _) => paid += item == "coin" && change == 3 * price ? 1 : 0;
        WQEngineNotifications.ResourceChanged += count;
        var line = SocialNet.Forms!;
        SocialNet.Forms = new BadLine(isHeard ? line : null);
        Market.Collect(First, Vector3.Zero, static () => { });
        Market.Sell(Market.Mine[1], "Carrot_01", 8, price, Assert.False);
        Market.Rent([Market.Mine[6]], static () => { });
        game.Run(1f);
        Market.Collect(First, Vector3.Zero, static () => { });
        game.Run(1f);
        Assert.Equal(0, paid);

        if (isRestarted)
        {
            game.SaveAndRestart();
            WQEngineNotifications.ResourceChanged += count;
            game.GoToTheFarm();
        }
        else
            SocialNet.Forms = line;
        game.Run(12f);
        Assert.Equal(
            isHeard ? (1, 4, 50 - TradeMarket.RentCost(1)) : (0, 12, 50),
            (paid, InventoryHelper.CountOf("Carrot_01"), InventoryHelper.CountOf("key")));
        Market.Collect(First, Vector3.Zero, static () => { });
        game.Run(1f);
        Assert.Equal(1, paid);
    }

    /// <summary>Others buy too, and stalls are restocked, but not while the player is looking at them.</summary>
    [Fact]
    public void DisplayedLotCanStillBeBoughtADayLater()
    {
        var lot = Valley.People.SelectMany(one => Offers($"{one.Id}")).First(static offer => !offer.Item!.locked() && offer.Total < 50_000);
        var before = InventoryHelper.CountOf(lot.itemId);
        game.Skip(24 * 3600);
        Market.Buy(lot, "global", Vector3.Zero, static () => { });
        game.Run(4f);
        Assert.Equal((SeafarerOfferStatus.STATUS_SOLD, $"{SocialNet.UserID}"), (lot.status, lot.buyer));
        Assert.Equal(before + lot.amount, FarmStorageManager.GetItemCount(lot.itemId));
    }

    [Fact]
    public void BuyingFromAFriendNotifiesThemUnlessDisabled()
    {
        QXMiSocial.Login(VDKSNID.QXXorb, new SocialAccount("bo@shop.example", "a secret", "Bo"), static _ => { });
        game.WaitFor(static () => QXMiSocial.AppFriends.Count > 0, "The friends never came");
        var before = Heard();
        foreach (var (i, lot) in QXMiSocial.AppFriends.Keys.SelectMany(Offers).Where(static lot => !lot.Item!.locked()).Take(3).Index())
        {
            WQVRuntime.Values["SeafaringPushNotifDisabled"] = i > 0;
            Market.Buy(lot, "friends", Vector3.Zero, static () => { });
            game.Run(1f);
            Assert.Equal(SeafarerOfferStatus.STATUS_SOLD, lot.status);
        }
        Assert.Equal(1, Heard() - before);

        // Waits a minute, as events are only sent from time to time.
        int Heard()
        {
            game.Run(60f);
            return StandIns.Statistics.Heard.GetValueOrDefault("pushnotification.send");
        }
    }

    /// <summary>Goods can't be taken back, so they must not get stuck in a place that is locked again.</summary>
    [Fact]
    public void HarbourBuysCargoLeftWhenItsRentedPlaceExpires()
    {
        const int Hour = 3600, Place = 4;
        Assert.NotNull(CargoBook.Instance!.Rent(Place));
        game.SaveAndRestart(7 * 24 * Hour - Hour);
        game.GoToTheFarm();
        var carrots = ItemManager.Instance!.GetItem("Carrot_01")!;
        Assert.True(CargoBook.Instance!.PutUp(new SeafarerOffer { itemId = carrots.id, amount = 2, price = carrots.maxSeafaringPrice, index = Place }));
        game.SaveAndRestart(Hour + 60);
        game.GoToTheFarm();
        Assert.Equal((SeafarerOfferStatus.STATUS_SOLD, "0"), (CargoBook.Instance!.Places()[Place].status, CargoBook.Instance.Places()[Place].buyer));
        Assert.True(CargoBook.Instance.Collect(Place));
        Assert.Equal(SeafarerOfferStatus.STATUS_DELETED, CargoBook.Instance.Places()[Place].status);
    }

    [Fact]
    public void SellingPlacesStayHiddenUntilTheMarketAnswers()
    {
        var (hold, stalls) = (WQUIManager.Instance!.OpenCustomDialog<TradeSellDialog>()!, WQUIManager.Instance.OpenCustomDialog<CommunityDialog>()!);
        hold.Setup();
        stalls.Setup(TradingTab.Sell);
        Assert.All([hold.cargo, stalls.sellPanel], static panel => Assert.False(panel.sellGrid.Owner.Children[0].Active));
    }

    [Fact]
    public void FirstRentedPlaceIsFreeEvenAfterARefresh()
    {
        HUD.SetCurrency("key", 50);
        var hold = Open();
        WQUIManager.CloseDialog(hold.Owner);
        game.Run(1f);
        // A player who has left the free place unused is shown the way back.
        Assert.Equal(SeafarerBoat.Instance!.Owner, BouncyArrow.Target);
        hold = Open();
        Market.Request_GetMine(static _ => { });
        game.Run(1f);
        // Renting both together would cost more, as the first is free.
        Assert.False(hold.rentAll.Active);
        var place = hold.Owner.GetAllInChildren<TradeSellOfferCell_New>().First(static cell => cell.giftButton.Active);
        place.OnRentOffer();
        game.Run(1f);
        Assert.Equal((50, false), (InventoryHelper.CountOf("key"), place.lockPanel.Active));
        WQUIManager.CloseDialog(hold.Owner);
        game.Run(1f);
        Assert.Null(BouncyArrow.Target);

        TradeSellDialog Open()
        {
            SeafarerManager.PopSellDialog();
            game.Run(2f);
            return SceneObject.FindFirst<TradeSellDialog>()!;
        }
    }

    [Fact]
    public void ReminderOfARentOnlyComesWhereThePlaceCanBeKept()
    {
        HUD.SetCurrency("key", 20);
        foreach (var market in (TradeMarket[])[Market, SeafarerManager.Instance!])
        {
            market.Request_GetMine(static _ => { });
            game.Run(0.5f);
            market.Rent([market.Mine.Find(static place => place.status == SeafarerOfferStatus.STATUS_DELETED)!], static () => { });
            game.Run(0.5f);
            Assert.Contains(market.Mine, static place => place.autobuyTime > 0);
        }
        var (planned, held, _) = NotificationManager.Instance!.Preview();
        var rents = planned.Concat(held).Select(static one => one.uniqueId).Where(static id => id.StartsWith("Rental", StringComparison.Ordinal));
        Assert.Equal(["Rental_Slot_ExpireSea"], rents);
    }

    [Fact]
    public void RentedPlaceLocksOnExpiryEvenWhileItsWindowIsOpen()
    {
        Assert.NotNull(CargoBook.Instance!.Rent(4));
        Assert.NotNull(CargoBook.Instance.Rent(5));
        CargoBook.Instance.Places()[4].autobuyTime = Clock.UnixNow + 5;
        CargoBook.Instance.Places()[5].autobuyTime = Clock.UnixNow + 15;
        WQUIManager.Instance!.OpenCustomDialog<TradeSellDialog>()!.Setup();
        game.Run(2f);
        var place = game.Find("TradeSell(Clone)")!.GetAllInChildren<TradeSellOfferCell_New>().Single(static cell => cell.Owner.Name == "Place4");
        Assert.False(place.lockPanel.Active);
        game.Run(5f);
        Assert.True(place.lockPanel.Active);

        // The place is also locked while the player is choosing goods for it.
        game.Tap("TradeSell(Clone)/Place5");
        game.Tap("TradeValut(Clone)/Carrot_01");
        game.Run(12f);
        game.Tap("TradeValut(Clone)/Sale/Sell");
        game.Run(1f);
        Assert.Null(game.Find("TradeValut(Clone)"));
        Assert.Equal(12, InventoryHelper.CountOf("Carrot_01"));
    }

    [Fact]
    public void SalesAreSeenWhileTheStallOrTheHoldIsOpen()
    {
        var price = ItemManager.Instance!.GetItem("Carrot_01")!.maxSeafaringPrice;
        for (var place = 0; place < 2; place++)
            Assert.True(StallBook.Instance!.PutUp(new SeafarerOffer { itemId = "Carrot_01", price = price, index = place }));
        SeafarerManager_New.OpenBuyDialog(TradingTab.Sell);
        game.Run(1f);
        Assert.False(Shows("Community(Clone)/Place0/Sold"));
        StallBook.Instance!.Places()[0].sellsAt = Clock.UnixNow;
        game.Run(11f);
        Assert.True(Shows("Community(Clone)/Place0/Sold"));
        game.Tap("Community(Clone)/Tabs/World");
        StallBook.Instance.Places()[1].sellsAt = Clock.UnixNow;
        game.Run(11f);
        Assert.Equal("2", game.Text("Community(Clone)/Tabs/Mine/Badge/Text"));
        game.Tap("Community(Clone)/Close");

        // The harbour buys what lies in a rented place when its rent ends.
        Assert.NotNull(CargoBook.Instance!.Rent(4));
        Assert.True(CargoBook.Instance.PutUp(new SeafarerOffer { itemId = "Carrot_01", price = price, index = 4 }));
        CargoBook.Instance.Places()[4].autobuyTime = Clock.UnixNow + 5;
        SeafarerManager.PopSellDialog();
        game.Run(2f);
        Assert.False(Shows("TradeSell(Clone)/Place4/Sold"));
        game.Run(14f);
        Assert.True(Shows("TradeSell(Clone)/Place4/Sold"));

        bool Shows(string part) => game.Find(part) is { ActiveInHierarchy: true };
    }

    /// <summary>The player may have to agree to the price first, and the places are fetched again meanwhile.</summary>
    [Fact]
    public void RentedPlaceCanBeUsedAtOnceEvenIfThePlacesWereFetchedMeanwhile()
    {
        HUD.SetCurrency("key", 50);
        var locked = Market.Mine[6];
        Market.Request_GetMine(static _ => { });
        game.Run(0.5f);
        Market.Rent([locked], static () => { });
        game.Run(0.5f);
        Assert.Equal(SeafarerOfferStatus.STATUS_AVALIABLE, Market.Mine[6].status);
    }

    [Fact]
    public void RentingAllPlacesAtOnceCostsAQuarterLess()
    {
        HUD.SetCurrency("key", 50);
        var locked = Market.Mine.FindAll(static place => place.status == SeafarerOfferStatus.STATUS_DELETED);
        Market.Rent(locked, static () => { });
        game.Run(0.5f);
        Assert.Equal(50 - TradeMarket.RentCost(1) * locked.Count * 3 / 4, InventoryHelper.CountOf("key"));
        Assert.DoesNotContain(Market.Mine, static place => place.status == SeafarerOfferStatus.STATUS_DELETED);
    }

    [Fact]
    public void OfferedAmountIsLimitedToGoodsStillInStock()
    {
        WQUIManager.Instance!.OpenCustomDialog<TradeValutDialog>()!.Setup(First, null!);
        game.Tap("TradeValut(Clone)/Carrot_01");
        var amount = game.Find("TradeValut(Clone)")!.GetInChildren<TradeDialsDialog>()!.amountScrollCell;
        var before = amount.Value;
        amount.Value = 8;
        HUD.SetCurrency("Carrot_01", 3);
        Assert.Equal((1, 3), (before, amount.Value));
    }

    [Fact]
    public void TypedAmountAndPriceCountWithoutEnter()
    {
        WQUIManager.Instance!.OpenCustomDialog<TradeValutDialog>()!.Setup(First, null!);
        game.Tap("TradeValut(Clone)/Carrot_01");
        game.Tap("TradeValut(Clone)/Amount/Number");
        game.Type("3");
        game.Tap("TradeValut(Clone)/Price/Number");
        game.Type("60");
        game.Tap("TradeValut(Clone)/Sale/Sell");
        game.Run(1f);
        Assert.Equal((3, 60), (First.amount, First.Total));
    }

    [Fact]
    public void WhoeverTypesMoreThanACrateHoldsIsTold()
    {
        HUD.SetCurrency("Carrot_01", 25);
        WQUIManager.Instance!.OpenCustomDialog<TradeValutDialog>()!.Setup(First, null!);
        game.Tap("TradeValut(Clone)/Carrot_01");
        game.Tap("TradeValut(Clone)/Amount/Number");
        game.Type("20");
        game.Tap("TradeValut(Clone)/Sale/Sell");
        game.Run(1f);
        Assert.Equal(10, First.amount);
        Assert.StartsWith("10 carrots", WQToaster.ActiveToaster.Alive()?.Get<InfoToaster>()?.Description);
    }

    [Fact]
    public void AddingFriendsFromTheirStallsShowsHowToFindThem()
    {
        SeafarerManager_New.OpenBuyDialog(TradingTab.Friends);
        game.Tap("Community(Clone)/Others/Invite");
        game.Run(1f);
        Assert.Contains(FriendSettingDialog.Instance!.pages, static page => page.ActiveInHierarchy);
    }

    [Fact]
    public void SignOverAFriendsBoatShowsWhatIsStillOnBoard()
    {
        for (var i = 0; i < 2; i++)
        {
            var shown = game.WaitFor("GuestPin(Clone)", 60f).Get<WQGuitarPick>()!.Icon!.SpriteName;
            SceneObject.FindFirst<HarbourGuest>()!.OnTap();
            game.Run(2f);
            SceneObject.FindAll<FriendSellOfferCell>().Single(lot => lot.fullPanel.Active && lot.crate.pieces[1].SpriteName == shown).OnBuy();
            game.Run(1f);
            new Shopkeeper(game).CloseDialogs();
            game.Run(1f);
        }
    }

    [Fact]
    public void FriendStaysListedWhenAllTheirGoodsAreSold()
    {
        var friend = $"{Valley.FriendsButMara.First().Id}";
        foreach (var lot in Offers(friend))
            StallBook.Instance!.NoteBought(lot.id);
        SeafarerManager_New.OpenBuyDialog(TradingTab.Friends);
        game.Run(2f);
        var rows = game.Find("Community(Clone)")!.GetAllInChildren<TradeBuyRow>().FindAll(static row => row.Owner.ActiveInHierarchy);
        Assert.Equal(Valley.FriendsButMara.Count(), rows.Count(static row => row.owner.Active));
        Assert.DoesNotContain(rows[^1].lots.Owner.GetAllInChildren<TradeBuyOfferCell_New>(), static lot => lot.Owner.ActiveInHierarchy);
    }

    /// <summary>Every neighbour asks more than any stall pays, so reselling brings no profit.</summary>
    [Fact]
    public void ResellingNeighboursGoodsMakesNoProfit()
    {
        var seen = 0;
        foreach (var seller in Valley.People.Append(Valley.Mara))
            foreach (var offer in Offers($"{seller.Id}"))
            {
                seen++;
                Assert.True(offer.price > offer.Item!.maxSeafaringPrice, $"{seller.EnglishName} sells {offer.itemId} for {offer.price}");
            }
        Assert.True(seen > 50);
    }

    [Fact]
    public void StallsNeverOfferTheSameItemTwice()
    {
        foreach (var seller in Valley.People)
            Assert.Distinct(Offers($"{seller.Id}").Select(static offer => offer.itemId));
    }

    /// <summary>New players find something they know at the first stalls.</summary>
    [Fact]
    public void SellersWithGoodsForLowLevelsAreListedFirst()
    {
        var (dear, few, many, empty) = (Seller("Grapes_01", 9), Seller("Egg_01", 1), Seller("Carrot_01", 3), Seller("Egg_01", 0));
        Assert.Equal([many, few, dear, empty], SellerOffers.PrioritizeUsersByOfferLevel([dear, few, empty, many]));

        static SellerOffers Seller(string item, int lots) => new()
        {
            offers = [.. Enumerable.Range(0, lots).Select(_ => new SeafarerOffer { itemId = item, status = SeafarerOfferStatus.STATUS_SELLING })],
        };
    }

    [Fact]
    public void SellersLotsAreListedInPlaceOrder()
    {
        var seller = Assert.Single(SellerOffers.LoadList("""
            [{ "userId": "7", "cells": [
                { "id": "c", "itemId": "Egg_01", "status": 3, "index": 2 },
                { "id": "b", "itemId": "Egg_01", "status": 1, "index": 1 },
                { "id": "a", "itemId": "Egg_01", "status": 3, "index": 0 }] }]
            """));
        Assert.Equal(["a", "c"], seller.offers.Select(static offer => offer.id));
    }

    /// <summary>The first rent of a place on the boat is free.</summary>
    [Fact]
    public void FreeRentalIsNotOfferedAgainIfItsAnswerIsLost()
    {
        var boat = SeafarerManager.Instance!;
        boat.Request_GetMine(static _ => { });
        game.Run(0.5f);
        var free = boat.Mine.Single(boat.IsGift);
        var line = SocialNet.Forms!;
        SocialNet.Forms = new BadLine(line);
        boat.Rent([free], static () => { });
        game.Run(1f);
        SocialNet.Forms = line;
        game.Run(12f);
        Assert.Single(boat.Mine, static place => place.autobuyTime > 0);
        Assert.DoesNotContain(boat.Mine, boat.IsGift);
    }

    private List<SeafarerOffer> Offers(string seller)
    {
        List<SeafarerOffer> found = [];
        Market.FetchFriend(seller, (offers, problem) => found = problem is null ? offers : throw new InvalidOperationException(problem));
        game.Run(0.1f);
        return found;
    }

    private void PutUpCarrots()
    {
        Market.Sell(First, "Carrot_01", 8, ItemManager.Instance!.GetItem("Carrot_01")!.offerPrice, static isAccepted => Assert.True(isAccepted));
        game.Run(0.5f);
    }
}
