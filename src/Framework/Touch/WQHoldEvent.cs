namespace Shopvane;

/// <summary>A finger rests; no tap follows.</summary>
public class WQHoldEvent(Gesture? source) : WQGestureEvent(source);
