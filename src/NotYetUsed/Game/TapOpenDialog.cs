namespace Shopvane;

/// <summary>Opens a dialog when this object is tapped, or queues it.</summary>
public class TapOpenDialog : WQTouchBehavior
{
    public WQDialog? dialogPrefab;
    public bool isQueued;

    public override bool OnTap()
    {
        WQUIManager.Instance?.QueueOrOpenDialog(dialogPrefab, isQueued);
        return true;
    }
}
