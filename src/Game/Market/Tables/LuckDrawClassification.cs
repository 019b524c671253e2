namespace Shopvane;

/// <summary>How rare a prize is.</summary>
public enum LuckDrawClassification
{
    Common = 1,
    Rare = 2,
    SuperRare = 3,
}
