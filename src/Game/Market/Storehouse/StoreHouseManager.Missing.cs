namespace Shopvane;

/// <summary>The goods that shelves will run out of, which can be ordered in one go.</summary>
public partial class StoreHouseManager
{
    /// <summary>Goods of which less than half a shelf is left, even when the storehouse and all orders are counted. The scarcest come first.</summary>
    public static List<MarketGoodConf> MissingGoods =>
    [
        .. from shelf in SuperMarket.Instance.Alive()?.shelfList ?? []
        where shelf.shelfConf is not null && !(shelf.IsIdleAndEmpty && shelf.StockedGoods is not null)
        let goods = shelf.GoodsToOrder
        where goods is not null
        let onTheirWay = StoreHouseStockList.Count(order => order.GoodsId == goods.id) * StockCount
        let left = (shelf.CanSell() ? shelf.cur_GoodsOffer!.remainNum : 0) + HaveStorageCount(goods) + onTheirWay
        where left < shelf.shelfConf!.restockNum / 2
        orderby left
        group goods by goods.id into same
        select same.First(),
    ];

    /// <summary>The goods from this list that the player can order now. There are enough places, room and coins for all of them together.</summary>
    public static List<MarketGoodConf> AffordableOf(List<MarketGoodConf> missing)
    {
        var (coins, places, room) = (InventoryHelper.CountOf(InventoryHelper.SoftCurrency), PlacesForOrders, GetStorageCountForLevel() - TotalItemCount);
        return missing.FindAll(goods =>
        {
            var price = PriceOf(goods);
            if (price > coins || places < 1 || room < StockCount)
                return false;
            (coins, places, room) = (coins - price, places - 1, room - StockCount);
            return true;
        });
    }

    public static int PriceOf(MarketGoodConf goods) => goods.restockPrice * StockCount;
}
