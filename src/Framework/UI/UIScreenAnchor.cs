namespace Shopvane;

/// <summary>A side of the screen; Default stands for the UI manager's own, None keeps the place.</summary>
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
