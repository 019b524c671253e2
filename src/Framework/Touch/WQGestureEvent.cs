namespace Shopvane;

/// <summary>A gesture of the player over the world. Listeners check its class. Without a source it is a simulated touch.</summary>
public abstract class WQGestureEvent(Gesture? source)
{
    protected Gesture? eventSource { get; } = source;

    public virtual GesturePhase Phase => eventSource?.Kind switch
    {
        GestureKind.Tap or GestureKind.LongPress => GesturePhase.Instant,
        GestureKind.DragBegin or GestureKind.PinchBegin => GesturePhase.Begin,
        GestureKind.Drag or GestureKind.Pinch => GesturePhase.InProgress,
        GestureKind.DragEnd or GestureKind.PinchEnd => GesturePhase.End,
        _ => GesturePhase.None,
    };

    /// <summary>The position on the screen, in pixels.</summary>
    public Vector2 Position => eventSource?.Position ?? default;

    /// <summary>The widget or object on which the gesture began.</summary>
    public SceneObject? StartedOn => eventSource?.Widget;

    public virtual int TouchCount => 1;
}
