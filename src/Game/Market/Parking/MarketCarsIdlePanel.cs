namespace Shopvane;

/// <summary>The cars at home, for a free bay at a friend's market.</summary>
public class MarketCarsIdlePanel : Component
{
    private Park parkData;

    /// <summary>Holds the cards; its first child is their template.</summary>
    public Grid Grid;

    public SceneObject emptyTips;

    public void SetUp(Park park)
    {
        parkData = park;
        var idle = ParkSystemServerManager.Instance!.GetCarsIdleByUid(ParkSystemManager.SelfUid);
        emptyTips.Active = idle.Count == 0;
        Grid.Fill<MarketCarIdleItem, Car>(idle.OrderByDescending(static car => car.id), (card, car) => card.SetUp(this, car));
    }

    /// <summary>From now on it earns.</summary>
    public void Park(Car car)
    {
        if (ParkSystemServerManager.Instance!.DoPark(car, parkData, WQTime.CurrentUnix()))
            WQUIManager.CloseDialog(Owner);
    }
}
