namespace Shopvane;

/// <summary>The way to the player's letters.</summary>
public static class ClickOpenMail
{
    /// <summary>How many letters bring a present, with all that wait at the publisher. Greetings and neighbours' wishes aren't among them.</summary>
    public static int Presents =>
        LocalMail.Letters.Count(static letter => letter is { Wish: null, Rewards.Count: > 0 }) + GameCenter.GetNeverReadMailNum();

    /// <summary>
    /// The presents in the letters as a line of the book. It opens the letters, as they are nice to read. "Collect all" only takes the presents.
    /// </summary>
    public static IEnumerable<Deed> Deeds()
    {
        // All letters count: when another one comes right after "Collect all", it is a new goal, and collected as well.
        var (letters, all) = (LocalMail.FindPresents(), LocalMail.Count);
        return letters.Count == 0 ? [] : [new Deed("letters", "1f4ec", Label.Localise("Dialogs:Hud_Letters"), all, all)
        {
            // Money comes first, as the line has no room for all kinds.
            Rewards =
            [
                .. from item in Currency.Sum(letters.SelectMany(static letter => letter.Rewards))
                orderby item.key == InventoryHelper.SoftCurrency || item.key == InventoryHelper.HardCurrency descending
                select (item.key, item.amount),
            ],
            Collect = static _ => TapOpenMail.OpenDialog(),
            CollectAtOnce = place => LocalMail.TakePresents(letters, place.Position),
        }];
    }

    public static void Open()
    {
        if (GameCenter.GetNeverReadMailNum() == 0 || !GameCenter.ShowEmailPage())
            TapOpenMail.OpenDialog();
    }
}
