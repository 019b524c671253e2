namespace Shopvane;

/// <summary>Tells testers at their return what became of the reminders.</summary>
public class LocalNotifDebugDialog : Component
{
    public Grid lines;

    public void SetText(string text) =>
        lines.Fill<Label, string>(text.Split('\n', StringSplitOptions.RemoveEmptyEntries), static (label, line) => label.Text = line);
}
