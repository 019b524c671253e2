namespace Shopvane;

public enum Direction
{
    Upper,
    Lower,
    Left,
    Right,
}
