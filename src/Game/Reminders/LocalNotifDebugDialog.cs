namespace Shopvane;

/// <summary>Shows testers what became of the reminders, when they come back.</summary>
public class LocalNotifDebugDialog : Component
{
    public Grid lines;

    public void SetText(string text) =>
        lines.Fill<Label, string>(text.Split('\n', StringSplitOptions.RemoveEmptyEntries), static (label, line) => label.Text = line);
}
