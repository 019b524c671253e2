namespace Shopvane;

/// <summary>A position on the screen: the tens digit goes from left to right, the ones digit from top to bottom.</summary>
public enum AnchorPos
{
    Custom = -1,
    LeftTop = 0,
    Left = 1,
    LeftBottom = 2,
    CenterTop = 10,
    Center = 11,
    CenterBottom = 12,
    RightTop = 20,
    Right = 21,
    RightBottom = 22,
}
