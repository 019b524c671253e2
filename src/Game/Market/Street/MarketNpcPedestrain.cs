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
        Say(NpcBubbleKey.BuyerHouse, odds: 100, seconds: FirstWordSeconds);
    }

    /// <summary>Picks a random stop and a way from there, and tries again until the odds allow one. At least one way begins at each stop.</summary>
    private void ChooseWay(IReadOnlyList<MarketWaypoint> stops)
    {
        MarketPedestrianPathText way;
        do
            way = Rng.Pick(MarketConfManager.instance!.GetPedestrainPathTextByBornPoint(Rng.Range(0, stops.Count)));
        while (Rng.Range(0, 100) > way.odds);
        BornPoint = stops[way.bornPoint];
        currentPoint = BornPoint;
        targetPoint = stops[XMLNode.ToInt(way.path.Split('|')[^1])];
        Owner.Position = BornPoint.Owner.Position;
    }
}
