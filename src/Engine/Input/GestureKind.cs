namespace Shopvane.Engine;

public enum GestureKind
{
    FingerDown,
    FingerUp,
    Tap,

    /// <summary>Fires while the finger is still down; no tap follows.</summary>
    LongPress,
    DragBegin,
    Drag,
    DragEnd,
    PinchBegin,
    Pinch,
    PinchEnd,
    Hover,
}
