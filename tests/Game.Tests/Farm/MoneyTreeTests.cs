/*
 * Checks the money tree's cycle from seed to growing to ripe and back, and the raids on it by and
 * against the player. One StartedGame serves the whole class, so Prefs, purse, level, pets and
 * trees carry over between tests; a test therefore sets what it relies on and some undo their
 * changes. Part of the tests act through MoneyTreeManager and MoneyTreeScript in the running
 * scene. The others write a tree record to the "TreeOf_" key in Prefs and question LocalTrees, or
 * use the state classes alone without the scene.
 */
using System.Numerics;
using System.Text;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>The money tree: planted, grown and picked at home, and raided at friends' farms.</summary>
public sealed class MoneyTreeTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const int Seed = MoneyTreeState.MT_STATE_SEED, Growing = MoneyTreeState.MT_STATE_GROWING, Ripe = MoneyTreeState.MT_STATE_MATURE;

    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Asked for anew on each use, as several tests restart the game in the middle.
    /// </summary>
    private static MoneyTreeManager Trees => MoneyTreeManager.Instance!;

    private static int Coins => InventoryHelper.CountOf("coin");

    [Fact]
    public void APlantedCoinRipensWhileThePlayerIsAwayAndIsHarvestedOnce()
    {
        // In the market, customers would pay as well.
        game.GoToTheFarm();
        JourneySteps.All["level"]("6");
        JourneySteps.All["have"]("coin 250");
        // Resets the tree to that of a new player.
        Prefs.DeleteKey("firstMoneyTree");
        // Without the deleted key, an empty state followed by the return home gives the tree its
        // free first crop.
        Trees.CreateEmptyState();
        Trees.ReturnHome();
        var (config, tree) = (Trees.GetConfig(6), MoneyTreeScript.instance!);
        // The first crop is a present.
        Assert.Equal(Ripe, Trees.MyState.state);
        // Has to be read before the harvest, which empties the tree.
        var present = Trees.MyState.Left;
        tree.TryHarvest();
        game.WaitFor(() => Coins == 250 + present, "The first crop is not paid");
        Assert.Equal(Seed, Trees.MyState.state);

        // One coin short of the price: nothing may be planted and nothing taken.
        JourneySteps.All["have"]($"coin {config.seedCoin - 1}");
        tree.TrySeed();
        game.Run(1f);
        Assert.Equal((Seed, config.seedCoin - 1), (Trees.MyState.state, Coins));

        // One coin above the price, so exactly 1 is left once the seed is paid.
        JourneySteps.All["have"]($"coin {config.seedCoin + 1}");
        tree.TrySeed();
        // Planting twice in a row pays for one seed only.
        tree.TrySeed();
        game.WaitFor(() => Trees.MyState.state == Growing, "Nothing is planted");
        Assert.Equal(1, Coins);
        // Up to 5 seconds of growth may have passed while waiting for the planting.
        Assert.InRange(Trees.MyState.growingSeconds, config.growSeconds - 5f, config.growSeconds);
        // Picking a tree that still grows must pay nothing.
        tree.TryHarvest();
        game.Run(1f);
        Assert.Equal(1, Coins);

        game.SaveAndRestart(config.growSeconds);
        // The pattern is simply false while the state is still null during loading, so the wait
        // goes on instead of throwing.
        game.WaitFor(() => MoneyTreeScript.instance != null && Trees.myState is { state: Ripe }, "It does not ripen", 60f);
        game.GoToTheFarm();
        var before = Coins;
        MoneyTreeScript.instance!.TryHarvest();
        MoneyTreeScript.instance.TryHarvest();
        game.WaitFor(() => Trees.MyState.state == Seed, "It is not picked");
        // Waits well past the change of state, so that a late second payment from the double
        // harvest would be counted too.
        game.Run(8f);
        Assert.Equal(before + config.baseProduct, Coins);
    }

    [Fact]
    public void APlantedCoinIsPaidForEvenIfTheGameIsKilledBeforeItKnows()
    {
        game.GoToTheFarm();
        // Marks the free first crop as already given; the tree would otherwise start out ripe.
        Prefs.SetInt("firstMoneyTree", 1);
        var tree = $"TreeOf_{SocialNet.UserID}";
        Prefs.DeleteKey(tree);
        // The running game still knows the old tree and must read the deleted record again.
        Trees.LookAgain();
        game.Run(2f);
        JourneySteps.All["have"]("coin 1000");
        MoneyTreeScript.instance!.TrySeed();
        // At this moment the tree's record exists but the purse has not been charged. The save
        // that follows keeps exactly that gap: a planted tree and 1000 coins.
        game.WaitFor(() => Prefs.HasKey(tree), "Nothing is planted");
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        Assert.Equal(1000, Coins);
        // Killed and not saved, so the game comes back with the 1000 coins of the save above. It
        // has to notice the planted tree and charge for it then.
        game.KillAndRestart();
        game.GoToTheFarm();
        Assert.Equal((Growing, 1000 - Trees.GetConfig(WQLevelManager.CurLevel).seedCoin), (Trees.MyState.state, Coins));
        // Clears the tree away for the tests that share this game.
        Prefs.DeleteKey(tree);
        Trees.LookAgain();
        game.Run(2f);
    }

    [Fact]
    public void TheMoneyTreeGrowsWhileTheGameIsClosedEvenIfTheServerIsDown()
    {
        Prefs.SetInt("firstMoneyTree", 1);
        var seconds = Trees.GetConfig(6).growSeconds;
        (Trees.MyState.uid, Trees.MyState.level, Trees.MyState.growingSeconds) = (SocialNet.UserID, 6, seconds);
        // The tree is set up in the game's own state only; the server is not told about it.
        Trees.MyState.SetState(Growing);
        var services = Path.Combine(Paths.Data, "services.json");
        // Nothing is expected to answer on this local port, so after the restart the game has to
        // rely on what it saved.
        File.WriteAllText(services, """{"webServer": "http://127.0.0.1:9"}""");
        game.SaveAndRestart(600f);
        game.WaitFor(() => MoneyTreeScript.instance?.state is { state: Growing }, "It is gone", 60f);
        game.Run(12f);
        // 600 seconds away and 12 of running are certain; the rest of the 100 second margin allows
        // for loading.
        Assert.InRange(Trees.MyState.growingSeconds, seconds - 700f, seconds - 600f);

        game.SaveAndRestart(seconds);
        game.WaitFor(() => MoneyTreeScript.instance?.state is { state: Ripe }, "It does not ripen", 60f);
        // With the usual server back, its answer counts again. It knows of no growing tree, so the
        // ripe one gives way to an empty plot.
        File.Delete(services);
        game.SaveAndRestart();
        game.WaitFor(() => MoneyTreeScript.instance?.state is { state: Seed }, "The server is not asked again", 60f);
    }

    /// <summary>Ways such as an alliance's list lead to a farm without knowing what is ripe there.</summary>
    [Fact]
    public void WhoeverBecomesAFriendDuringTheVisitMayShakeTheTree()
    {
        game.GoToTheFarm();
        JourneySteps.All["level"]("12");
        // Takes a player who is not yet a friend and whose tree can be raided now; First throws if
        // there is none.
        var host = MarketConfManager.instance!.lstPlayersConf.First(static player =>
            !Haoyou.friendInfoDic.ContainsKey($"{player.uid}") && LocalTrees.CanRaid($"{player.uid}"));
        // The visit begins with canSteal false although the tree is ripe, just as when the list
        // says nothing about it.
        game.VisitFarm(new FriendInfo($"{host.uid}", host.NameInPlayersLanguage, host.headIcon, 12, canSteal: false));
        game.WaitFor(static () => MoneyTreeScript.instance!.state is { state: Ripe }, "The tree isn't ripe");
        game.Run(3f);
        Assert.Null(game.Find("MoneyTreeBubble"));
        // As long as the host is no friend, the tap must not start the shaking; after Add the same
        // tap does.
        MoneyTreeScript.instance!.OnTap();
        Assert.False(MoneyTreeScript.instance.IsInteractionMode);

        game.Tap("Left/Add");
        game.WaitFor("MoneyTreeBubble");
        MoneyTreeScript.instance.OnTap();
        Assert.True(MoneyTreeScript.instance.IsInteractionMode);
        // Ends the raid and goes home, so the next test does not start on a stranger's farm.
        MoneyTreeScript.instance.StopSteal(endTool: true);
        game.Tap("Visit_HUD(Clone)/Home");
        game.WaitFor("Farm_HUD(Clone)/Market", 40f);
    }

    [Fact]
    public void ARaidThatNeverReachedTheServerCanBeRetried()
    {
        // Keeps the player's own tree and the server's address, as both are replaced in the shared
        // game and put back at the end.
        var (tree, own, server) = (MoneyTreeScript.instance!, MoneyTreeScript.instance!.state, ServiceAddresses.Current);
        tree.Setup(new MoneyTreeState { uid = 7, state = Ripe, canSteal = true });
        ServiceAddresses.Current = new ServiceAddresses();
        tree.Steal();
        // The chance to raid must survive a request that went nowhere; it may only be used up by
        // an answer.
        Assert.True(tree.state!.canSteal);
        ServiceAddresses.Current = server;
        tree.Setup(own);
    }

    [Fact]
    public void ARaiderWhoIsCaughtPaysWhatTheWindowSaid()
    {
        const int Friend = 7, Level = MoneyTreeManager.MaxLevel;
        JourneySteps.All["level"]("6");
        var coins = Trees.GetConfig(WQLevelManager.CurLevel).baseProduct;
        var fines = new HashSet<int>();
        for (var i = 0; i < 100; i++)
        {
            // Written anew for each round, so every raid meets a full tree that nobody has shaken.
            // The second part is the coins on it, the third the time it became ripe.
            Prefs.SetString($"TreeOf_{Friend}", $"6|{coins}|1|{Level}|0|0");
            var answer = LocalTrees.Answer(new HttpRequestMessage(
                HttpMethod.Get, $"http://valley/?logic=TreeSteal&id={SocialNet.UserID}&fid={Friend}&toboLvel={Level}&motionTobo=100"));
            var won = SavedValue.Read(Json.ReadMap(Encoding.UTF8.GetString(answer!))!, "money", 0);
            // A negative amount is the fine of a raider who was caught; otherwise it is the loot.
            if (won < 0)
                fines.Add(-won);
            else
                InventoryHelper.KeepPromise("coin", won);
        }
        // The set keeps different amounts only. It must hold exactly one, so somebody was caught
        // in the 100 raids and each fine equals the one FineFor names.
        Assert.Equal([VashTreeState.FineFor(new MoneyTreeState { product = coins }.Share)], fines);
    }

    [Fact]
    public void AContentGuardCatchesEverySecondRaider()
    {
        JueseDataManager.Cheer(JueseEnum.KVH1, JueseDataManager.BestMood);
        var (raids, caught) = (0, 0);
        // Counts raids, not tries. Each try moves the time of ripening back by another minute, so
        // that no two tries meet the same tree.
        for (var minute = 0; raids < 1000; minute++)
        {
            // Removes the mark of the last raid, which would otherwise rule out another one on the
            // same day.
            Prefs.DeleteKey("MoneyTreeShakenOn");
            var ripeAt = WQTime.CurrentUnix() - 3 * WQTime.HOUR - minute * WQTime.MINUTE;
            Prefs.SetString($"TreeOf_{SocialNet.UserID}", $"6|340|{ripeAt}|{MoneyTreeManager.MaxLevel}|0|0");
            // Null means that nobody came, which says nothing about the guard and is left out of
            // the count.
            if (LocalTrees.ShakeOwn() is not { } coins)
                continue;
            raids++;
            caught += coins < 0 ? 1 : 0;
        }
        Assert.InRange(caught, 400, 600);
    }

    /// <summary>
    /// The third part is the growing time and the ninth, absent from old records, the number of
    /// defences. Eight parts are therefore fine and give 0 defences, while two parts or an x for a
    /// number are not.
    /// </summary>
    [Theory]
    [InlineData("5|1|30.5|100|105|0|0|0", true, 0)]
    [InlineData("5|1|30.5|100|105|0|0|0|3|2", true, 3)]
    [InlineData("5|1", false, 0)]
    [InlineData("5|1|30.5|100|x|0|0|0", false, 0)]
    public void OldTreeRecordsAreReadAndDamagedOnesRejected(string record, bool isGood, int defences)
    {
        var tree = new MoneyTreeState();
        Assert.Equal((isGood, defences), (tree.Parse(record, 7), tree.defenceCount));
        // In the last record 30.5 is readable and only a later part is broken; still, the growing
        // time must stay 0.
        Assert.Equal(isGood ? 30.5f : 0f, tree.growingSeconds);
    }

    [Fact]
    public void TheBuiltInFriendReplantsTheTreeAfterARaid()
    {
        var tree = new VashTreeState();
        tree.InitMature();
        tree.CalcOnLoad(100f);
        Assert.Equal((Ripe, true), (tree.state, tree.canSteal));
        Assert.Equal((int)(tree.product * VashTreeState.STEAL_PERCENT), tree.Stole());
        // After the theft the next calculation replants. The 100 seconds handed in do not count
        // towards the new crop, which starts with its full time.
        tree.CalcOnLoad(100f);
        var growing = Trees.GetConfig(VashTreeState.TREE_LEVEL).growSeconds;
        Assert.Equal((Growing, false, growing), (tree.state, tree.canSteal, (int)tree.growingSeconds));
        tree.CalcOnLoad(growing + 5f);
        Assert.Equal((Ripe, true), (tree.state, tree.canSteal));
    }

    [Fact]
    public void AGoodRaiderAlsoBringsMoreHomeFromTheBuiltInFriend()
    {
        var raider = PetManager.GetPetById((int)JueseEnum.toboEr1)!;
        raider.Level = MoneyTreeManager.MaxLevel;
        JueseDataManager.Cheer(JueseEnum.toboEr1, JueseDataManager.BestMood);
        var tree = new VashTreeState();
        tree.InitMature();
        // Its owner sleeps soundly the first time.
        Prefs.DeleteKey("VashFirstSteal");
        // A content raider of the highest level adds 31 percent, and the cast drops the fraction:
        // a share of 50 gives 65, not 65.5.
        Assert.Equal((int)(tree.Share * 1.31f), tree.Stole());
        // The pet belongs to the shared game and would raise the loot in other tests.
        raider.Level = 0;
    }

    [Fact]
    public void FriendsSeeFromAfarThatTheBuiltInFriendsTreeIsRipe()
    {
        // Ripe fields would also make the friend worth a raid. With all of them picked, the answer
        // depends on the tree alone.
        foreach (var field in BuiltInFarm.Fields(FriendInfo.BuiltInId).Keys)
            BuiltInFarm.Pick(FriendInfo.BuiltInId, field);
        Trees.VashState!.InitMature();
        Assert.True(FriendInfo.GetNPCInfo().canSteal);
        Trees.VashState.Stole();
        Assert.False(FriendInfo.GetNPCInfo().canSteal);
    }

    [Fact]
    public void TheTreeIsDecoratedFromTheFirstToTheLastDayOfItsSeason()
    {
        var (tree, today) = (MoneyTreeScript.instance!, Clock.LocalNow.Date);
        WQGameManager.VisitMode = true;
        // A season of a single day is the tightest case: both its first and its last day have to
        // count.
        Assert.True(Shows(today, today));
        Assert.False(Shows(today.AddDays(1), today.AddDays(1)));
        Assert.False(Shows(today.AddDays(-1), today.AddDays(-1)));
        WQGameManager.VisitMode = false;

        // The season is kept as month and day without a year, in the X and Y of a vector.
        bool Shows(DateTime first, DateTime last)
        {
            (tree.startMonthDay, tree.endMonthDay) = (new Vector2(first.Month, first.Day), new Vector2(last.Month, last.Day));
            tree.ViewChristmasTree();
            return tree.festive.All(static part => part.Active);
        }
    }

    [Fact]
    public void ATreeThatStaysRipeForHoursIsRaidedAtMostOnceADay()
    {
        game.GoToTheFarm();
        JourneySteps.All["level"]("6");
        var config = Trees.GetConfig(6);
        var shaken = 0;
        for (var day = 0; day < 40; day++)
        {
            // A raid is possible once a day, so each round needs a new day.
            game.Skip(WQTime.DAY);
            Prefs.SetString($"TreeOf_{SocialNet.UserID}", $"6|{config.baseProduct}|{WQTime.CurrentUnix() - 3 * WQTime.HOUR}|0|0|0");
            if (LocalTrees.ShakeOwn() is not { } coins)
                continue;
            shaken++;
            // The loot is rounded down, but a raid takes at least 1 coin.
            Assert.Equal(Math.Max(1, (int)(config.baseProduct * VashTreeState.STEAL_PERCENT)), coins);
            Assert.Null(LocalTrees.ShakeOwn());
            Trees.LookAgain();
            game.Run(0.5f);
            Assert.Equal(config.baseProduct - coins, Trees.MyState.Left);
        }
        // Raids are a matter of luck: not every day brings one, but 40 days must bring some.
        Assert.InRange(shaken, 3, 20);
        // Ripe for one hour instead of three, which is too short for a raid.
        Prefs.SetString($"TreeOf_{SocialNet.UserID}", $"6|{config.baseProduct}|{WQTime.CurrentUnix() - WQTime.HOUR}|0|0|0");
        Assert.Null(LocalTrees.ShakeOwn());
    }
}
