namespace Shopvane;

/// <summary>Normal trading or rush hour.</summary>
public enum MarketMode
{
    Normal = 0,
    Burst = 1,
}
