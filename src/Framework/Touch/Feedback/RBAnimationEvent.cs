namespace Shopvane;

/// <summary>Sent when an object begins or stops to move in its place.</summary>
public class RBAnimationEvent : EntityEvent
{
    public const string ANIMATION_BEGIN_EVENT = "RBAnimationEvent_AnimationBegin";
    public const string ANIMATION_END_EVENT = "RBAnimationEvent_AnimationEnd";

    /// <summary>How long the movement takes, in seconds.</summary>
    public float animationTime;

    public static RBAnimationEvent CreateEvent(string value, float animationTime) => new() { Name = value, Value = value, animationTime = animationTime };
}
