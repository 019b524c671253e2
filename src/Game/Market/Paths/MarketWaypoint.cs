namespace Shopvane;

/// <summary>A stop, where walks begin and end: a shelf's front, the cash desk, a door, a house, the street.</summary>
public class MarketWaypoint : MarketPathWaypoint
{
    public MarketLocation Location;

    internal override MarketTransferpoint[] Ends => GetTransferNodes();
}
