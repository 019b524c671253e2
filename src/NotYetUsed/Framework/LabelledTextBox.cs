namespace Shopvane;

/// <summary>A text field with its name beside it.</summary>
public class LabelledTextBox : Component
{
    public Label? Label;
    public WQLocLabel? LocLabel;
    public TextField Input;

    [Runtime]
    public string Text
    {
        get => Input.Text;
        set => Input.Text = value;
    }

    /// <summary>Whether to hide what is typed.</summary>
    [Runtime]
    public bool IsPassword
    {
        get => Input.isPassword;
        set => Input.isPassword = value;
    }

    public void SetLocLabel(string package, string locKey, params object?[] replacements)
    {
        if (LocLabel == null)
            return;
        (LocLabel.LocPackage, LocLabel.LocKey) = (package, locKey);
        LocLabel.Localize(replacements);
    }
}
