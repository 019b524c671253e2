namespace Shopvane.MarketTests;

public sealed class RestockTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void FillingOneShelfFillsAllThatTheStorehouseHasGoodsFor()
    {
        var shelves = SuperMarket.Instance!.shelfList;
        shelves.ForEach(static shelf => shelf.FTUEClearGoods());
        foreach (var goods in MarketConfManager.instance!.markeGoods.Where(static goods => !goods.needAuthorize))
            StoreHouseManager.addToStorage(goods, 20);
        game.Tap($"Shelves/{shelves[0].Owner.Name}/Tip");
        game.Run(1f);
        Assert.DoesNotContain(shelves, static shelf => shelf.IsIdleAndEmpty);
    }
}
