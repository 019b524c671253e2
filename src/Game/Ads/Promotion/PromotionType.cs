namespace Shopvane;

/// <summary>The pictures of a promoted game among which to choose.</summary>
public enum PromotionType
{
    ICON = 0,
    BANNER = 1,
}
