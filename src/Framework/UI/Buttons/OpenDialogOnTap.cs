namespace Shopvane;

/// <summary>Opens a dialog when the player taps this object in the world.</summary>
public class OpenDialogOnTap : WQTouchBehavior
{
    public WQDialog? UITemplate;

    /// <summary>The path of the tab at which the dialog opens; empty for its first.</summary>
    public string tab = "";

    public override bool OnTap()
    {
        var dialog = WQUIManager.Instance?.OpenDialog(UITemplate);
        if (tab.Length > 0 && dialog?.Find(tab)?.Get<Checkbox>() is { } chosen)
            chosen.IsOn = true;
        return true;
    }
}
