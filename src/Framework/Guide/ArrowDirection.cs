namespace Shopvane;

/// <summary>Where the guide arrow points.</summary>
public enum ArrowDirection
{
    Down = 0,
    Up = 1,
    Left = 2,
    Right = 3,
}
