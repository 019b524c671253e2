namespace Shopvane;

/// <summary>The corner of a menu that is at the button that opened it.</summary>
[Flags]
public enum AnchorPosition
{
    Invalid = 0,
    Top = 1,
    Bottom = 2,
    Middle = Top | Bottom,
    VerticalMask = Middle,
    Left = 4,
    Right = 8,
    Center = Left | Right,
    HorizontalMask = Center,
    TopLeft = Top | Left,
    BottomLeft = Bottom | Left,
    MiddleLeft = Middle | Left,
    TopRight = Top | Right,
    BottomRight = Bottom | Right,
    MiddleRight = Middle | Right,
    TopCenter = Top | Center,
    BottomCenter = Bottom | Center,
    MiddleCenter = Middle | Center,
    Default = TopLeft,
}
