namespace Shopvane;

/// <summary>The goods that shelves will run out of, which can be ordered in one go.</summary>
public partial class StoreHouseManager
{
    /// <summary>
    /// The orders after which each shelf could be filled at least to half, counting the storehouse and all orders on their way. The scarcest
    /// goods come first. Shelves that sell the same may need several orders, and the second ones come last.
    /// </summary>
    public static List<MarketGoodConf> MissingGoods =>
    [
        .. from shelf in SuperMarket.Instance.Alive()?.shelfList ?? []
        where shelf.shelfConf is not null && shelf.GoodsToPutUp is null
        let goods = shelf.GoodsToOrder
        where goods is not null
        group Math.Max(0, shelf.shelfConf!.restockNum / 2 - (shelf.CanSell() ? shelf.cur_GoodsOffer!.remainNum : 0)) by goods into gaps
        let onTheirWay = StoreHouseStockList.Count(order => order.GoodsId == gaps.Key.id) * StockCount
        let missing = gaps.Sum() - HaveStorageCount(gaps.Key) - onTheirWay
        from before in Enumerable.Range(0, Math.Max(0, (missing + StockCount - 1) / StockCount))
        orderby before, missing descending
        select gaps.Key,
    ];

    /// <summary>
    /// What to order for the next day: one load for each shelf, since all sell out while the player is away. What the storehouse has or gets anyway counts.
    /// Each kind comes once before any comes again.
    /// </summary>
    public static List<MarketGoodConf> GoodsForTomorrow =>
    [
        .. from alike in (SuperMarket.Instance.Alive()?.shelfList ?? []).GroupBy(static shelf => shelf.Kind)
        let held = StoreHouseStorageList.Where(goods => goods.GetGoods()?.kind == alike.Key).Sum(static goods => goods.GoodsCount / StockCount)
        let onTheirWay = StoreHouseStockList.Count(order => order.GetGoods()?.kind == alike.Key)
        from next in alike.Skip(held + onTheirWay).Index()
        let goods = next.Item.GoodsToOrder
        where goods is not null
        orderby next.Index
        select goods,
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
