namespace Shopvane;

/// <summary>A side of the screen. Default means the UI manager's own setting, and None keeps the position.</summary>
public enum UIScreenAnchor
{
    Default = 0,
    None = 1,
    Center = 2,
    Top = 3,
    Right = 4,
    Bottom = 5,
    Left = 6,
}
