namespace Shopvane;

/// <summary>A short touch.</summary>
public class WQTapEvent(Gesture? source) : WQGestureEvent(source);
