/*
 * Plays the real game through its windows and checks what treasure chests hold, pay and sound
 * like, on the player's own farm and on friends' farms. The usual path is to go to the farm, tap
 * the chest so that the HopeBox window opens, close it, and let the game run until the contents
 * have been paid out. Expected amounts are therefore read while the chest still exists, and
 * compared with the inventory afterwards. Run plays time through, while Skip jumps ahead as if the
 * computer had slept.
 */
namespace Shopvane.FarmTests;

/// <summary>A chest on the land may be filled to the brim for pocket money.</summary>
[Trait("Process", "Neighbours")]
public sealed class ChestTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test and each theory case, so none plays
    /// on in a game that another has changed.
    /// </summary>
    private readonly StartedGame started = new();

    public void Dispose() => started.Dispose();

    [Fact]
    public void BuyingTheChestOfferPaysItsPackageAndContentsOnce()
    {
        var game = started.Play;
        HUD.SetCurrency("level", 14);
        Prefs.SetString("FirstLoginData_Day", "2000-01-01");
        PocketMoney.Instance!.PayIn(2500);
        game.GoToTheFarm();
        game.WaitFor("TreasureChest(Clone)");
        game.Run(1f);
        // The flag is static, so it is on only while the window opens and picks its offer.
        IAPManager_New.OffersByChance = true;
        game.Tap("TreasureChest(Clone)");
        game.Run(1f);
        IAPManager_New.OffersByChance = false;
        var chest = SceneObject.FindFirst<TreasureChestController>()!;
        // Ids and amounts are parallel lists, and an item may occur more than once: coin, key,
        // coin with 100, 1, 50 gives 150.
        var inside = chest.currencyIds.Zip(chest.currencyAmounts).Where(static find => find.First == "coin").Sum(static find => find.Second);
        const int Package = 3;
        var paid = IAPManager_New.GetGift(Package)!.items.Single(static item => item.key == "coin").amount;
        var coins = InventoryHelper.CountOf("coin");
        game.Tap("HopeBox(Clone)/Offer/Buy");
        game.Run(1f);
        game.Tap("Payment(Clone)/Pay");
        game.Run(8f);
        Assert.Null(game.Find("HopeBox(Clone)"));
        // An exact sum catches a double payment as well as a missing one: 100 coins before, 500 in
        // the package and 40 inside must give 640, not 680.
        Assert.Equal(coins + paid + inside, InventoryHelper.CountOf("coin"));
    }

    [Fact]
    public void ClosingTheChestWindowCollectsItsContents()
    {
        var game = started.Play;
        HUD.SetCurrency("level", 14);
        game.GoToTheFarm();
        game.WaitFor("TreasureChest(Clone)");
        game.Run(1f);
        game.Tap("TreasureChest(Clone)");
        game.Run(1f);
        // Read before the window closes, because the chest vanishes once it has paid. The indexer
        // throws if there are no coins inside.
        var inside = SceneObject.FindFirst<TreasureChestController>()!.Contents()["coin"];
        var coins = InventoryHelper.CountOf("coin");
        game.Strike(Key.Escape);
        game.Run(8f);
        Assert.Equal(coins + inside, InventoryHelper.CountOf("coin"));
    }

    /// <summary>The first chest of the day was opened. The computer then sleeps for a day, with the window of the second one open.</summary>
    [Fact]
    public void AChestIsStillThereIfANewDayBeginsWhileThePlayerLooksIntoIt()
    {
        var game = started.Play;
        HUD.SetCurrency("level", 14);
        game.GoToTheFarm();
        game.Tap("TreasureChest(Clone)");
        game.Run(1f);
        game.Strike(Key.Escape);
        // Long enough for the next chest of the day to appear, which takes about a minute.
        game.Run(70f);
        game.Tap("TreasureChest(Clone)");
        game.Run(1f);
        var inside = SceneObject.FindFirst<TreasureChestController>()!.Contents();
        var given = new Dictionary<string, int>();
        // Subscribed only now, so that the payout of the first chest isn't noted. The event is
        // static and has to be released again below.
        TreasureChestController.OnRewardsApplied += Note;
        game.Skip(WQTime.DAY);
        game.Run(1f);
        SceneObject.FindFirst<HopeBox>()!.OnConfirm();
        game.Run(8f);
        TreasureChestController.OnRewardsApplied -= Note;
        Assert.Equal(inside, given);

        // Copies the contents and replaces what was noted before, so the assertion sees the last
        // payout rather than a sum.
        void Note(IReadOnlyDictionary<string, int> contents) => given = new(contents);
    }

    [Fact]
    public void APlayerWhoComesEarlierThanTheDayBeforeFindsNewChestsAndAFreeDraw()
    {
        var game = started.Play;
        // Uses up the draw, so that finding it free later proves that it was renewed.
        LuckDrawDataManager.instance!.TakeFreeDraw();
        game.GoToTheFarm();
        OpenTheDaysChests();
        Assert.Equal((false, false), (DailyTreasureChest.IsWaiting, LuckDrawDataManager.instance.IsFree));
        // Both 16 hours and a change of date must have passed. At 10:00 midnight is 14 hours away,
        // so 16 hours count; at 06:00 it is 18 hours away, so midnight counts.
        game.Skip(MathF.Max(16 * WQTime.HOUR, WQTime.SecondsUntilTomorrow()));
        game.Run(1f);
        Assert.Equal((true, true), (DailyTreasureChest.IsWaiting, LuckDrawDataManager.instance.IsFree));
    }

    /// <summary>The next ones are there after 16 hours, which would be at night for whoever opens them in the morning.</summary>
    [Fact]
    public void PlayersAreRemindedOfTheNextChestsAtTheHourAtWhichTheyOpenedTheLast()
    {
        var first = WQTime.CurrentUnix();
        started.Play.GoToTheFarm();
        OpenTheDaysChests();
        var (planned, _, _) = NotificationManager.Instance!.Preview();
        // Measured from just before the first chest was opened. A reminder after 16 hours would
        // fall below the lower bound, and Single fails if it is planned twice or not at all.
        Assert.InRange(planned.Single(static reminder => reminder.uniqueId == "chest_ready").triggerTimeSeconds - first, WQTime.DAY, WQTime.DAY + 60);
    }

    [Fact]
    public void TheDaysChestContainsTheSameAfterARestart()
    {
        var game = started.Play;
        game.GoToTheFarm();
        var first = Finds();
        game.SaveAndRestart();
        game.GoToTheFarm();
        Assert.Equal(first, Finds());
        game.Tap("TreasureChest(Clone)");
        game.Run(1f);
        game.Strike(Key.Escape);
        game.Run(70f);
        // Shows that the comparison above means something: the next chest holds other items. Only
        // item names in their order are compared, not amounts.
        Assert.NotEqual(first, Finds());

        List<string> Finds()
        {
            game.WaitFor("TreasureChest(Clone)");
            game.Run(1f);
            return [.. DailyTreasureChest.Deeds().Single().Rewards.Select(static find => find.Item)];
        }
    }

    [Fact]
    public void OnlyANewChestOnThePlayersOwnFarmIsHeard()
    {
        var game = started.Play;
        var ears = new HeardSounds();
        Sound.Device = ears;
        HUD.SetCurrency("level", 14);
        // After the restart the chest is already waiting, so its appearance must be silent.
        game.SaveAndRestart();
        game.GoToTheFarm();
        game.WaitFor("TreasureChest(Clone)");
        game.Run(1f);
        Assert.Equal(0, ears.Count("chest-open"));

        game.Tap("TreasureChest(Clone)");
        game.Run(1f);
        game.Strike(Key.Escape);
        game.Run(5f);
        // Opening may make the same sound, so the count from here on is compared with this one.
        var opened = ears.Count("chest-open");
        game.Run(65f);
        Assert.Equal(opened + 1, ears.Count("chest-open"));

        game.Tap("Farm_HUD(Clone)/Friends");
        game.Run(1f);
        game.Tap("Friends(Clone)/Cards/Card(Clone)/Visit");
        game.WaitFor("TreasureChest(Clone)");
        game.Run(4f);
        Assert.Equal(opened + 1, ears.Count("chest-open"));
    }

    [Fact]
    public void AllContentsLeapOutWhileTheChestIsStillThere()
    {
        var game = started.Play;
        game.GoToTheFarm();
        game.WaitFor("TreasureChest(Clone)");
        game.Run(1f);
        // The key is put last, behind many coins, as the entry likeliest to be late when the chest
        // goes.
        var chest = SceneObject.FindFirst<TreasureChestController>()!;
        (chest.currencyIds, chest.currencyAmounts, chest.dooberAmounts) = (["coin", "key"], [4000, 1], [20, 0]);
        game.Tap("TreasureChest(Clone)");
        game.Run(1f);
        game.Strike(Key.Escape);
        // The variable is never reassigned, so this turns true only through the type's own ==
        // operator, which treats a destroyed object as null. With "is null" it would wait in vain.
        game.WaitFor(() => chest == null, "The chest stays");
        var gem = SceneObject.FindAll<WQDoober>().Single(static pickup => pickup.ResourceType == "key");
        Assert.True(gem.Owner.Children.ToList().Find(static part => part.Name == "Icon")!.LocalPosition.Y > 0f);
    }

    [Fact]
    public void ABarnThatIsNearlyFullDoesNotKeepARegularFromALuckyChest()
    {
        var game = started.Play;
        game.GoToTheFarm();
        IAPManager_New.Recharge(IAPManager_New.VipPrivilegeList[1].recharge);
        // What a chest adds for regulars is left to chance, so one round would prove little.
        for (var i = 0; i < 20; i++)
        {
            // Room for the egg, but not for a plank that only regulars find.
            var free = FarmStorageManager.CurrentItemLimit(FarmStorageType.Barn) - FarmStorageManager.GetTotalItemsCount(FarmStorageType.Barn);
            // Sets the count rather than adding to it, and leaves one place: with 20 free and 4
            // eggs, 23 eggs fill 19 places.
            HUD.SetCurrency("Egg_01", InventoryHelper.CountOf("Egg_01") + free - 1);
            Prefs.SetInt("OpenHopeBoxTime", 0);
            var chest = LootTableManager.Instance!.SpawnTreasureChestAt("DailyTreasureChest_loot", default, default)!;
            (chest.currencyIds, chest.currencyAmounts, chest.dooberAmounts) = (["coin", "Egg_01"], [100, 1], [0, 0]);
            chest.OnTouch(new WQTapEvent(null));
            game.Run(0.5f);
            Assert.NotNull(game.Find("HopeBox(Clone)"));
            WQUIManager.Instance!.CloseAllDialogs(immediately: true);
            game.Run(5f);
        }
    }

    [Fact]
    public void FriendsChestsReopenDailyButNotIfTheClockIsSetBack()
    {
        var game = started.Play;
        game.GoToTheFarm();
        Prefs.SetInt("FriendTreasureChestNum", 99);
        // The day before comes last, since a chest that opens may change the stored count on which
        // the other two cases rely.
        Assert.Equal((false, false, true), (OpensAt(1), OpensAt(0), OpensAt(-1)));

        bool OpensAt(int lastDay)
        {
            // Stores the day of the last visit relative to today: 1 is tomorrow, as after setting
            // the clock back, and -1 is yesterday.
            Prefs.SetInt("FriendTreasureChestDay", DateOnly.FromDateTime(Clock.LocalNow).DayNumber + lastDay);
            game.VisitFarm(Haoyou.friendInfoDic.Values.First());
            game.Run(1f);
            SceneObject.FindAll<TreasureChestController>().Single(static chest => chest.WaitTime < 0f).OnTouch(new WQTapEvent(null));
            game.Run(0.5f);
            var opens = game.Find("HopeBox(Clone)") is not null;
            WQUIManager.Instance!.CloseAllDialogs(immediately: true);
            game.ComeHome();
            return opens;
        }
    }

    /// <summary>The chest has several places, and Finch's cart stands near one of them.</summary>
    [Fact]
    public void AFriendsChestCanBeTappedWhereverItStands()
    {
        var game = started.Play;
        game.GoToTheFarm();
        // No chest is left for today, so this one stays shut.
        Prefs.SetInt("FriendTreasureChestNum", 99);
        // Marks today as the stored day. With an older one the count of 99 would lapse, and the
        // first tap would open the chest.
        OnceADay.Take("FriendTreasureChestDay");
        game.VisitFarm(Haoyou.friendInfoDic.Values.First());
        game.Run(3f);
        var chest = game.Find("TreasureChest(Clone)")!;
        foreach (var place in SceneObject.FindFirst<FriendTreasureChest>()!.places)
        {
            // A visit uses one place, so the chest is moved by hand to try each of them, with the
            // camera following to keep it in view.
            chest.Position = place.Position;
            WQRtsCameraController.Instance!.FocusAtLocation(place.Position, 0f, null, 1f);
            game.Run(2f);
            // No assertion follows: the test relies on Tap to fail if something else is in the
            // way.
            game.Tap("TreasureChest(Clone)");
        }
    }

    [Theory]
    [InlineData(13)]
    [InlineData(31)]
    [InlineData(40)]
    public void AChestOnTheLandHoldsMoreCoinsThanTheDailyOne(int level)
    {
        HUD.SetCurrency("level", level);
        var daily = CoinsIn("DailyTreasureChest_loot");
        // The comparison is strict, so an equal amount fails too, and the chest's id is reported.
        Assert.All(WQProtoDatabase.All<ProtoTreasureChest>(), chest => Assert.True(CoinsIn(chest.lootTableId!) > daily, chest.id));

        static int CoinsIn(string table) => LootTableManager.Instance!.GetAmount(table, "coin", null);
    }

    /// <summary>
    /// Expects the player to be on the farm. Skips the wait for the next chest instead of playing
    /// it, after the third one too.
    /// </summary>
    private void OpenTheDaysChests()
    {
        var game = started.Play;
        for (var chests = 0; chests < 3; chests++)
        {
            game.Tap("TreasureChest(Clone)");
            game.Run(1f);
            game.Strike(Key.Escape);
            game.Run(5f);
            game.Skip(60);
            game.Run(1f);
        }
    }
}
