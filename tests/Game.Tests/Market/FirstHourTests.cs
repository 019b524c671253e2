using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

/// <summary>The first minutes of a player who uses everything that the market offers. The journey "first-hour" shows the same scenes one by one.</summary>
[Trait("Process", "Streets")]
public sealed class FirstHourTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void ADiligentPlayerMakesProgressAndTheAccountsBalance()
    {
        var books = new MarketBooks(game);
        var keeper = new Shopkeeper(game);

        keeper.WorkFor(300f);
        Assert.Equal([], game.TakeErrors());
        Assert.True(SuperMarketMgr.Instance.curPriseLevel > 1, "No praise");
        Assert.True(keeper.Upgrades > 0, "No shelf got bigger");
        Assert.True(keeper.Orders > 0, "Nothing was ordered");
        Assert.True(keeper.RushHours > 0, "No rush hour");
        books.Check();

        // Closing the game in the middle loses nobody's money.
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.WaitFor(static () => WQEntityChunkManager.AllEntitiesLoaded, "The world does not load", 60f);
        game.Run(3f);
        books.Check();
        Assert.Equal([], game.TakeErrors());
    }
}
