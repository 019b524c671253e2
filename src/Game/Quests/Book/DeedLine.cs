namespace Shopvane;

/// <summary>A deed with all the pages on which it counts. What is left to do for some of them is told once the others have paid.</summary>
public sealed class DeedLine(string key, (HudEntry Page, Deed Deed)[] parts)
{
    private readonly Deed[] due = [.. parts.Select(static part => part.Deed).Where(deed => deed.Collect != null || !Array.Exists(parts, static part => part.Deed.Collect != null))];

    public string Key => key;

    /// <summary>The one with the most left to do speaks for all: with it everything is paid.</summary>
    public Deed Main => due.MaxBy(static deed => deed.Goal - deed.Count)!;

    public bool IsReady => Main.Collect != null;

    /// <summary>Of the one that is farthest.</summary>
    public float Progress => due.Max(static deed => deed.Progress);

    public bool IsOfVane => parts.Any(static part => part.Deed.IsOfVane);

    public bool IsStory => parts.Any(static part => part.Page.Dialog == nameof(QuestLog));

    public IEnumerable<(string Item, int Amount)> Rewards =>
        due.SelectMany(static deed => deed.Rewards).GroupBy(static reward => reward.Item).Select(static same => (same.Key, same.Sum(static reward => reward.Amount)));

    /// <param name="place">Where the rewards come out.</param>
    /// <param name="isAlone">Then it may have a window to celebrate in; not among others in one press.</param>
    public void Collect(SceneObject place, bool isAlone = false)
    {
        foreach (var deed in due)
            if (!isAlone && deed.CollectAtOnce is { } collect)
                collect();
            else
                deed.Collect?.Invoke(place);
    }

    /// <summary>The same for one and the next of a row of goals only if both look the same.</summary>
    public (string Key, string Text, int Goal) Identity => (key, Main.Text, Main.Goal);
}
