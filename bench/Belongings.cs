using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

internal static class Belongings
{
    /// <summary>
    /// Counts what the player owns, with what is on its way and what customers still have to pay. A star who hasn't paid leaves her goods behind.
    /// </summary>
    public static SortedDictionary<string, int> Count()
    {
        var all = new SortedDictionary<string, int>(StringComparer.Ordinal);
        var purse = InventoryHelper.Currency!.Items.Concat(InventoryHelper.Doobers!.Items);
        foreach (var (item, count) in purse.Where(static held => held is { Key: not "progress", Value: not 0 }))
            all[item] = all.GetValueOrDefault(item) + count;
        all["coin"] = all.GetValueOrDefault("coin") + MarketDataManager.Instance!.offline_coins + MarketBooks.OpenBills;
        foreach (var held in StoreHouseManager.StoreHouseStorageList)
            Add(held.GoodsId, held.GoodsCount);
        foreach (var order in StoreHouseManager.StoreHouseStockList)
            Add(order.GoodsId, StoreHouseManager.StockCount);
        foreach (var unit in SuperMarketMgr.Instance.soldUnitDatas.Where(static unit => unit.IsOnlyCarried))
            Add(unit.sold_goods_Id, unit.sold_goods_Amound);
        return all;

        void Add(int goods, int count) => all[$"goods {goods}"] = all.GetValueOrDefault($"goods {goods}") + count;
    }

    /// <summary>Counts everything that stands on the farm, and everybody who lives there for good.</summary>
    public static SortedDictionary<string, int> World()
    {
        var all = new SortedDictionary<string, int>(StringComparer.Ordinal);
        WQEntitiesManager.Instance!.VisitEntities((_, things) =>
        {
            foreach (var thing in things)
                if (thing.Get<WQDataScript>()?.Data is { } record)
                    all[record.id] = all.GetValueOrDefault(record.id) + 1;
        });
        foreach (var hero in HeroManager.Instance!.Heros.Values.Where(static hero => hero is { IsPlayers: true, IsFriend: false }))
            all[hero.UniqueId] = all.GetValueOrDefault(hero.UniqueId) + 1;
        return all;
    }

    /// <summary>Lists everything that there is more or less of.</summary>
    public static string Differences(SortedDictionary<string, int> before, SortedDictionary<string, int> after)
    {
        var changed = before.Keys.Union(after.Keys).Where(what => before.GetValueOrDefault(what) != after.GetValueOrDefault(what));
        return string.Join(", ", changed.Select(what => $"{what} {before.GetValueOrDefault(what)} > {after.GetValueOrDefault(what)}"));
    }
}
