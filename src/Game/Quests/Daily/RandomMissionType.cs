namespace Shopvane;

/// <summary>What a random mission of the day counts.</summary>
public enum RandomMissionType
{
    GoodsOrdered = 0,
    GoodsSold = 1,
    RushHours = 2,
    Litter = 3,
    Stars = 4,
    Income = 7,
    HotSales = 8,
}
