/*
 * Closes and restarts the game at awkward moments and checks that nothing is lost, paid twice or
 * saved twice. Each test gets its own player folder and game, brings about an unfinished state
 * such as a flying reward, an unpaid sale or a failing disk, and then calls SaveAndRestart or
 * SaveAndReload. Enter must follow before the new world is read. Tests that disturb the disk do so
 * through the static AtomicFile.Probe and set it back to null.
 */
using System.Diagnostics;
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.SaveTests;

/// <summary>Closing the game while something is still under way.</summary>
[Trait("Process", "Saves")]
public sealed class ClosingTests : IDisposable
{
    /// <summary>
    /// The folder has to exist before the game is launched in the constructor, and it is disposed
    /// after the game.
    /// </summary>
    private readonly PlayerFolder player = new();
    private readonly GameDriver game;

    public ClosingTests()
    {
        game = new GameDriver(Launch.Begin);
        Enter();
    }

    /// <summary>
    /// Counts the item "key" as already credited and as still on the way.
    /// </summary>
    private static (int Owned, int OnTheWay) Gems => (InventoryHelper.Currency!.GetCount("key"), InventoryHelper.Doobers!.GetCount("key"));

    public void Dispose()
    {
        game.Dispose();
        player.Dispose();
    }

    [Fact]
    public void ARewardInFlightIsNeitherLostNorPaidTwice()
    {
        var expected = Gems.Owned;
        // The moments reach from just after the start of a flight to well past its end. The
        // expected number grows by 7 each round, so a loss or a double payment in one round is not
        // evened out by the next.
        foreach (var moment in (float[])[0.05f, 0.5f, 1.1f, 1.3f, 2f])
        {
            WQUIManager.Instance!.CreateMyDoober("key", 7, Vector3.Zero, 0f, grantImmediate: false, 1, 0);
            game.Run(moment);
            game.SaveAndRestart();
            Enter();
            expected += 7;
            Assert.Equal((expected, 0), Gems);
        }
    }

    [Fact]
    public void GoodsInCustomersHandsArePaidBeforeTheGameCloses()
    {
        var goods = MarketConfManager.instance!.GetGoodDataById(3000)!;
        var before = Earned();
        // Three customers hold one piece each, sold but not yet paid for.
        for (var customer = 0; customer < 3; customer++)
            SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(customer, 3001, goods.id, 1, -1));
        game.SaveAndRestart();
        Enter();

        // Each of the three pieces brings twice its restock price, so a price of 10 gives 60
        // coins, along with one energy a piece.
        Assert.Equal((before.Coins + 6 * goods.restockPrice, before.Praise + 3 * goods.rewardPrise, before.Energy + 3), Earned());
        Assert.Empty(SuperMarketMgr.Instance.soldUnitDatas);

