namespace Shopvane;

/// <summary>A deed with all the pages on which it counts. The goal that is nearest is shown first, with what it pays, and the others after it.</summary>
public sealed class DeedLine(string key, (HudEntry Page, Deed Deed)[] parts)
{
    private readonly Deed[] due =
    [
        .. parts.Select(static part => part.Deed)
            .GroupBy(static deed => deed.Collect != null ? 0 : Math.Max(1, deed.Goal - deed.Count))
            .MinBy(static same => same.Key)!,
    ];

    public string Key => key;

    public Deed Main => due[0];

    public bool IsReady => Main.Collect != null;

    public float Progress => Main.Progress;

    public bool IsOfVane => parts.Any(static part => part.Deed.IsOfVane);

    public bool IsWish => Main.IsWish;

    public bool IsFar => Main.IsFar;

    public bool IsStory => parts.Any(static part => part.Page.Dialog == nameof(QuestLog));

    /// <summary>The rewards, each kind once, whether a page names the item or its picture.</summary>
    public IEnumerable<(string Item, int Amount)> Rewards =>
        due.SelectMany(static deed => deed.Rewards)
            .GroupBy(static reward => Currency.IconOf(reward.Item))
            .Select(static same => (same.First().Item, same.Sum(static reward => reward.Amount)));

    /// <summary>What coins and gems among the rewards are worth, in coins. Nothing else counts.</summary>
    public long Worth => Rewards.Sum(static reward => (long)reward.Amount * CoinsFor(Currency.IconOf(reward.Item)));

    /// <summary>Tells a goal from the next one in its row, which has the same key.</summary>
    public (string Key, string Text, int Goal) Identity => (key, Main.Text, Main.Goal);

    /// <param name="place">Where the rewards come out.</param>
    /// <param name="isAlone">Whether only this line is collected. Then it may open a window to celebrate.</param>
    public void Collect(SceneObject place, bool isAlone = false)
    {
        foreach (var deed in due)
            if (!isAlone && deed.CollectAtOnce is { } collect)
                collect(place);
            else
                deed.Collect?.Invoke(place);
    }

    private static int CoinsFor(string picture) =>
        picture == Currency.IconOf(InventoryHelper.SoftCurrency) ? 1
            : picture == Currency.IconOf(InventoryHelper.HardCurrency) ? WQLevelManager.CoinsPerGem : 0;
}
