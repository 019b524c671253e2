namespace Shopvane;

/// <summary>What the player does with fingers over the world. Listeners test its class. Without a source it stands for a simulated touch.</summary>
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

    /// <summary>In pixels of the screen.</summary>
    public Vector2 Position => eventSource?.Position ?? default;

    /// <summary>The widget or thing with a collider on which it began.</summary>
    public SceneObject? StartedOn => eventSource?.Widget;

    public virtual int TouchCount => 1;
}
