namespace Shopvane;

/// <summary>Two fingers move together or apart, or the wheel turns.</summary>
public class WQPinchEvent(Gesture? source) : WQGestureEvent(source)
{
    /// <summary>The distance between the fingers, in pixels.</summary>
    public float CurrentDistance => eventSource?.Gap ?? 0f;

    public float DistanceDelta => eventSource?.GapDelta ?? 0f;

    public override int TouchCount => 2;
}
