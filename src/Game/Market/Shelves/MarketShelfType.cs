namespace Shopvane;

public enum MarketShelfType
{
    Drink = 1,
    Freezer = 2,
    SackFood = 3,
    DailyUse = 4,
    Fruits = 5,
}
