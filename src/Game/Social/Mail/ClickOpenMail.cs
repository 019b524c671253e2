namespace Shopvane;

/// <summary>The farm's letters, as a button that is there while there are any.</summary>
public class ClickOpenMail : Component
{
    public Label number;

    /// <summary>The farm's letters, and those of the publisher.</summary>
    public static int Unread => LocalMail.Count + GameCenter.GetNeverReadMailNum();

    public override void Awake()
    {
        LocalMail.Changed += Show;
        GameCenter.LettersChanged += Show;
        Show();
    }

    public override void OnDestroy()
    {
        LocalMail.Changed -= Show;
        GameCenter.LettersChanged -= Show;
    }

    public static void Open()
    {
        if (GameCenter.GetNeverReadMailNum() == 0 || !GameCenter.ShowEmailPage())
            TapOpenMail.OpenDialog();
    }

    private void Show()
    {
        Owner.Active = Unread > 0;
        number.Text = $"{Unread}";
    }
}
