namespace Shopvane;

/// <summary>What a customer leaves behind in a shop of the street.</summary>
public enum ShopPayCategory
{
    coin = 0,
    market_prise = 1,
    market_energy = 2,
    key = 3,
}
