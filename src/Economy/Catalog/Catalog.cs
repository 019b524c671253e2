namespace Economy;

/// <summary>What the service sells, and in which currencies and goods it counts.</summary>
public sealed class Catalog
{
    public static readonly Catalog Empty = new([]);

    private readonly Dictionary<string, Item> byCode = [], bySku = [];

    /// <param name="data">The service's answer; a row that can't be read is left out.</param>
    public Catalog(OrderedMap data)
    {
        Source = new OrderedMap(data.Where(static part => part.Key != "player"));
        if (data.GetValueOrDefault("virtual_currency_config") is OrderedMap config)
            Currencies = [.. (config.GetValueOrDefault("codes") as List<object?> ?? []).OfType<string>()];
        // Overrides come first: they stand for the original of the same code.
        foreach (var list in (ReadOnlySpan<string>)["override_items", "original_items"])
            foreach (var row in (data.GetValueOrDefault(list) as List<object?> ?? []).OfType<OrderedMap>())
                if (Item.Read(row, Currencies) is { } item && byCode.TryAdd(item.Code, item))
                    bySku.TryAdd(item.Sku, item);
    }

    /// <summary>Codes in the order in which amounts are listed.</summary>
    public IReadOnlyList<string> Currencies { get; } = [];

    public IReadOnlyCollection<Item> Items => byCode.Values;

    /// <summary>As it came, to be kept.</summary>
    internal OrderedMap Source { get; }

    public Item? ItemByCode(string code) => byCode.GetValueOrDefault(code);

    public Item? ItemBySku(string sku) => bySku.GetValueOrDefault(sku);
}
