namespace Shopvane;

/// <summary>The pointer moves with no button down.</summary>
public class WQFingerHoverEvent(Gesture? source) : WQGestureEvent(source)
{
    /// <summary>The object under the pointer, if it can be touched.</summary>
    public SceneObject? Hovered => eventSource?.Widget;
}
