namespace Shopvane;

public static class UILabelExtensions
{
    /// <summary>Sets the text of a label that a template may lack.</summary>
    public static void Write(this Label? label, string? text)
    {
        if (label != null)
            label.Text = text ?? "";
    }
}
