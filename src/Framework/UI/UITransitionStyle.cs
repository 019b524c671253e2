namespace Shopvane;

public enum UITransitionStyle
{
    Default = 0,
    Zoom = 1,
    Slide = 2,
}
