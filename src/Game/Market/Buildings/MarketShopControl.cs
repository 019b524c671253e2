namespace Shopvane;

/// <summary>A shop building of the street. None can be opened yet.</summary>
public class MarketShopControl : Component
{
    public int ShopID;
    public ShopCategory shopCategory;

    /// <summary>Where visitors go in.</summary>
    public MarketWaypoint? shopPoint;

    /// <summary>Where they walk off afterwards.</summary>
    public MarketWaypoint? endPoint;

    [Runtime] public MarketShopData? ShopData;
}
