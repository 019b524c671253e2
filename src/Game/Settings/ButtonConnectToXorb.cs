namespace Shopvane;

/// <summary>Leads to the page where the player signs in at our network.</summary>
public class ButtonConnectToXorb : WQButtonAction
{
    /// <summary>Gives way to the page.</summary>
    public WQDialog? parentDialog;

    public override void PerformAction()
    {
        base.PerformAction();
        if (parentDialog != null)
            parentDialog.Close();
        AccountDialog.Open();
    }
}
