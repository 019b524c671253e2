namespace Economy;

/// <summary>Items that belong together.</summary>
public abstract class ItemGroup
{
    public required string Code { get; init; }

    public string? Name { get; init; }

    public string? Description { get; init; }

    public OrderedMap? XData { get; init; }

    public List<Item> OriginalItems { get; } = [];

    public List<Item> OverrideItems { get; } = [];

    /// <summary>All items on offer. A deleted original is among them until an override withdraws it.</summary>
    public IReadOnlyList<Item> Items => Merge(OriginalItems, OverrideItems);

    public void AddItem(Item item) => (item.IsOriginal ? OriginalItems : OverrideItems).Add(item);

    public abstract OrderedMap ToDictionary();

    public override string ToString() => DictionaryUtils.Print(ToDictionary());

    /// <summary>
    /// Newer items replace or withdraw those with the same code. An added item takes the place that was
    /// freed last, because <see cref="Dictionary{TKey,TValue}"/> works that way.
    /// </summary>
    internal static List<Item> Merge(IEnumerable<Item> items, IEnumerable<Item> newer)
    {
        var merged = new Dictionary<string, Item>();
        foreach (var item in items)
            merged[item.Code] = item;
        foreach (var item in newer)
        {
            if (item.IsDeleted)
                merged.Remove(item.Code);
            else
                merged[item.Code] = item;
        }
        return [.. merged.Values];
    }
}
