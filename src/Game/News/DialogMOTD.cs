namespace Shopvane;

/// <summary>A news card. A click on it does what the card is for, and closes it.</summary>
public class DialogMOTD : Component, IMotdData
{
    private MotdMainDialog? motdMainDialog;

    /// <summary>The part that is made smaller or larger when the card is shown among others.</summary>
    public SceneObject? scaleTransform;

    public float scaleAmount = 1f;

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
