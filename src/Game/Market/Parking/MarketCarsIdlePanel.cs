namespace Shopvane;

/// <summary>The window in which the player chooses a car for a free bay at a friend's market.</summary>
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
        // A few cards are centred, and there is no need to scroll.
        var isShort = idle.Count <= InView;
        Grid.GetInParents<DraggablePanel>()!.Enabled = !isShort;
        if (isShort)
            Grid.Owner.LocalPosition = Grid.Owner.LocalPosition with { X = (1 - idle.Count) / 2f * Grid.cell.X };
    }

    /// <summary>Parks a car, which earns from now on.</summary>
    public void Park(Car car)
    {
        if (ParkSystemServerManager.Instance!.DoPark(car, parkData, WQTime.CurrentUnix()))
            WQUIManager.CloseDialog(Owner);
    }
}
