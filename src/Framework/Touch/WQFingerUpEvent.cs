namespace Shopvane;

/// <summary>A finger was lifted.</summary>
public class WQFingerUpEvent(Gesture? source) : WQGestureEvent(source);
