namespace Shopvane;

public enum MarketGoodType
{
    SpringWater = 1000,
    Coke = 1001,
}
