namespace Shopvane;

/// <summary>Which kind of request moves an element of the HUD.</summary>
public enum HUDTweenType
{
    disperse = 0,
    right = 1,
    left = 2,
    disperseKeepCurrencies = 3,
}
