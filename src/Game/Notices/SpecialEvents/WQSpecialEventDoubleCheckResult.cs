namespace Shopvane;

/// <summary>Whether a pop-up is still wanted when its turn comes.</summary>
public enum WQSpecialEventDoubleCheckResult
{
    INVALID_DROP = 0,
    INVALID_RETRY = 1,
    VALID = 2,
}
