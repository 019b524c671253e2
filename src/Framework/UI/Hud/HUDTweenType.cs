namespace Shopvane;

/// <summary>The kinds of requests. Each part of the HUD reacts to one of them.</summary>
public enum HUDTweenType
{
    disperse = 0,
    right = 1,
    left = 2,
    disperseKeepCurrencies = 3,
}
