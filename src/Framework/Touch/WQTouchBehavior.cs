namespace Shopvane;

/// <summary>
/// A world object's reaction to touch. It tests the gesture's class itself, bears simulated taps without a finger, and is asked
/// also while it is switched off.
/// </summary>
public abstract class WQTouchBehavior : Component
{
    /// <summary>True only when it used the gesture: nobody after it is asked then.</summary>
    public abstract bool OnTouch(WQGestureEvent gesture);
}
