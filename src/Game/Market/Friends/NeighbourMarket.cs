using System.Text;

namespace Shopvane;

/// <summary>Makes up the neighbours' markets as saved games. Praise decides their size, the owner's number all else, so that they stay the same.</summary>
public static class NeighbourMarket
{
    public static int PraiseLevelOf(PlayerConf owner) => MarketConfManager.instance!.GetPriseLevel(owner.praise);

    public static byte[] Pack(PlayerConf owner)
    {
        var market = new SuperMarketMgr { marketLevel = SizeOf(owner), mPrise = owner.praise };
        var tables = MarketConfManager.instance!;
        foreach (var shelf in tables.marketShelfLevels.Where(row => row.marketLevel <= (int)market.marketLevel).GroupBy(static row => row.id))
            Stock(market, shelf.Last(), owner.uid);
        foreach (var shop in Enum.GetValues<ShopCategory>())
        {
            var level = 1 + (owner.uid + (int)shop) * 3 % tables.GetMarketShopMaxlevel(shop);
            market.shopDatas.Add(new MarketShopData((int)shop + 1, (int)shop) { curLevel = level, state = 1 });
        }
        for (var house = 1; house <= 4; house++)
            market.houseDatas.Add(new MarketHouseData(house) { level = 1 + (owner.uid + house) * 3 % tables.GetMarketHouseMaxlevel(), state = 1 });
        Decorate(market, DecorateType.Floor, owner.uid);
        Decorate(market, DecorateType.Wall, owner.uid);
        var section = SavedFields.Write(fields => MarketDataManager.Exchange(market, fields));
        var part = new OrderedMap { ["members"] = new OrderedMap { [nameof(MarketDataManager)] = section } };
        return Zip.Compress(Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { ["entities"] = new OrderedMap { ["static"] = new List<object?> { part } } })));
    }

    private static MarketLevel SizeOf(PlayerConf owner) => (MarketLevel)Math.Max(1, MarketConfManager.instance!.GetMarketLevel(owner.praise));

    private static void Stock(SuperMarketMgr market, MarketShelfLevelConf shelf, int taste)
    {
        var goods = shelf.goodData[(taste + shelf.id) % shelf.goodData.Count].goodId;
        market.shelfDatas.Add(new MarketShelfData(shelf.id, shelf.kind)
        {
            level = (MarketShelfLevel)shelf.level, state = MarketShelfState.OnSell, cur_goodId = goods,
        });
        market.shelfGoodsDatas.Add(new MarketShelfGoodData
        {
            id = goods, shelfId = shelf.id, authorize = true, isLock = false, totalNum = shelf.restockNum, remainNum = shelf.restockNum,
        });
    }

    /// <summary>Covers the whole hall with the same decoration.</summary>
    private static void Decorate(SuperMarketMgr market, DecorateType type, int taste)
    {
        var choice = MarketConfManager.instance!.marketDecorates.FindAll(one => one.kind == (int)type);
        foreach (var line in MarketConfManager.instance.GetMarketContainers((int)market.marketLevel, (int)type))
            foreach (var place in line.Places)
                market.decorateLoadDatas.Add(new MarketDeoLoadData(MarketDeoLoadData.NumberOf((int)type, place), choice[taste % choice.Count].id));
    }
}
