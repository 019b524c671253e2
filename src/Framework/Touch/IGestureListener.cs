namespace Shopvane;

public interface IGestureListener
{
    /// <summary>True when it has handled the gesture: no other listener is asked then.</summary>
    bool HandleGesture(WQGestureEvent gesture);
}
