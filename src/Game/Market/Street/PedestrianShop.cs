namespace Shopvane;

/// <summary>A passer-by's visit to a shop. Afterwards, they go on to where their way led.</summary>
public class PedestrianShop(MarketShopControl shop) : BuyerShop(shop)
{
    protected override IBuyerState Next() => new PedestrianShopEnd();
}
