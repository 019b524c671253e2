namespace Shopvane;

/// <summary>
/// A reaction of a world object to touch. It must cope with simulated taps, which have no finger. It is asked even while it is disabled.
/// </summary>
public abstract class WQTouchBehavior : Component
{
    /// <summary>Override this to react to other gestures than taps, or to their place.</summary>
    /// <returns>True only when it has used the gesture: the reactions after it aren't asked then.</returns>
    public virtual bool OnTouch(WQGestureEvent gesture) => gesture is WQTapEvent && OnTap();

    /// <inheritdoc cref="OnTouch"/>
    public virtual bool OnTap() => false;
}
