namespace Shopvane;

/// <summary>A finger rests in its place; no tap follows.</summary>
public class WQHoldEvent(Gesture? source) : WQGestureEvent(source);
