namespace Shopvane;

public class WQButtonOpenDialog : WQButtonAction
{
    public WQDialog? dialogTemplate;

    /// <summary>Whether the new dialog waits until no other is open.</summary>
    public bool isQueued;

    public override void PerformAction()
    {
        base.PerformAction();
        OpenDialog();
    }

    public virtual void OpenDialog() => WQUIManager.Instance?.QueueOrOpenDialog(dialogTemplate, isQueued);
}
