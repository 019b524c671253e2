namespace Shopvane;

/// <summary>The tabs of the book. Each page is a dialog of its own, made of "book/page".</summary>
public class BookPages : Component
{
    /// <summary>The first one is the template of all.</summary>
    public Grid tabs;

    /// <summary>The class of the page's dialog.</summary>
    public string page = "";

    /// <summary>What the player has, wherever he is.</summary>
    public static HudEntry[] Here => [.. HudEntry.In(HudGroup.Book, EntryList.Here).Where(static entry => entry.IsOpen && entry.IsKnown)];

    public override void Start()
    {
        var pages = Here;
        // A single page needs no tab.
        tabs.Fill<BookTab, HudEntry>(pages.Length > 1 ? pages : [], (tab, entry) => tab.Setup(entry, entry.Dialog == page));
    }

    public override void Update()
    {
        if (Keys.NumberWentDown is > 0 and var number && Here.ElementAtOrDefault(number - 1) is { } wanted && HudKey.TopWindow == Get<WQDialog>())
            TurnTo(wanted);
    }

    public void TurnTo(HudEntry entry)
    {
        if (entry.Dialog == page || entry.Open() is not { } next)
            return;
        // The book stays where it is.
        (next.Get<WQDialog>()!.OpenSound, next.LocalScale) = (false, Vector3.One);
        Tween.Scale(next, Vector3.One, 0f).InRealTime();
        WQEngineNotifications.RaiseSound("sndBookFx");
        WQUIManager.CloseDialog(Owner, immediately: true);
    }
}
