namespace Shopvane;

/// <summary>
/// A reaction of a world object to touch. It has to check the gesture's class itself, and must cope with
/// simulated taps, which have no finger. It is asked even while it is disabled.
/// </summary>
public abstract class WQTouchBehavior : Component
{
    /// <summary>True only when it has used the gesture: the reactions after it aren't asked then.</summary>
    public abstract bool OnTouch(WQGestureEvent gesture);
}
