/*
 * Tests MarketPathFinder on five points that the constructor links through mCanArrivedPoint. Way
 * joins the names along the path found into a string, which leaves out the start and the end: from
 * Home to Shelf it can be "Transfer3 welcome".
 */
namespace Shopvane.MarketTests;

/// <summary>Paths across a small network: to the door, directly from the street or around a corner.</summary>
public sealed class MarketPathTests : IDisposable
{
    private sealed class Customer : ICharacter
    {
        public int gender { get; set; }
    }

    // The market's table doesn't let passers-by step from the street to the door. It knows them by this class name.
    private sealed class MarketNpcPedestrain : ICharacter
    {
        public int gender { get; set; }
    }

    private readonly MarketWorld world = new();
    private readonly MarketWaypoint home, shelf;

    public MarketPathTests()
    {
        var (street, corner, door) = (Add<MarketTransferpoint>("Transfer3"), Add<MarketTransferpoint>("Corner"), Add<MarketTransferpoint>("welcome"));
        (home, shelf) = (Add<MarketWaypoint>("Home"), Add<MarketWaypoint>("Shelf"));
        // Links lead from their owner to the points in its list. The door has none, so no path
        // goes on from there. The shelf's link to the door determines where a path to the shelf
        // ends.
        street.mCanArrivedPoint = [corner, door, home];
        corner.mCanArrivedPoint = [street, door];
        home.mCanArrivedPoint = [street];
        shelf.mCanArrivedPoint = [door];
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void MostCustomersTakeTheShortestPathAndSomeTakeADetour()
    {
        // The fixed seed makes the counts repeatable. The range allows about three direct walks in
        // four.
        Rng.Seed(3);
        var ways = Enumerable.Range(0, 400).Select(_ => Way(new Customer(), home, shelf)).CountBy(static way => way).ToDictionary();
        Assert.Equal(["Transfer3 Corner welcome", "Transfer3 welcome"], ways.Keys.Order(StringComparer.Ordinal));
        Assert.InRange(ways["Transfer3 welcome"], 270, 330);
        Assert.All(Enumerable.Range(0, 50), _ => Assert.Equal("Transfer3 welcome", Way(new Customer(), home, shelf, minPath: true)));
    }

    [Fact]
    public void ABarredStepBlocksOnlySomeWalkersAndLinksAreOneWay()
    {
        Assert.All(Enumerable.Range(0, 50), _ => Assert.Equal("Transfer3 Corner welcome", Way(new MarketNpcPedestrain(), home, shelf)));
        // This path would have to start at the door, which leads nowhere, so it is empty.
        Assert.Equal("", Way(new Customer(), shelf, home));
        Assert.Equal("Transfer3", Way(new Customer(), home, home));
    }

    private static string Way(ICharacter walker, MarketWaypoint from, MarketWaypoint to, bool minPath = false) =>
        string.Join(' ', MarketPathFinder.GetPathNodes(walker, from, to, minPath).Select(static point => point.Owner.Name));

    private static T Add<T>(string name) where T : Component, new() => new SceneObject(name).Add<T>();
}
