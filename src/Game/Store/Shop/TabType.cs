namespace Shopvane;

/// <summary>What the shop shows.</summary>
public enum TabType
{
    Diamond = 6,
    Coin = 7,

    /// <summary>Packages, and the ways to cards, gifts and codes.</summary>
    Gift = 8,
}
