namespace Shopvane;

/// <summary>Takes taps and does nothing, so that the object only squashes.</summary>
public class EmptyTouchBehavior : WQTouchBehavior
{
    public override bool OnTouch(WQGestureEvent gesture) => gesture is WQTapEvent;
}
