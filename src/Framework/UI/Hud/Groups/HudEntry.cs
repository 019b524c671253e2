namespace Shopvane;

/// <summary>What a feature adds to a group of the HUD, see <see cref="Feature.HudEntries"/>.</summary>
/// <param name="order">Its place in the group, from 1, and so its number key: what opens early comes first, what comes and goes last.</param>
/// <param name="name">Of its object, by which lessons and journeys find it.</param>
/// <param name="sign">A picture of any art kit.</param>
/// <param name="text">"Package:Key", or a key of the language table.</param>
public class HudEntry(HudGroup group, int order, string name, string sign, string text)
{
    private static readonly PerRun<HudEntry[]> Known = new(static () =>
        [.. Feature.All.SelectMany(static feature => feature.HudEntries).OrderBy(static entry => entry.Order)]);

    public HudGroup Group => group;
    public int Order => order;
    public string Name => name;
    public string Sign => sign;
    public string Text => text;

    /// <summary>On which HUDs it stands.</summary>
    public HudPlace Place { get; init; } = HudPlace.Both;

    /// <summary>The player's level that opens it.</summary>
    public int Level { get; init; } = 1;

    /// <summary>The class on the root of the dialog that it opens. Until the game has that dialog, the entry is missing.</summary>
    public string? Dialog { get; init; }

    /// <summary>What it does in place of opening a dialog.</summary>
    public Action? Opens { get; init; }

    /// <summary>For what comes and goes.</summary>
    public Func<bool>? IsThere { get; init; }

    /// <summary>On the map, in UI units from its middle. One without a spot gets one that is free.</summary>
    public Vector2? Spot { get; init; }

    /// <summary>Its picture on the map, if that is not the sign.</summary>
    public string? Drawing { get; init; }

    /// <summary>How much can be taken or answered there now. The book and the people count it on their signs.</summary>
    public Func<int>? Waiting { get; init; }

    /// <summary>What it has to do, and what can be collected there without a choice. The book's first page gathers them all.</summary>
    public Func<IEnumerable<Deed>>? Deeds { get; init; }

    /// <summary>A few words below the name, such as the time that is left; empty for none.</summary>
    public Func<string>? Note { get; init; }

    /// <summary>What it is good for, where there is room to tell: a key as that of its name.</summary>
    public string? About { get; init; }

    /// <summary>Its page has a place of its own for it, outside of the list.</summary>
    public bool HasOwnPlace { get; init; }

    /// <summary>For an entry that shows more than others: a template made of "hud/row".</summary>
    public string? Row { get; init; }

    public bool IsKnown => (Dialog is null || WQUIManager.Instance?.FindDialogWith(Dialog) != null) && IsThere?.Invoke() != false;

    public virtual int OpensAt => Level;

    public virtual int Reached => WQLevelManager.CurLevel;

    /// <summary>Stands beside the level that opens it.</summary>
    public virtual string LevelSign => "level-star";

    /// <summary>The text that tells of that level beside its name.</summary>
    public virtual string LevelText => "Hud_FromLevel";

    public bool IsOpen => Reached >= OpensAt;

    public static IReadOnlyList<HudEntry> All => Known.Value;

    public static IEnumerable<HudEntry> In(HudGroup group, HudPlace place) =>
        Known.Value.Where(entry => entry.Group == group && entry.Place.HasFlag(place));

    public static IEnumerable<HudEntry> In(HudGroup group) => Known.Value.Where(entry => entry.Group == group);

    public static HudEntry Find(string name, HudPlace place) =>
        Array.Find(Known.Value, entry => entry.Name == name && entry.Place.HasFlag(place)) ?? throw new ArgumentException($"The HUD has no entry {name}");

    /// <summary>The player has touched it.</summary>
    public virtual void Choose()
    {
        if (IsOpen)
            Open();
    }

    /// <returns>The dialog, if it opens one.</returns>
    public virtual SceneObject? Open()
    {
        if (Opens is null)
            return Dialog is not null && WQUIManager.Instance is { } ui && ui.FindDialogWith(Dialog) is { } template ? ui.OpenDialog(template) : null;
        Opens();
        return null;
    }
}
