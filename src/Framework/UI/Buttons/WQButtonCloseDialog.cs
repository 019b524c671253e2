namespace Shopvane;

public class WQButtonCloseDialog : WQButtonAction
{
    public SceneObject? dialogToClose;

    public event Action? OnCloseButtonPressed;

    /// <summary>The dialog to close; if none is given, the one that the button is in.</summary>
    protected SceneObject? Target => dialogToClose.Alive() ?? GetInParents<WQDialog>()?.Owner;

    public void RaiseCloseButtonPressed() => OnCloseButtonPressed?.Invoke();

    public override void PerformAction()
    {
        base.PerformAction();
        RaiseCloseButtonPressed();
        if (Target?.Get<WQToaster>() != null)
            WQToaster.DismissAllToasters();
        else
            WQUIManager.CloseDialog(Target);
    }
}
