using System.Text;

namespace Shopvane;

/// <summary>The markets of the neighbours, in the form of their owners' saved games. Each has a size and a taste of its own, always the same.</summary>
public static class NeighbourMarket
{
    /// <summary>Everybody here has a car park, and the praise for it.</summary>
    private const int LeastPraiseLevel = MarketConst.ParkUnlockLevel;

    /// <summary>How much of the first praise each day adds.</summary>
    private const float DailyGrowth = 0.001f;

    private static readonly DateTime Opening = new(2026, 1, 1);

    /// <summary>Enough for a market of that size, and every day a little more.</summary>
    public static int PraiseOf(PlayerConf owner)
    {
        var tables = MarketConfManager.instance!;
        var least = Math.Max(tables.GetPriseByLevel((int)SizeOf(owner)), tables.GetPriseDataByPriseLevel(LeastPraiseLevel));
        return Grown(least * (1f + owner.uid * 7 % 12 * 0.02f));
    }

    public static int PraiseLevelOf(PlayerConf owner) => MarketConfManager.instance!.GetPriseLevel(PraiseOf(owner));

    /// <summary>What praise has become since the town began.</summary>
    public static int Grown(float praise) => (int)(praise * (1f + DailyGrowth * Math.Max(0f, (float)(Clock.LocalNow - Opening).TotalDays)));

    public static byte[] Pack(PlayerConf owner)
    {
        var market = new SuperMarketMgr { marketLevel = SizeOf(owner), mPrise = PraiseOf(owner) };
        var tables = MarketConfManager.instance!;
        foreach (var shelf in tables.marketShelfLevels.Where(row => row.marketLevel <= (int)market.marketLevel).GroupBy(static row => row.id))
            Stock(market, shelf.Last(), owner.uid);
        foreach (var shop in Enum.GetValues<ShopCategory>())
            market.shopDatas.Add(new MarketShopData((int)shop + 1, (int)shop) { curLevel = 1 + (owner.uid + (int)shop) * 3 % tables.GetMarketShopMaxlevel(shop), state = 1 });
        for (var house = 1; house <= 4; house++)
            market.houseDatas.Add(new MarketHouseData(house) { level = 1 + (owner.uid + house) * 3 % tables.GetMarketHouseMaxlevel(), state = 1 });
        Decorate(market, DecorateType.Floor, owner.uid);
        Decorate(market, DecorateType.Wall, owner.uid);
        var section = SavedFields.Write(fields => MarketDataManager.Exchange(market, fields));
        var part = new OrderedMap { ["members"] = new OrderedMap { [nameof(MarketDataManager)] = section } };
        return Zip.Compress(Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { ["entities"] = new OrderedMap { ["static"] = new List<object?> { part } } })));
    }

    private static MarketLevel SizeOf(PlayerConf owner) => (MarketLevel)(3 + owner.uid * 5 % 7);

    private static void Stock(SuperMarketMgr market, MarketShelfLevelConf shelf, int taste)
    {
        var goods = shelf.goodData[(taste + shelf.id) % shelf.goodData.Count].goodId;
        market.shelfDatas.Add(new MarketShelfData(shelf.id, shelf.kind) { level = (MarketShelfLevel)shelf.level, state = MarketShelfState.OnSell, cur_goodId = goods });
        market.shelfGoodsDatas.Add(new MarketShelfGoodData { id = goods, shelfId = shelf.id, authorize = true, isLock = false, totalNum = shelf.restockNum, remainNum = shelf.restockNum });
    }

    /// <summary>The same all over the hall.</summary>
    private static void Decorate(SuperMarketMgr market, DecorateType type, int taste)
    {
        var choice = MarketConfManager.instance!.marketDecorates.FindAll(one => one.kind == (int)type);
        foreach (var line in MarketConfManager.instance.GetMarketContainers((int)market.marketLevel, (int)type))
            foreach (var place in line.Places)
                market.decorateLoadDatas.Add(new MarketDeoLoadData(MarketDeoLoadData.NumberOf((int)type, place), choice[taste % choice.Count].id));
    }
}
