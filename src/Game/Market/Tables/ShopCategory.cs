namespace Shopvane;

/// <summary>The shops of the street.</summary>
public enum ShopCategory
{
    Movie = 0,
    Barber = 1,
    Pet = 2,
    HotPot = 3,
    Toy = 4,
    Breakfast = 5,
    Cafes = 6,
    Cake = 7,
}
