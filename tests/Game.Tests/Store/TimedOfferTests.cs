using Shopvane.LocalServices;

namespace Shopvane.StoreTests;

/// <summary>The offer that opens by itself, where the server allows that.</summary>
public sealed class TimedOfferTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const string OfferDay = "limit_gift_day";

    private readonly GameDriver game = started.Play;

    [Fact]
    public void AnOfferComesRightAfterTheGreetingOrNotAtAll()
    {
        SuperMarketMgr.AddPrise(1000, excuteCallback: true);
        game.Run(5f);
        new Shopkeeper(game).CloseDialogs();
        FullMarket.Stock();
        game.SaveAndRestart(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)", 60f);
        IAPManager_New.OffersByChance = true;
        OfferOfDay.Forget();
        SuperMarketMgr.Instance.LimitEndTime = WQTime.CurrentUnix() + WQTime.HOUR;
        game.Run(35f);
        Assert.False(OnceADay.IsTaken(OfferDay));
        game.Tap("OfflineRewards(Clone)/Collect");
        game.Run(2f);
        Assert.True(OnceADay.IsTaken(OfferDay));
    }
}
