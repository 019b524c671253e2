namespace Shopvane;

/// <summary>The direction in which the guide's arrow points.</summary>
public enum ArrowDirection
{
    Down = 0,
    Up = 1,
    Left = 2,
    Right = 3,
}
