namespace Shopvane;

/// <summary>A stop, where walks begin and end: a shelf's front, the cash desk, a door, a house, the street.</summary>
public class MarketWaypoint : MarketPathWaypoint
{
    public MarketLocation Location;
    public float x_offset;
    public float y_offset;

    internal override MarketTransferpoint[] Ends => GetTransferNodes();

    public Vector3 GetPos() => Spread(x_offset, y_offset);
}
