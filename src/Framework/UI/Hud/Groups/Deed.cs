namespace Shopvane;

/// <summary>Something worth doing that a page of the book knows, with what that page pays for it.</summary>
/// <param name="Key">The same on every page that counts the same deed: they become one line of the book's first page.</param>
/// <param name="Picture">Of any art kit.</param>
public sealed record Deed(string Key, string Picture, string Text, int Count, int Goal)
{
    /// <summary>Items or pictures, with their amounts.</summary>
    public IReadOnlyList<(string Item, int Amount)> Rewards { get; init; } = [];

    /// <summary>Fetches the rewards, which come out of the object given; null while it is not done.</summary>
    public Action<SceneObject>? Collect { get; init; }

    /// <summary>Fetches them from a list, where <see cref="Collect"/> opens a window of its own.</summary>
    public Action? CollectAtOnce { get; init; }

    /// <summary>Shows where it is done.</summary>
    public Action? Lead { get; init; }

    /// <summary>Nobody is led to what can't be done now.</summary>
    public Func<Delay?> Delay { get; init; } = static () => null;

    /// <summary>The key of what is told by <see cref="WQEngineNotifications.DeedDone"/>.</summary>
    public static string KeyOf(DeedKind kind) => "deed_" + kind;

    /// <summary>It leads to the next piece of the golden vane.</summary>
    public bool IsOfVane { get; init; }

    public float Progress => Goal == 0 ? 1f : Math.Clamp((float)Count / Goal, 0f, 1f);
}
