namespace Shopvane;

/// <summary>Counts the farm's letters on the row that leads to them.</summary>
public class ClickOpenMail : Component
{
    public Label number;

    /// <summary>How many letters wait, both on the farm and at the publisher.</summary>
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

    private void Show() => number.Text = $"{Unread}";
}
