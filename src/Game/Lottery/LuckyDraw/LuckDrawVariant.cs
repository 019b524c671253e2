namespace Shopvane;

/// <summary>The table of prizes that a lucky machine uses.</summary>
public enum LuckDrawVariant
{
    Common,
    Summer,
    ValentineDay,
}
