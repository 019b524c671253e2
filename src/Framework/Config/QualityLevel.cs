namespace Shopvane;

public enum QualityLevel
{
    None = 0,
    Low = 1,
    Middle = 2,
    High = 3,
}
