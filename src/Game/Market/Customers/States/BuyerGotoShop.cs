namespace Shopvane;

/// <summary>Walks out of the hall and to a shop of the street.</summary>
public class BuyerGotoShop(MarketShopControl shop) : BuyerPayEnd
{
    public override BuyState state => BuyState.BuyerGotoShop;

    public override void Exit(ICharacter buyer) => buyerentity.ChangeState(new BuyerShop(shop));

    protected override int getToShopRage() => 0;

    protected override MarketPathWaypoint? getNpcBackTarget() => shop.shopPoint;
}
