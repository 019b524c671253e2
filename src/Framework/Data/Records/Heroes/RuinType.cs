namespace Shopvane;

public enum RuinType
{
    FarmScene,
    PrizedAnimal,
}
