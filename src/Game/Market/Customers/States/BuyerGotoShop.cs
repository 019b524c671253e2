namespace Shopvane;

/// <summary>Out of the hall, and straight to a shop of the street.</summary>
public class BuyerGotoShop(MarketShopControl shop) : BuyerPayEnd
{
    public override BuyState state => BuyState.BuyerGotoShop;

    public override void Exit(ICharacter buyer) => buyerentity.ChangeState(new BuyerShop(shop));

    protected override int getToShopRage() => 0;

    protected override MarketPathWaypoint? getNpcBackTarget() => shop.shopPoint;
}
