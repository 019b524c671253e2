namespace Shopvane;

/// <summary>A passer-by walks straight to a shop.</summary>
public class PedestrianGotoShop(MarketShopControl shop) : PedestrianWander
{
    public override BuyState state => BuyState.BuyerGotoShop;

    protected override MarketPathWaypoint? Goal => shop.shopPoint;

    protected override bool LooksAround => false;

    public override void Exit(ICharacter buyer) => buyerentity.ChangeState(new PedestrianShop(shop));
}
