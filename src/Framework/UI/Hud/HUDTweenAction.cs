namespace Shopvane;

public enum HUDTweenAction
{
    /// <summary>Moves out of the way.</summary>
    Tween = 0,

    /// <summary>Moves back to its place.</summary>
    Reset = 1,
}
