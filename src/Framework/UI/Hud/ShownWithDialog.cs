namespace Shopvane;

/// <summary>A button that appears once the game has the dialog to which it leads.</summary>
public class ShownWithDialog : Component
{
    /// <summary>The class on the dialog's root.</summary>
    public string dialog = "";

    public override void Awake() => Owner.Active = WQUIManager.Instance?.FindDialogWith(dialog) != null;
}
