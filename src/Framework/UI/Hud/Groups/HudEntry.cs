namespace Shopvane;

/// <summary>An entry that a feature adds to a group of the HUD, see <see cref="Feature.HudEntries"/>.</summary>
/// <param name="order">Sorts the group, and with it the number keys. What opens early comes first, what comes and goes last.</param>
/// <param name="name">The name of its object, by which lessons and journeys find it.</param>
/// <param name="sign">The name of a picture from any art kit.</param>
/// <param name="text">"Package:Key", or a key of the language table.</param>
public class HudEntry(HudGroup group, int order, string name, string sign, string text)
{
    /// <summary>Saved for players who began when entries could wait.</summary>
    private const string EntriesWait = "EntriesWait";

    private static readonly PerRun<HudEntry[]> Known = new(static () =>
        [.. Feature.All.SelectMany(static feature => feature.HudEntries).OrderBy(static entry => entry.Order)]);

    public HudGroup Group => group;
    public int Order => order;
    public string Name => name;
    public string Sign => sign;
    public string Text => text;

    /// <summary>The HUDs that have it.</summary>
    public HudPlace Place { get; init; } = HudPlace.Both;

    /// <summary>The player's level that opens it.</summary>
    public int Level { get; init; } = 1;

    /// <summary>Another condition that opens it, whatever the player's level.</summary>
    public Func<bool>? OpensToo { get; init; }

    /// <summary>
    /// The level at which it appears, if that is later than it opens: a new player should know the first entries before others come. Until then, it is
    /// only there while something can be collected. Where there is another way to the same place, such as a tap on the farm, that works before.
    /// </summary>
    public int AppearsAt { get; init; }

    /// <summary>The class on the root of the dialog that it opens. The entry is missing until the game has such a dialog.</summary>
    public string? Dialog { get; init; }

    /// <summary>Called instead of opening a dialog.</summary>
    public Action? Opens { get; init; }

    /// <summary>For an entry that comes and goes: whether it is there now.</summary>
    public Func<bool>? IsThere { get; init; }

    /// <summary>The position on the map, in UI units from its middle. An entry without one gets a free spot.</summary>
    public Vector2? Spot { get; init; }

    /// <summary>The picture on the map, if it isn't the sign.</summary>
    public string? Drawing { get; init; }

    /// <summary>Returns how much can be collected there now.</summary>
    public Func<int>? Waiting { get; init; }

    /// <summary>Returns how many messages the player hasn't read. Only the row shows this number, not the sign of the group.</summary>
    public Func<int>? Unread { get; init; }

    /// <summary>Whether there is something new to see or to do. The row shows a quiet dot then.</summary>
    public Func<bool>? HasNews { get; init; }

    /// <summary>Whether somebody has written to the player or waits for an answer. Row and sign of the group then show a red mark.</summary>
    public Func<bool>? HasMessage { get; init; }

    /// <summary>Returns what there is to do, and what can be collected without a choice. The book's first page gathers all of this.</summary>
    public Func<IEnumerable<Deed>>? Deeds { get; init; }

    /// <summary>Returns a few words to show below the name, such as the time that is left; empty for none.</summary>
    public Func<string>? Note { get; init; }

    /// <summary>What it is good for, where there is room to tell: a key like that of the name.</summary>
    public string? About { get; init; }

    /// <summary>Whether its page has a place of its own for it, outside the list.</summary>
    public bool HasOwnPlace { get; init; }

    /// <summary>The template of its row, for an entry that shows more than others. It is made from "hud/row".</summary>
    public string? Row { get; init; }

    public bool IsKnown => (Reached >= AppearsAt || KeepsAll || HasSomething)
        && (Dialog is null || WQUIManager.Instance?.FindDialogWith(Dialog) != null)
        && IsThere?.Invoke() != false;

    public virtual int OpensAt => Level;

    public virtual int Reached => WQLevelManager.CurLevel;

    /// <summary>The picture beside the level that opens it.</summary>
    public virtual string LevelSign => "level-star";

    /// <summary>The key of the text about that level, beside the name.</summary>
    public virtual string LevelText => "Hud_FromLevel";

    public bool IsOpen => Reached >= OpensAt || OpensToo?.Invoke() == true;

    /// <summary>Whether the player began in an older version, where no entry had to wait, and so keeps all of them.</summary>
    public static bool KeepsAll
    {
        get => Prefs.GetInt(EntriesWait) == 0;
        set => Prefs.SetInt(EntriesWait, value ? 0 : 1);
    }

    public static IReadOnlyList<HudEntry> All => Known.Value;

    /// <summary>Whether something can be collected, also what the player has seen and left there.</summary>
    private bool HasSomething => Waiting?.Invoke() > 0 || Deeds?.Invoke().Any() == true;

    public static IEnumerable<HudEntry> In(HudGroup group, HudPlace place) =>
        Known.Value.Where(entry => entry.Group == group && entry.Place.HasFlag(place));

    public static IEnumerable<HudEntry> In(HudGroup group) => Known.Value.Where(entry => entry.Group == group);

    public static HudEntry Find(string name, HudPlace place) =>
        Array.Find(Known.Value, entry => entry.Name == name && entry.Place.HasFlag(place)) ?? throw new ArgumentException($"The HUD has no entry {name}");

    /// <summary>Called when the player has tapped it.</summary>
    public virtual void Choose()
    {
        if (IsOpen)
            Open();
    }

    /// <returns>The dialog, if it opens one.</returns>
    public virtual SceneObject? Open()
    {
        BouncyArrow.Reach(Name);
        if (Opens is null)
            return Dialog is not null && WQUIManager.Instance is { } ui && ui.FindDialogWith(Dialog) is { } template ? ui.OpenDialog(template) : null;
        Opens();
        return null;
    }
}
