namespace Shopvane;

public class WQButtonOpenDialog : WQButtonAction
{
    public WQDialog? dialogTemplate;

    /// <summary>Waits until no other dialog is open.</summary>
    public bool isQueued;

    public override void PerformAction()
    {
        base.PerformAction();
        OpenDialog();
    }

    public virtual void OpenDialog() => WQUIManager.Instance?.QueueOrOpenDialog(dialogTemplate, isQueued);
}
