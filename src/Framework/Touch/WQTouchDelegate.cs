namespace Shopvane;

/// <summary>Makes a world object touchable: it offers each gesture to the object's reactions in their order.</summary>
public class WQTouchDelegate : Component
{
    public List<WQTouchBehavior> TouchBehaviors = [];
    public TouchDelegateType Type;

    /// <summary>Whether it also reacts on a friend's farm.</summary>
    public bool visitEnabled;

    public bool OnTouch(WQGestureEvent gesture)
    {
        if (!Enabled || (WQGameManager.VisitMode || WQGameManager.VisitModeLoading) && !visitEnabled)
            return false;
        foreach (var behavior in TouchBehaviors)
            if (behavior != null && behavior.OnTouch(gesture))
                return true;
        return false;
    }
}
