namespace Shopvane;

/// <summary>The player's house: name and face are changed here.</summary>
public class OpenProfileOnTap : WQTouchBehavior
{
    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        WQUIManager.Instance?.OpenCustomDialog<RoleInfoEditor>();
        return true;
    }
}
