namespace Shopvane;

/// <summary>Passers-by go on afterwards to where their way led.</summary>
public class PedestrianShop(MarketShopControl shop) : BuyerShop(shop)
{
    protected override IBuyerState Next() => new PedestrianShopEnd();
}
