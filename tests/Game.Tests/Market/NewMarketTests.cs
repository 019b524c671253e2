/*
 * Checks that clearing the quest data replaces the running market with a new level-one market
 * without praise, whose shelves match the stored shelf data, and that it comes back at level one
 * after a restart.
 */
namespace Shopvane.MarketTests;

public sealed class NewMarketTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void ResettingTheMarketGivesANewPlayableLevelOneMarket()
    {
        var game = started.Play;
        // Praise is raised first, so that the later 0 proves a reset.
        SuperMarketMgr.AddPrise(500, excuteCallback: true);
        game.Run(10f);
        var old = SuperMarket.Instance!;
        MarketDataManager.ClearQuest();
        game.Run(5f);
        var market = SuperMarket.Instance!;
        Assert.NotSame(old, market);
        Assert.Equal((MarketLevel.Market_LV_1, 0), (market.marketLevel, SuperMarketMgr.Instance.mPrise));
        Assert.Equal(market.shelfList.Count, SuperMarketMgr.Instance.shelfDatas.Count);
        var shelf = market.shelfList[0];
        shelf.Lay(shelf.goods[0]);
        game.SaveAndRestart();
        game.Run(5f);
        Assert.Equal(MarketLevel.Market_LV_1, SuperMarket.Instance!.marketLevel);
    }
}
