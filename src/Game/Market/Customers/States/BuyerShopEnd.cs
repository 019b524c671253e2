namespace Shopvane;

/// <summary>Walks home from a shop, or down the street.</summary>
public class BuyerShopEnd(MarketShopControl shop) : BuyerPayEnd
{
    public override BuyState state => BuyState.BuyerShopEnd;

    protected override int getToShopRage() => 0;

    protected override MarketPathWaypoint? getNpcBackTarget() => buyerentity.IsResident ? buyerentity.BornPoint : shop.endPoint;
}
