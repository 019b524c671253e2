namespace Shopvane;

/// <summary>Somebody comes out of a house of the street to buy something.</summary>
public class MarketHouseBuyerAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => SuperMarket.Instance.Alive()?.AddBuyer().HouseGuideBuyer = true;
}
