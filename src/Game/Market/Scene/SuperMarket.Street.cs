namespace Shopvane;

/// <summary>Who passes by: people on foot, cars and trucks.</summary>
public partial class SuperMarket
{
    private const int MostPedestrians = 10;

    private readonly List<MarketTruckMove> TruckPool = [];
    private readonly List<MarketNpcPedestrain> PedestriansPool = [];
    private List<MarketWaypoint>? pedestrianPos;

    /// <summary>The template of everybody who strolls down the street.</summary>
    public MarketNpcPedestrain? Pedestrian;

    public CTruckPath[] truckpath = [];

    /// <summary>The templates of everything that drives there.</summary>
    public MarketTruckMove[] truckPrefab = [];

    public SceneObject? TruckParent;

    /// <summary>The stops of the street, in the order by which the table of pedestrians' ways numbers them.</summary>
    public IReadOnlyList<MarketWaypoint> PedestrianPos =>
        pedestrianPos ??= PathMgr.targetPoints.FindAll(static p => p is { posType: LocationType.Out, Location: MarketLocation.Out });

    /// <summary>A truck that has reached the end of its route; null when all are under way.</summary>
    public MarketTruckMove? TryGetOneTruck() => TruckPool.Find(static truck => !truck.Owner.Active);

    public MarketTruckMove GenerateTruck()
    {
        var truck = MarketTools.AddChild(Rng.Pick(truckPrefab), TruckParent!);
        truck.Setup(Rng.Pick(truckpath).pathitems);
        return truck;
    }

    private IEnumerator DisPlayPedestrians(MarketNpcPedestrain template)
    {
        while (true)
        {
            if (PedestriansPool.Find(static walker => !walker.Owner.Active) is { } waiting)
                waiting.StartProcedure();
            else if (PedestriansPool.Count < MostPedestrians)
                PedestriansPool.Add(GenNpc(template));
            yield return Wait.Seconds(Rng.Range(4f, 8f));
        }
    }

    private IEnumerator DisPlayTruck()
    {
        while (true)
        {
            if (TryGetOneTruck() is { } waiting)
                waiting.popTruck(Rng.Pick(truckpath).pathitems);
            else
                TruckPool.Add(GenerateTruck());
            yield return Wait.Seconds(Rng.Range(14f, 18f));
        }
    }
}
