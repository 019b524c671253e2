namespace Shopvane;

/// <summary>The kinds of things that can be given away or won.</summary>
public enum CommodityCategory
{
    None = 0,
    Inventory = 1,
    Choujiangquan = 2,
    Prop = 3,
    Goods = 4,
    Decoration = 5,
    ShelfDecoration = 6,
    Cloth = 7,
    Charator = 8,
    Xp = 9,
}