        // Reads the three values as one tuple, always from the current instance, since the restart
        // replaces the game.
        static (int Coins, int Praise, int Energy) Earned() =>
            (InventoryHelper.Currency!.GetCount("coin"), SuperMarketMgr.Instance.mPrise, SuperMarketMgr.Instance.mEnergy);
    }

    [Fact]
    public void SalesMadeWhileOnTheFarmArePaidWhenTheGameCloses()
    {
        MarketConfManager.instance!.markeGoods.ForEach(static goods => goods.level = 3);
        var coins = InventoryHelper.Currency!.GetCount("coin");
        game.Run(2f);
        game.Tap("Market_HUD(Clone)/Farm");
        game.Run(60f);
        // The debt is added up before the restart, because closing pays the queue.
        var owed = SuperMarketMgr.Instance.soldUnitDatas.Sum(static unit => MarketConfManager.instance!.GetGoodDataById(unit.sold_goods_Id)!.sellPrice);
        game.SaveAndRestart();
        Enter();

        // Without any sale the next comparison would hold for nothing, so there must be a debt.
        Assert.True(owed > 0);
        Assert.Equal(coins + owed, InventoryHelper.Currency!.GetCount("coin"));
    }

    [Fact]
    public void MoneyLeftAtTheTillIsListedInTheOfflineRewards()
    {
        game.Run(2f);
        game.Tap("Market_HUD(Clone)/Farm");
        game.Run(60f);
        // Just the units at the till are added up, and before the restart, while they are still in
        // the queue.
        var atTill = SuperMarketMgr.Instance.soldUnitDatas.Where(static unit => unit.isAtTill).Sum(static unit => MarketShelf.WorthOf(unit).Coins);
        game.SaveAndRestart(65f);
        game.WaitFor("OfflineRewards(Clone)", 60f);

        Assert.True(atTill > 0);
        // The window may list further earnings, so the till money is a lower limit and not the
        // exact amount.
        Assert.InRange(game.Number("OfflineRewards(Clone)/Coins/Amount"), atTill, int.MaxValue);
    }

    [Fact]
    public void MoneyAtTheTillIsCollectedWhenThePlayerReturnsFromTheFarm()
    {
        var books = new MarketBooks(game);
        game.Run(2f);
        game.Tap("Market_HUD(Clone)/Farm");
        game.Run(60f);
        // Counted on the farm, before the return can collect anything; the check below makes sure
        // there was something to collect.
        var atTill = SuperMarketMgr.Instance.soldUnitDatas.Count(static unit => unit.isAtTill);
        game.Tap("Farm_HUD(Clone)/Market");
        game.Run(8f);

        Assert.True(atTill > 0);
        Assert.DoesNotContain(SuperMarketMgr.Instance.soldUnitDatas, static unit => unit.isAtTill);
        books.Check();
    }

    [Fact]
    public void GoodsAStarHasNotPaidForReturnToTheMarketAfterARestart()
    {
        var goods = MarketConfManager.instance!.GetGoodDataById(3000)!;
        StoreHouseManager.addToStorage(goods, 20);
        // The books are opened while the 20 pieces lie in storage. They then move into the sold
        // queue as one unit, so the books must balance before the restart and again once the goods
        // are back.
        var books = new MarketBooks(game);
        StoreHouseManager.removeFromStorage(goods, 20);
        SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(7, 3001, goods.id, 20, 0));
        books.Check();
        game.SaveAndRestart();
        Enter();

        books.Check(isBack: true);
    }

    [Fact]
    public void ClosingTheGameWaitsForAFolderThatIsAwayForAMoment()
    {
        InventoryHelper.Currency!.Add("key", 7, "Test");
        var gems = Gems;
        var away = Stopwatch.StartNew();
        // Disk access fails for the first two seconds, measured by a stopwatch in real time, so
        // the save has to be tried again until it works.
        AtomicFile.Probe = () =>
        {
            if (away.Elapsed.TotalSeconds < 2.0)
                throw new IOException("The network is down");
        };
        try
        {
            game.SaveAndRestart();
        }
        finally
        {
            // The probe is static and would make later saves fail as well if the restart threw and
            // left it set.
            AtomicFile.Probe = null;
        }
        Enter();
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void TheGameOnlyRestartsForAnotherLanguageOnceItIsSaved()
    {
        InventoryHelper.Currency!.Add("key", 7, "Test");
        // The manager instance shows whether the game was reloaded: the same object means that it
        // went on running.
        var (gems, present) = (Gems, WQGameManager.Instance);
        AtomicFile.Probe = static () => throw new IOException("The network is down");
        WQGameManager.SaveAndReload();
        game.Run(5f);
        AtomicFile.Probe = null;
        // No save could be written, so the game must still be the old one, with its unsaved keys.
        Assert.Same(present, WQGameManager.Instance);

        WQGameManager.SaveAndReload();
        game.Run(5f);
        Enter();
        Assert.NotSame(present, WQGameManager.Instance);
        Assert.Equal(gems, Gems);
    }

    /// <summary>On a slow disk each save takes many seconds, for which the next start has to wait.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ClosingTheGameSavesItOnce(bool isMinimised)
    {
        // The game is minimised before the probe is set, so what is written from then on is
        // counted.
        if (isMinimised)
            App.Pause(true);
        var (saves, wasWriting) = (0, false);
        // The probe looks for the temporary file at each call and counts when it newly appears.
        // Present, present, absent, present makes two saves, not three.
        AtomicFile.Probe = () =>
        {
            var isWriting = File.Exists(Path.Combine(Paths.Data, "MarketRecord_temp"));
            if (isWriting && !wasWriting)
                saves++;
            wasWriting = isWriting;
        };
        try
        {
            game.SaveAndRestart();
        }
        finally
        {
            AtomicFile.Probe = null;
        }
        Assert.Equal(1, saves);
    }

    [Fact]
    public void AGameClosedWhileMinimisedStillBringsOfflineRewards()
    {
        // The 1000 seconds pass between minimising and closing, and they must still count as time
        // away.
        App.Pause(true);
        ((ManualClock)Clock.Source).Advance(1000.0);
        game.SaveAndRestart();
        game.WaitFor("OfflineRewards(Clone)", 60f);
    }

    [Fact]
    public void MutedMusicStaysMutedAfterARestart()
    {
        // The setting is stored before the restart, so the new game has to read it while starting.
        Prefs.SetInt("mutemusic", 1);
        game.SaveAndRestart();
        Enter();
        Assert.True(WQSoundManager.Instance!.GetGroupMute(ProtoSoundGroup.music));
        // The sound effects must stay audible, as the setting concerns the music alone.
        Assert.False(WQSoundManager.Instance.GetGroupMute(ProtoSoundGroup.fx));
        var music = SceneObject.FindActive("SoundManager")!.GetAll<AudioSource>()
            .Where(s => s is { IsPlaying: true, loop: true } && s.clip!.AssetPath.Contains("Music"));
        Assert.All(music, s => Assert.True(s.mute));
    }

    /// <summary>
    /// After a restart the inventories and the market are read only once the entities have loaded
    /// and one more second has passed.
    /// </summary>
    private void Enter()
    {
        game.WaitFor(() => WQEntityChunkManager.AllEntitiesLoaded, "The world does not load", 60f);
        game.Run(1f);
    }
}
