namespace Shopvane;

/// <summary>Something worth doing that a page of the book lists, with what that page pays for it.</summary>
/// <param name="Key">The same on every page that counts the same deed. The book's first page makes one line of them.</param>
/// <param name="Picture">The name of a picture from any art kit.</param>
public sealed record Deed(string Key, string Picture, string Text, int Count, int Goal)
{
    /// <summary>Items or pictures, with their amounts.</summary>
    public IReadOnlyList<(string Item, int Amount)> Rewards { get; init; } = [];

    /// <summary>Collects the rewards, which fly out of the given object; null while the deed isn't done.</summary>
    public Action<SceneObject>? Collect { get; init; }

    /// <summary>Collects the rewards from within a list, if <see cref="Collect"/> would open a window.</summary>
    public Action<SceneObject>? CollectAtOnce { get; init; }

    /// <summary>Leads the player to where it can be done.</summary>
    public Action? Lead { get; init; }

    /// <summary>Returns why it can't be done now, or null. Nobody is led there in the meantime.</summary>
    public Func<Delay?> Delay { get; init; } = static () => null;

    /// <summary>Whether it leads to the next piece of the golden vane.</summary>
    public bool IsOfVane { get; init; }

    /// <summary>One or two lines beside it, for a deed without rewards.</summary>
    public string Hint { get; init; } = "";

    /// <summary>Whether it is the next great thing to save for. It stands above all that can be done today, unless it <see cref="IsFar"/>.</summary>
    public bool IsWish { get; init; }

    /// <summary>Whether it takes more than a few days. Then it stands below what is nearer.</summary>
    public bool IsFar { get; init; }

    public float Progress => Goal == 0 ? 1f : Math.Clamp((float)Count / Goal, 0f, 1f);

    /// <summary>The key of a deed that is counted by <see cref="WQEngineNotifications.DeedDone"/>.</summary>
    public static string KeyOf(DeedKind kind) => "deed_" + kind;
}
