namespace Shopvane;

/// <summary>For dialogs that need its room: the HUD leaves when they open, and comes back when they close.</summary>
public class HideHud : Component
{
    /// <summary>The parts that leave. A dialog at the left edge only sends away the buttons there.</summary>
    public HUDTweenType what = HUDTweenType.disperse;

    public override void Awake()
    {
        WQToaster.DismissAllToasters();
        HUDTween.RaiseTween(what);
    }

    [Callable]
    public void OnDialogClosing()
    {
        // The HUD must not come back under the dialog from which this one was opened.
        if (what == HUDTweenType.disperse && WQUIManager.Instance?.HasOpenWindow == true)
            DismissFarmHud.BringBack();
        else
            HUDTween.RaiseReset(what);
    }
}
