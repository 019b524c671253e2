namespace Shopvane;

/// <summary>The row of an entry in its group.</summary>
public class HudRow : Component
{
    public Sprite? icon;
    public Label title;

    /// <summary>Tells what the entry is good for.</summary>
    public Label? about;

    /// <summary>A few words below the title, which then makes room for them.</summary>
    public Label? note;

    public SceneObject? key;
    public Label? number;

    /// <summary>Shows the level that the entry still needs, with the sign of that level.</summary>
    public SceneObject? locked;
    public Sprite? levelSign;
    public Label? level;

    public WQAlertBadge? badge;

    /// <summary>Shown when somebody waits for the player, but there is nothing to count.</summary>
    public SceneObject? mark;

    /// <summary>A quiet dot, shown when there is only something new to see.</summary>
    public SceneObject? news;

    private const int NumberKeys = 9;

    private float? titlePlace;

    [Runtime] public HudEntry? Entry { get; private set; }

    /// <summary>How much could be collected there when the row was last refreshed.</summary>
    public int Waiting { get; private set; }

    public void Setup(HudEntry entry)
    {
        Entry = entry;
        Owner.Name = entry.Name;
        icon.SetSpriteToFit(entry.Sign);
        title.Key = entry.Text;
        if (about != null)
            about.Key = entry.About ?? "";
        titlePlace ??= title.Owner.LocalPosition.Y;
    }

    /// <param name="place">The row's number in the group.</param>
    public void Show(int place)
    {
        var isOpen = Entry!.IsOpen;
        if (Get<Button>() is { } button && button.IsUsable != isOpen)
            button.IsUsable = isOpen;
        key.Show(isOpen && place <= NumberKeys);
        number.Write($"{place}");
        locked.Show(!isOpen);
        if (!isOpen)
        {
            levelSign.SetSpriteToFit(Entry.LevelSign);
            level.Write($"{Entry.OpensAt}");
        }
        Waiting = isOpen ? Entry.Waiting?.Invoke() ?? 0 : 0;
        var isCalled = isOpen && Entry.HasMessage?.Invoke() == true;
        badge.Alive()?.UpdateNumAlerts(isOpen && Entry.Unread is { } unread ? unread() : Waiting);
        if (badge.Alive()?.picture is { } picture)
            picture.SpriteName = Waiting > 0 || isCalled ? "badge" : "badge-seen";
        if (Entry.HasNews is { } hasNews)
        {
            mark.Show(isCalled && Waiting == 0);
            news.Show(isOpen && !isCalled && Waiting == 0 && hasNews());
        }
        if (note == null)
            return;
        if (Entry.Note is not null)
            note.Text = isOpen ? Entry.Note() : "";
        title.Owner.LocalPosition = title.Owner.LocalPosition with { Y = titlePlace!.Value + (note.Owner.Active && note.Text.Length > 0 ? 8f : 0f) };
    }

    [Callable]
    public void OnClick()
    {
        if (Entry!.IsOpen)
            GetInParents<Fold>()?.Close();
        Entry.Choose();
    }
}
