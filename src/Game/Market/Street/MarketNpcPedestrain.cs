namespace Shopvane;

/// <summary>Somebody who strolls down the street, from one of its stops to another, and often drops in at a shop of the player's.</summary>
public class MarketNpcPedestrain : MarketNpcBuyer
{
    private const float FirstWordSeconds = 3f;

    public override void StartProcedure()
    {
        Owner.Active = true;
        Owner.Name = "Pedestrian";
        gender = Rng.Range(0, 2);
        ChooseWay(Market.PedestrianPos);
        SetPace(SuperMarket.Mode());
        LoadNpcBuyer();
    }

    protected override void ModelInitEnd()
    {
        var shop = Rng.Range(0, 100) < MarketConst.GotoShopRate ? SuperMarketMgr.GetShopUnlock(null) : null;
        ChangeState(shop == null ? new PedestrianWander() : new PedestrianGotoShop(shop));
        Say(NpcBubbleKey.BuyerHouse, seconds: FirstWordSeconds);
    }

    private void ChooseWay(IReadOnlyList<MarketWaypoint> stops)
    {
        var start = Rng.Range(0, stops.Count);
        var ways = MarketConfManager.instance!.GetPedestrainPathTextByBornPoint(start).FindAll(static way => way.odds > 0);
        var way = ways.Count > 0 ? Rng.Pick(ways) : null;
        while (way != null && Rng.Range(0, 100) >= way.odds)
            way = Rng.Pick(ways);
        BornPoint = stops[start];
        currentPoint = BornPoint;
        targetPoint = way is null ? Rng.Pick(stops) : stops[XMLNode.ToInt(way.path.Split('|')[^1])];
        Owner.Position = BornPoint.Owner.Position;
    }
}
