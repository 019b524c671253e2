namespace Shopvane;

/// <summary>
/// A reaction of a world object to touch. It must cope with simulated taps, which have no finger. It is asked even while it is disabled.
/// </summary>
public abstract class WQTouchBehavior : Component
{
    /// <summary>Reacts to a gesture. Override this only for other gestures than taps, or to learn the place; otherwise <see cref="OnTap"/>.</summary>
    /// <returns>True only when it has used the gesture: the reactions after it aren't asked then.</returns>
    public virtual bool OnTouch(WQGestureEvent gesture) => gesture is WQTapEvent && OnTap();

    /// <summary>Reacts to a tap.</summary>
    /// <returns><inheritdoc cref="OnTouch" path="/returns"/></returns>
    public virtual bool OnTap() => false;
}
