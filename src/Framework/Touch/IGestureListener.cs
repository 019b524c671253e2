namespace Shopvane;

public interface IGestureListener
{
    /// <summary>True when it took the gesture: nobody else is asked then.</summary>
    bool HandleGesture(WQGestureEvent gesture);
}
