namespace Shopvane;

/// <summary>Cars and trucks that pass by.</summary>
public partial class SuperMarket
{
    private readonly List<MarketTruckMove> TruckPool = [];

    public CTruckPath[] truckpath = [];

    /// <summary>What drives there.</summary>
    public MarketTruckMove[] truckPrefab = [];

    public SceneObject? TruckParent;

    /// <summary>One that has reached the end of its route.</summary>
    public MarketTruckMove? TryGetOneTruck() => TruckPool.Find(static truck => !truck.Owner.Active);

    public MarketTruckMove GenerateTruck()
    {
        var truck = MarketTools.AddChild(Rng.Pick(truckPrefab), TruckParent!);
        truck.Setup(Rng.Pick(truckpath).pathitems);
        return truck;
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
