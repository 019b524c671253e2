namespace Shopvane;

/// <summary>The cars at home, for a free bay at a friend's market.</summary>
public class MarketCarsIdlePanel : Component
{
    private const int InView = 3;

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
        // A few stand in the middle, and need not be scrolled.
        var isShort = idle.Count <= InView;
        Grid.GetInParents<DraggablePanel>()!.Enabled = !isShort;
        if (isShort)
            Grid.Owner.LocalPosition = Grid.Owner.LocalPosition with { X = (1 - idle.Count) / 2f * Grid.cell.X };
    }

    /// <summary>From now on it earns.</summary>
    public void Park(Car car)
    {
        if (ParkSystemServerManager.Instance!.DoPark(car, parkData, WQTime.CurrentUnix()))
            WQUIManager.CloseDialog(Owner);
    }
}
