namespace Shopvane;

/// <summary>A tap on this thing in the world opens a dialog.</summary>
public class OpenDialogOnTap : WQTouchBehavior
{
    public WQDialog? UITemplate;

    /// <summary>Where in the dialog the tab is that it opens at, unless that is its first.</summary>
    public string tab = "";

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        var dialog = WQUIManager.Instance?.OpenDialog(UITemplate);
        if (tab.Length > 0 && dialog?.Find(tab)?.Get<Checkbox>() is { } chosen)
            chosen.IsOn = true;
        return true;
    }
}
