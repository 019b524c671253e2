namespace Shopvane.MarketTests;

[Trait("Process", "Streets")]
public sealed class WaitingTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static MarketShelf Cooler => SuperMarket.Instance!.shelfList.Find(s => s.shelfId == 1001)!;

    private static (MarketShelfState State, int Level) Now => (Cooler.ShelfState(), (int)Cooler.shelfOffer!.level);

    [Fact]
    public void AShelfUpgradeContinuesAcrossRestartsAndIsPaidForOnce()
    {
        var level = Now.Level;
        InventoryHelper.Currency!.Add("coin", 5000, "");
        var before = InventoryHelper.Currency.GetCount("coin");
        // Goods on the shelf and a full storehouse don't prevent the upgrade.
        StoreHouseManager.addToStorage(Cooler.goods[0], 500);
        Cooler.Lay(Cooler.goods[0]);
        game.WaitFor(static () => Now.State == MarketShelfState.OnSell, "The cooler stays empty");
        game.Tap("Shelves/Shelf1001");
        game.Tap("goods-menu(Clone)/Buttons/Upgrade");
        var duration = Cooler.shelfConf!.upgradeTime;
        Assert.Equal($"{duration}s", game.Text("ShelfUpgradePanel(Clone)/Time"));
        game.Tap("ShelfUpgradePanel(Clone)/Buy");
        game.WaitFor(() => Now.State == MarketShelfState.Upgrade, "The upgrade does not begin");
        var coins = InventoryHelper.Currency.GetCount("coin");
        Assert.True(coins < before, "The upgrade cost nothing");

        Restart(0);
        Assert.Equal((MarketShelfState.Upgrade, level), Now);

        Restart(duration);
        game.WaitFor(() => Now == (MarketShelfState.OnSell, level + 1), "The upgrade does not end");
        game.Run(duration + 5f);
        Assert.Equal(level + 1, Now.Level);
        Assert.InRange(InventoryHelper.Currency!.GetCount("coin"), coins, int.MaxValue);
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void SettingTheClockBackNeverMakesAWaitLongerThanItsFullLength()
    {
        const int Month = 30 * WQTime.DAY;
        var milk = MarketConfManager.instance!.GetGoodDataById(1000)!;
        StoreHouseManager.RaiseStockGoods(milk);
        StoreHouseManager.StoreHouseStockList[0].StockEndDateTime += Month;
        (Cooler.shelfOffer!.state, Cooler.shelfOffer.upgradeEndTime) = (MarketShelfState.Upgrade, WQTime.CurrentUnix() + Month);
        SuperMarketMgr.Instance.mBurstEndTime = WQTime.CurrentUnix() + Month;

        Restart(0);
        game.WaitFor(() => SuperMarket.Mode() == MarketMode.Burst, "The rush hour does not go on");
        var longest = Math.Max(SuperMarket.Instance!.RushSeconds, Math.Max(milk.timeConsuming, Cooler.shelfConf!.upgradeTime));
        game.WaitFor(
            static () => StoreHouseManager.StoreHouseStockList.Count == 0 && Now.State != MarketShelfState.Upgrade && SuperMarket.Mode() == MarketMode.Normal,
            "A wait does not end",
            longest + 5f);
    }

    [Fact]
    public void WatchingAFilmToTheEndSpeedsUpAnOrderUpToTheDailyLimit()
    {
        StoreHouseManager.RaiseStockGoods(MarketConfManager.instance!.GetGoodDataById(1000)!);
        var order = StoreHouseManager.StoreHouseStockList[^1];
        order.StockEndLeftSec = VideoScreen.Seconds - 1f;
        WQUIManager.Instance!.OpenDialogByName("StoreHouse");
        game.Run(1f);
        Assert.Null(game.Find("Order/Film"));
        var due = order.StockEndDateTime += 10_000;

        game.Tap("Order/Film");
        game.Tap("VideoScreen(Clone)/Close");
        game.Run(VideoScreen.Seconds + 1f);
        Assert.Equal(due, order.StockEndDateTime);

        for (var film = 1; film <= 10; film++)
        {
            game.Tap("Order/Film");
            game.Run(VideoScreen.Seconds + 1f);
            Assert.Equal((film, due - film * 600), (MarketVideo.videoCount, order.StockEndDateTime));
        }
        Assert.Null(game.Find("Order/Film"));
        game.Tap("StoreHousePanel(Clone)/Close");
    }

    private void Restart(int secondsAway)
    {
        game.SaveAndRestart(secondsAway);
        game.WaitFor(() => SuperMarket.Instance != null && SuperMarket.Instance.shelfList.Count > 0, "The market does not open again", 60f);
    }
}
