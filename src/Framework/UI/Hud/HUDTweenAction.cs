namespace Shopvane;

public enum HUDTweenAction
{
    /// <summary>Out of the way.</summary>
    Tween = 0,

    /// <summary>Back to its place.</summary>
    Reset = 1,
}
