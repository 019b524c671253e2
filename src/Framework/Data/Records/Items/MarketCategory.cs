namespace Shopvane;

/// <summary>The tabs of the build store.</summary>
public enum MarketCategory
{
    None = 0,
    Crop = 1,
    Animal = 2,
    WorkStation = 3,
    Decoration = 4,
    PrizedAnimal = 5,
    FarmHand = 6,
    Pets = 7,
}
