namespace Shopvane;

/// <summary>What a little errand in the market counts.</summary>
public enum RandomMissionType
{
    GoodsOrdered = 0,
    GoodsSold = 1,
    RushHours = 2,
    Litter = 3,
    Stars = 4,
    StreetCoins = 5,
    HousePraise = 6,
    Income = 7,
    HotSales = 8,
}
