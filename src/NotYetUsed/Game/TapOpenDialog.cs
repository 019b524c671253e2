namespace Shopvane;

/// <summary>Opens a dialog when this object is tapped, or queues it.</summary>
public class TapOpenDialog : WQTouchBehavior
{
    public WQDialog? dialogPrefab;
    public bool isQueued;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        WQUIManager.Instance?.QueueOrOpenDialog(dialogPrefab, isQueued);
        return true;
    }
}
