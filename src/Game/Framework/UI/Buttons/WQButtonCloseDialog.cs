namespace Shopvane;

public class WQButtonCloseDialog : WQButtonAction
{
    public SceneObject? dialogToClose;

    public event Action? OnCloseButtonPressed;

    public void RaiseCloseButtonPressed() => OnCloseButtonPressed?.Invoke();

    public override void PerformAction()
    {
        base.PerformAction();
        RaiseCloseButtonPressed();
        // A button that names no dialog closes the one it stands in.
        var target = dialogToClose.Alive() ?? GetInParents<WQDialog>()?.Owner;
        if (target?.Get<WQToaster>() != null)
            WQToaster.DismissAllToasters();
        else
            WQUIManager.Instance?.CloseDialog(target);
    }
}
