namespace Shopvane.Tests;

/// <summary>The first hour of a new player, from the first sale to the money earned while he was away.</summary>
public sealed class FirstHourTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static int Coins => InventoryHelper.Currency!.GetCount("coin");

    [Fact]
    public void ANewPlayerGetsOnAndTheBooksAgree()
    {
        var books = new MarketBooks(coins: 500, gems: 20);
        var keeper = new Shopkeeper(game);

        keeper.WorkFor(300f);
        Assert.Equal([], game.TakeErrors());
        Assert.True(SuperMarketMgr.Instance.curPriseLevel > 1, "No praise");
        Assert.True(keeper.Upgrades > 0, "No shelf got bigger");
        Assert.True(keeper.Orders > 0, "Nothing was ordered");
        Assert.True(keeper.RushHours > 0, "No rush hour");
        books.Check();

        // Closing the shop in the middle of it loses nobody's money.
        game.SaveAndRestart();
        books.Listen();
        Enter();
        books.Check();

        for (var minute = 0; SuperMarketMgr.Instance.curPriseLevel < MarketStarNpcManager.UnlockPraiseLevel; minute++)
        {
            Assert.True(minute < 6, "Stars stay away for too long");
            keeper.WorkFor(60f);
        }
        books.Check();
        ReceiveAStar(keeper);
        books.CheckPurse();

        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("Farm_HUD(Clone)");
        game.Run(3f);
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)");
        game.Run(3f);
        books.CheckPurse();

        // Who leaves full shelves finds money.
        keeper.WorkFor(15f);
        var (coins, praise) = (Coins, SuperMarketMgr.Instance.mPrise);
        game.SaveAndRestart(3600);
        books.Listen();
        game.WaitFor("OfflineRewards(Clone)", 60f);
        keeper.CloseDialogs();
        game.Run(5f);
        Assert.True(Coins > coins, "Nothing was earned meanwhile");
        Assert.True(SuperMarketMgr.Instance.mPrise > praise);
        books.CheckPurse();
        Assert.Equal([], game.TakeErrors());
    }

    private void Enter()
    {
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.WaitFor(static () => WQEntityChunkManager.AllEntitiesLoaded, "The world does not load", 60f);
        game.Run(3f);
    }

    private void ReceiveAStar(Shopkeeper keeper)
    {
        var stars = MarketStarNpcManager.Instance!;
        game.Tap("Market_HUD(Clone)/Stars");
        game.Tap("StarNpcPanel(Clone)/Meet");
        keeper.CloseDialogs();
        game.WaitFor(() => stars.getTaskList().taskList.Count > 0, "No visit is planned");
        var visit = stars.getTaskList().taskList[0];
        // Nobody invites a star to empty shelves, which a rush hour leaves behind.
        keeper.CallsRushHours = false;
        for (var tries = 0; SuperMarket.Mode() != MarketMode.Normal || !SuperMarket.Instance!.shelfList.Exists(static s => s.cur_GoodsOffer is { remainNum: > 5 }); tries++)
        {
            Assert.True(tries < 30, "The shelves stay empty");
            keeper.WorkFor(10f);
        }
        game.Skip(MarketConfManager.instance!.marketStarNpcs[visit.NpcID].countDownValue + 1);
        for (var minute = 0; visit.TaskState is not (StarNpcTaskState.DoneSuccess or StarNpcTaskState.DoneFail); minute++)
        {
            Assert.True(minute < 6, "The star doesn't come, or doesn't leave");
            keeper.WorkFor(60f);
        }
        keeper.CallsRushHours = true;
        Assert.Equal(StarNpcTaskState.DoneSuccess, visit.TaskState);
    }
}
