/*
 * Takes away the player's stock, shelf goods and coins, then checks that films alone earn enough
 * for an order in the storehouse.
 */
namespace Shopvane.MarketTests;

/// <summary>Even a player without coins and goods can go on.</summary>
[Trait("Process", "Streets")]
public sealed class FreshStartTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void PlayerWithoutCoinsOrGoodsCanEarnAnOrderByWatchingFilms()
    {
        foreach (var goods in MarketConfManager.instance!.markeGoods)
            StoreHouseManager.removeFromStorage(goods, int.MaxValue);
        foreach (var shelf in SuperMarket.Instance!.shelfList)
            shelf.SoldOut();
        // Customers who have already taken something still pay.
        game.Run(60f);
        // Set only after the minute above, since late payments would otherwise add coins again.
        HUD.SetCurrency("coin", 0);

        game.Tap("Market_HUD(Clone)/Storehouse");
        // Each pass taps the first card; if coins are short, it watches a film and tries again.
        // The check at the top fails once three passes are over, so the third tap must order at
        // the latest, after two films.
        for (var films = 0; StoreHouseManager.StoreHouseStockList.Count == 0; films++)
        {
            Assert.True(films < 3, "The films bring too little for an order");
            game.Tap("StoreHousePanel(Clone)/" + StoreHousePanel.instance!.Cards[0].Owner.Name);
            game.Run(1f);
            if (game.Find("OutOfCoins(Clone)/Buttons/Film") is null)
                continue;
            game.Tap("OutOfCoins(Clone)/Buttons/Film");
            game.Run(VideoScreen.Seconds + 4f);
        }
    }
}
