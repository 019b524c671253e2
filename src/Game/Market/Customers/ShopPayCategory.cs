namespace Shopvane;

/// <summary>What customers can pay with, or bring as a present.</summary>
public enum ShopPayCategory
{
    coin = 0,
    market_prise = 1,
    market_energy = 2,
    key = 3,
}
