namespace Shopvane;

/// <summary>The tabs of the book. Each page is a dialog of its own, made of "book/page".</summary>
public class BookPages : Component
{
    /// <summary>The row of tabs. Its first child is the template of all.</summary>
    public Grid tabs;

    /// <summary>The class of this page's dialog.</summary>
    public string page = "";

    /// <summary>The pages that are open to the player, here on the farm or in the market.</summary>
    public static HudEntry[] Here => [.. HudEntry.In(HudGroup.Book, EntryList.Here).Where(static entry => entry.IsOpen && entry.IsKnown)];

    public override void Start()
    {
        var pages = Here;
        // A single page needs no tab.
        tabs.Fill<BookTab, HudEntry>(pages.Length > 1 ? pages : [], (tab, entry) => tab.Setup(entry, entry.Dialog == page));
    }

    public override void Update()
    {
        if (Keys.NumberWentDown is > 0 and var number
            && Here.ElementAtOrDefault(number - 1) is { } wanted
            && WQUIManager.Instance?.TopWindow == Get<WQDialog>())
            TurnTo(wanted);
    }

    public void TurnTo(HudEntry entry)
    {
        if (entry.Dialog == page || entry.Open() is not { } next)
            return;
        // The new page appears at once, as if the book stayed where it is.
        (next.Get<WQDialog>()!.OpenSound, next.LocalScale) = (false, Vector3.One);
        Tween.Scale(next, Vector3.One, 0f).InRealTime();
        WQEngineNotifications.RaiseSound("sndBookFx");
        WQUIManager.CloseDialog(Owner, immediately: true);
    }
}
