namespace Shopvane;

/// <summary>Which table of prizes a lucky machine holds.</summary>
public enum LuckDrawVariant
{
    Common,
    Summer,
    ValentineDay,
}
