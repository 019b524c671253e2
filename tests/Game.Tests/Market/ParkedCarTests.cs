/*
 * Checks that a car whose stay has already ended brings no further coins when its window, still
 * open, asks it to leave.
 */
namespace Shopvane.MarketTests;

[Trait("Process", "Streets")]
public sealed class ParkedCarTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void ACarThatLeavesWhileItsWindowClosesPaysNothingMore()
    {
        var server = ParkSystemServerManager.Instance!;
        var bay = server.lstParks.Find(static park => park.parkUid == ParkSystemManager.SelfUid && park.IsFree)!;
        server.Settle(1001);
        var car = server.GetCarsByUid(1001)[0];
        Assert.True(server.DoPark(car, bay, WQTime.CurrentUnix() - car.parkTimeMax));
        var window = WQUIManager.Instance!.OpenCustomDialog<MarketCarInParkDetails>()!;
        window.SetUp(bay, ParkOwner.Self, SuperMarket.Instance!.Owner);
        Assert.True(ParkSystemServerManager.EndPark(car, bay));
        // Counted after EndPark, so only the late OnLeaveCar could raise the number. The stay was
        // dated back by parkTimeMax, so the car had time to earn.
        var coins = InventoryHelper.CountOf("coin");
        window.OnLeaveCar();
        game.Run(3f);
        Assert.Equal(coins, InventoryHelper.CountOf("coin"));
    }
}
