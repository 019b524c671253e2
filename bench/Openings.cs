using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>Counts what is new for the player in each session: levels, goods, land, skills, shops, and kinds of buildings and crops.</summary>
internal sealed class Openings
{
    private readonly HashSet<string> known = [];
    private readonly List<int> sessions = [];

    /// <summary>Must be called on the farm, because its things only exist while it is shown.</summary>
    public void Look()
    {
        foreach (var thing in Now())
            if (known.Add(thing))
                sessions[^1]++;
    }

    public void BeginSession() => sessions.Add(0);

    /// <summary>How much is new, in how many sessions, and how many in a row brought nothing.</summary>
    public string Describe(int last)
    {
        var (longest, empty) = (0, 0);
        var latest = sessions.TakeLast(last).ToList();
        foreach (var count in latest)
            longest = Math.Max(longest, empty = count == 0 ? empty + 1 : 0);
        return $"{latest.Sum()} new things in {latest.Count(static count => count > 0)} of {last} sessions, at most {longest} in a row without";
    }

    private static IEnumerable<string> Now()
    {
        var market = SuperMarketMgr.Instance;
        yield return $"market {market.marketLevel}";
        for (var level = 1; level <= market.curPriseLevel; level++)
            yield return $"praise level {level}";
        for (var level = 1; level <= WQLevelManager.CurLevel; level++)
            yield return $"player's level {level}";
        foreach (var goods in MarketConfManager.instance!.markeGoods)
            if (market.isGoodsAuthorize(goods.id))
                yield return $"goods {goods.id}";
        foreach (var goods in market.goodsUpGradeDatas)
            yield return $"better goods {goods.id} {goods.level}";
        foreach (var building in (IEnumerable<MarketBuildingData>)[.. market.shopDatas, .. market.houseDatas])
            if (building.Level > 0)
                yield return $"{building.GetType().Name} {building.id} with {building.Now?.star} stars";
        foreach (var shelf in market.shelfDatas)
            yield return $"shelf {shelf.id} level {(int)shelf.level}";
        foreach (var plot in WQProtoDatabase.All<ProtoLandExpansion>())
            if (LandExpansionManager.Instance?.IsPurchased(plot.id) == true)
                yield return $"plot {plot.id}";
        foreach (var thing in SceneObject.FindAll<WQDataScript>())
            if (thing.Data is ProtoMill or ProtoWorkshop && thing.Data is IProtoMarketItem item)
                yield return item.groupName ?? ((ProtoData)item).id;
    }
}
