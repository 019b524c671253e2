namespace Shopvane;

/// <summary>A residents' house. None can be built yet.</summary>
public class MarketHouseControl : Component
{
    public int HouseID;

    /// <summary>Where residents come out.</summary>
    public MarketWaypoint? wayPoint;

    [Runtime] public MarketHouseData? HouseData;
}
