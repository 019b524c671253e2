namespace Shopvane;

/// <summary>A finger moves over the world.</summary>
public class WQDragEvent(Gesture? source) : WQGestureEvent(source)
{
    /// <summary>The movement since the last event, in pixels.</summary>
    public Vector2 Delta => eventSource?.Delta ?? default;

    /// <summary>The movement since the drag began, in pixels.</summary>
    public Vector2 TotalMove => eventSource is { } drag ? drag.Position - drag.Start : default;
}
