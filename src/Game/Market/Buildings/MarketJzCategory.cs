namespace Shopvane;

public enum MarketJzCategory
{
    Shop = 0,
    House = 1,
    Factory = 2,
}
