namespace Shopvane;

/// <summary>The pointer moves with no button down.</summary>
public class WQFingerHoverEvent(Gesture? source) : WQGestureEvent(source)
{
    /// <summary>What lies under it, if that can be touched.</summary>
    public SceneObject? Hovered => eventSource?.Widget;
}
