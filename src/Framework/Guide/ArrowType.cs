namespace Shopvane;

/// <summary>What shows the player the place.</summary>
public enum ArrowType
{
    Arrow = 0,
    Finger = 1,
}
