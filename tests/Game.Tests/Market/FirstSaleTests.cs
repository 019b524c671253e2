/*
 * Follows a first sale from an empty shelf to the customer's payment, then restarts the game to
 * see that coins, shelf and a running order are kept. The restart comes last because it replaces
 * the market's objects.
 */
namespace Shopvane.MarketTests;

public sealed class FirstSaleTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Looked up at each use, because a shelf kept from before the restart would belong to the old
    /// market.
    /// </summary>
    private static MarketShelf Cooler => SuperMarket.Instance!.shelfList.Find(s => s.shelfId == 1001)!;

    private static int Coins => InventoryHelper.Currency!.GetCount("coin");

    [Fact]
    public void CustomersBuyFromAStockedShelfAndTheSalesSurviveARestart()
    {
        // A hint leads an idle player to the empty shelf.
        var hint = Across(game.WaitFor("BottomRight/Hint"));
        var empty = SuperMarket.Instance!.shelfList.FindAll(static shelf => shelf.ShelfState() == MarketShelfState.NONE);
        // Hint and shelf may be shown by different cameras, so their places are compared across
        // the viewport, not in the scene.
        Assert.Contains(empty, shelf => MathF.Abs(Across(shelf.shanXingPos!) - hint) < 0.005f);

        var coins = Coins;
        game.Tap("Shelves/Shelf1001");
        game.Tap("menu(Clone)/Restock");
        game.Tap("RestockPanel(Clone)/Cards/Card(Clone)1f95b");
        game.WaitFor(() => Cooler.ShelfState() == MarketShelfState.OnSell, "The shelf is not on sale");
        Assert.Equal(GlobalConfigSingleton.DefaultAuthGoodsCount, Cooler.cur_GoodsOffer!.remainNum);

        game.WaitFor(() => Coins > coins, "Nobody pays", 120f);
        var milk = MarketConfManager.instance!.GetGoodDataById(1000)!;
        var held = StoreHouseManager.HaveStorageCount(milk);
        // Ordered just before the restart, so the delivery is still on its way when the game is
        // saved. Once the goods' own delivery time has run, 20 more must be in stock.
        StoreHouseManager.RaiseStockGoods(milk);
        game.SaveAndRestart();
        game.WaitFor(() => SuperMarket.Instance != null && SuperMarket.Instance.shelfList.Count > 0, "The market does not open again", 60f);

        Assert.True(Coins > coins);
        Assert.Equal(1000, Cooler.shelfOffer!.cur_goodId);
        Assert.InRange(Cooler.cur_GoodsOffer!.remainNum, 1, GlobalConfigSingleton.DefaultAuthGoodsCount);
        game.Run(milk.timeConsuming);
        Assert.Equal(held + 20, StoreHouseManager.HaveStorageCount(milk));
    }

    private static float Across(SceneObject o) => Camera.Showing(o.Layer)!.WorldToViewport(o.Position).X;
}
