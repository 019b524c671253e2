namespace Shopvane;

/// <summary>The way to the player's letters.</summary>
public static class ClickOpenMail
{
    /// <summary>How many letters bring a present, with all that wait at the publisher. Greetings and neighbours' wishes aren't among them.</summary>
    public static int Presents =>
        LocalMail.Letters.Count(static letter => letter is { Wish: null, Rewards.Count: > 0 }) + GameCenter.GetNeverReadMailNum();

    public static void Open()
    {
        if (GameCenter.GetNeverReadMailNum() == 0 || !GameCenter.ShowEmailPage())
            TapOpenMail.OpenDialog();
    }
}
