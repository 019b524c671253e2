/*
 * Closes the market in the middle of decorating and checks that time runs again and that later
 * events change nothing. It has a class, and so a started game, to itself because the market is
 * gone afterwards.
 */
namespace Shopvane.MarketTests;

public sealed class MarketTeardownTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void AMarketClosedWhileDecoratingUnpausesTheGameAndIgnoresEvents()
    {
        var game = started.Play;
        var market = SuperMarket.Instance!;
        MarketNotifications.RaiseDecorateEditorMode(true);
        market.DestroyMarket(0f);
        game.WaitFor(() => SuperMarket.Instance == null, "The market stays open");
        // The variable still refers to the object, but a destroyed engine object compares equal to
        // null.
        Assert.True(market == null);
        Assert.Equal(1f, Clock.TimeScale);
        Assert.Empty(SceneObject.FindAll<MarketNpcBuyer>());

        MarketNotifications.RaiseDecorateEditorMode(true);
        Assert.Equal(1f, Clock.TimeScale);
        game.Run(5f);
        Assert.Empty(game.TakeErrors());
    }
}
