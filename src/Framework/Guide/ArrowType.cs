namespace Shopvane;

/// <summary>The picture that points at something.</summary>
public enum ArrowType
{
    Arrow = 0,
    Finger = 1,
}
