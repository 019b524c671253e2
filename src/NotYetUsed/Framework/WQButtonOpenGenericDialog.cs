namespace Shopvane;

/// <summary>Opens a message with one button.</summary>
public class WQButtonOpenGenericDialog : WQButtonOpenDialog
{
    public string Description = "";
    public string ActionButtonText = "";

    public override void OpenDialog() => WQGenericDialog.Open("", Description, ActionButtonText, null);
}
