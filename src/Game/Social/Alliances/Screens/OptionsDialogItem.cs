namespace Shopvane;

public sealed class OptionsDialogItem : Component
{
    public Label Text;

    private OptionsDialog dialog;
    private int number;

    public void Setup(OptionsDialog owner, int place, string text)
    {
        (dialog, number) = (owner, place);
        Text.Text = text;
    }

    [Callable]
    public void OnChoose() => dialog.Choose(number);
}
