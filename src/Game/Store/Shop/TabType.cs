namespace Shopvane;

/// <summary>The pages of the shop.</summary>
public enum TabType
{
    /// <summary>Small animals, for players who come from the little farm.</summary>
    animals = 0,

    /// <summary>Seeds and tools, for coins and gems.</summary>
    tools = 1,

    Diamond = 6,
    Coin = 7,

    /// <summary>Packages, and the ways to other windows, such as those for codes.</summary>
    Gift = 8,
}
