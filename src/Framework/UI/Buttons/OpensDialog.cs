namespace Shopvane;

/// <summary>For a button that leads to a dialog and does nothing else.</summary>
public class OpensDialog : Component
{
    /// <summary>The name of its template.</summary>
    public string dialog = "";

    [Callable]
    public void OnClick() => WQUIManager.Instance?.OpenDialogByName(dialog);
}
