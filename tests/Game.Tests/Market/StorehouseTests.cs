namespace Shopvane.MarketTests;

public sealed class StorehouseTests : IDisposable
{
    private const int Milk = 1000;

    private readonly MarketWorld world = new();
    private readonly MarketGoodConf milk;

    public StorehouseTests() => milk = world.Tables.GetGoodDataById(Milk)!;

    public void Dispose() => world.Dispose();

    [Fact]
    public void OrderedGoodsReserveSpaceAndArriveOnTime()
    {
        for (var i = 0; i < 3; i++)
            StoreHouseManager.RaiseStockGoods(milk);

        // The only truck takes one order and keeps a second one waiting. The third was refused.
        Assert.Equal((2, 40), (StoreHouseManager.StoreHouseStockList.Count, StoreHouseManager.TotalItemCount));
        world.Pass(milk.timeConsuming - 1);
        Assert.Equal(0, StoreHouseManager.HaveStorageCount(milk));
        world.Pass(1);
        Assert.Equal((20, 40), (StoreHouseManager.HaveStorageCount(milk), StoreHouseManager.TotalItemCount));
        Assert.StartsWith("20[3F8F2A]+20[-]/", StoreHouseManager.RoomText);
        world.Pass(milk.timeConsuming - 1);
        Assert.Equal(20, StoreHouseManager.HaveStorageCount(milk));
        world.Pass(1);
        Assert.Equal(40, StoreHouseManager.HaveStorageCount(milk));
    }

    [Fact]
    public void LoadingASaveTwiceDoesNotDuplicateStoredGoods()
    {
        StoreHouseManager.addToStorage(milk, 7);
        StoreHouseManager.AddStockSlot();
        StoreHouseManager.RaiseStockGoods(milk);
        var keeper = StoreHouseManager.instance!;
        var saved = Json.ReadMap(Json.Write(keeper.GetBlobDataToSave()))!;

        keeper.RestoreFromBlobData(saved);
        keeper.RestoreFromBlobData(saved);

        Assert.Equal(2, StoreHouseManager.StockUnlockCount);
        Assert.Equal(27, StoreHouseManager.TotalItemCount);
        world.Pass(milk.timeConsuming);
        Assert.Equal(27, StoreHouseManager.HaveStorageCount(milk));
    }

    [Fact]
    public void DamagedCountInASaveAffectsOnlyThatItem()
    {
        StoreHouseManager.instance!.RestoreFromBlobData(Json.ReadMap(
            """{"StockUnlockCount":"many","StoreHouseGoodsList":[{"GoodsId":1000,"GoodsCount":"x"},{"GoodsId":1001,"GoodsCount":5}]}""")!);

        Assert.Equal(1, StoreHouseManager.StockUnlockCount);
        Assert.Equal(5, StoreHouseManager.TotalItemCount);
    }
}
