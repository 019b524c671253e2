namespace Shopvane;

/// <summary>Leads to the page where the player signs in at our network.</summary>
public class ButtonConnectToXorb : WQButtonAction
{
    /// <summary>The dialog with this button. It closes first.</summary>
    public WQDialog? parentDialog;

    public override void PerformAction()
    {
        base.PerformAction();
        if (parentDialog != null)
            parentDialog.Close();
        AccountDialog.Open();
    }
}
