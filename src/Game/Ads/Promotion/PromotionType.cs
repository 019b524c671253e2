namespace Shopvane;

/// <summary>Which picture of a promoted game is wanted.</summary>
public enum PromotionType
{
    ICON = 0,
    BANNER = 1,
}
