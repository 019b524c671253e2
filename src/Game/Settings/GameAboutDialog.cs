namespace Shopvane;

/// <summary>Tells what the game is about, or how it is played.</summary>
public class GameAboutDialog : Component
{
    public const int About = 1, Help = 2;

    public Label? aboutText;
    public Label? helpText;
    public SceneObject? Title1;
    public SceneObject? Title2;

    /// <summary>Opens the folder with the game's log files. Only shown with the help.</summary>
    public SceneObject? logs;

    /// <param name="type">1 for the game's story, anything else for help.</param>
    public void Setup(int type)
    {
        Show(aboutText, Title1, PaymentSDK.getabout(), type == About);
        Show(helpText, Title2, PaymentSDK.gethelp(), type != About);
        logs.Show(type != About);
    }

    [Callable]
    public static void OnLogs() => UrlOpener.ShowFolder(LogFile.Folder);

    private static void Show(Label? label, SceneObject? title, string text, bool isShown)
    {
        if (label != null)
        {
            label.Text = text.Replace(@"\n", "\n");
            label.Owner.Active = isShown;
        }
        title.Show(isShown);
    }
}
