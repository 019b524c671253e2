namespace Shopvane;

/// <summary>A tap on this thing opens a dialog, or lets it wait for its turn.</summary>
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
