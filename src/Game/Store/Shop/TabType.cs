namespace Shopvane;

/// <summary>What the shop shows.</summary>
public enum TabType
{
    /// <summary>Small animals, for who comes from the little farm.</summary>
    animals = 0,

    /// <summary>Seeds and tools, for coins and gems.</summary>
    tools = 1,

    Diamond = 6,
    Coin = 7,

    /// <summary>Packages, and the ways to cards, gifts and codes.</summary>
    Gift = 8,
}
