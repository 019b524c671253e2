namespace Shopvane;

/// <summary>A tap on this thing in the world opens a dialog.</summary>
public class OpenDialogOnTap : WQTouchBehavior
{
    public WQDialog? UITemplate;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        WQUIManager.Instance?.OpenDialog(UITemplate);
        return true;
    }
}
