namespace Shopvane;

/// <summary>What the shop shows.</summary>
public enum TabType
{
    Diamond = 6,
    Coin = 7,
}
