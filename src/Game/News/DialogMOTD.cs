namespace Shopvane;

/// <summary>On a message card: a click on it does what it calls for, and closes it.</summary>
public class DialogMOTD : Component, IMotdData
{
    private MotdMainDialog? motdMainDialog;

    /// <summary>Made smaller or larger when the card stands among others.</summary>
    public SceneObject? scaleTransform;

    public float scaleAmount = 1f;

    /// <summary>Among others the card leaves the HUD to the dialog.</summary>
    public HideHud? hideHud;

    [Runtime]
    public ProtoMotd? MotdData { get; set; }

    [Runtime]
    public MotdMainDialog? MotdMainDialog
    {
        get => motdMainDialog;
        set
        {
            motdMainDialog = value;
            if (scaleTransform != null)
                scaleTransform.LocalScale *= scaleAmount;
            if (hideHud != null)
                hideHud.Enabled = false;
        }
    }

    [Callable]
    public virtual void OnClick() => ClosePanel();

    [Callable]
    public void ClosePanel()
    {
        if (Get<WQDialog>() != null)
            WQUIManager.CloseDialog(Owner);
        else if (motdMainDialog != null)
            WQUIManager.CloseDialog(motdMainDialog.Owner);
    }
}
