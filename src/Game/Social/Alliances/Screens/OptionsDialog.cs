namespace Shopvane;

/// <summary>A short list of things to choose from.</summary>
public sealed class OptionsDialog : Component
{
    public Label Title;
    public Grid ItemGrid;

    private (string Text, Action Choose)[] options = [];

    public static void Open(string? title, params (string Text, Action Choose)[] options)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<OptionsDialog>() is not { } dialog)
            return;
        dialog.Title.Text = title ?? "";
        dialog.options = options;
        dialog.ItemGrid.Fill<OptionsDialogItem, int>(Enumerable.Range(0, options.Length), (row, i) => row.Setup(dialog, i, options[i].Text));
    }

    public void Choose(int option)
    {
        WQUIManager.CloseDialog(Owner);
        options[option].Choose();
    }
}
