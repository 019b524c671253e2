namespace Shopvane;

/// <summary>Kinds of goods. The id of each good begins with its kind.</summary>
public enum MarketGoodsKind
{
    Juice = 1,
    Icecream = 2,
    Snacks = 3,
    Supplies = 4,
    Fruit = 5,
}
