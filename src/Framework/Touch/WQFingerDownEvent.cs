namespace Shopvane;

/// <summary>A finger came down.</summary>
public class WQFingerDownEvent(Gesture? source) : WQGestureEvent(source);
