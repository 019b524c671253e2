namespace Shopvane;

/// <summary>What the market's missions count, by their ids in the table.</summary>
public enum MarketMissionId
{
    Litter = 0,
    HouseholdGoods = 1,
    Fruit = 2,
    Drinks = 3,
    FrozenFood = 4,
    Snacks = 5,
    GoodsOrdered = 6,
    HotSales = 7,
    RushHours = 8,
    Stars = 9,
    MarketUpgrades = 10,
    ShelfUpgrades = 11,
    PraiseLevel = 12,
    Income = 13,

    /// <summary>Each skill has a mission, in the order of their ids.</summary>
    FirstSkill = 14,
    LastSkill = 17,
    PresentsTaken = 18,
    CustomersServed = 20,
}
