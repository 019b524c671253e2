namespace Shopvane;

/// <summary>An apology with a gift. Its texts are listed by locale, such as "en_US".</summary>
public sealed class WQOopsConfiguration(OrderedMap data)
{
    public int Version { get; } = SavedValue.Read(data, "version", -1);

    /// <summary>Names the apology in our statistics.</summary>
    public string Id { get; } = SavedValue.Read(data, "id", "");

    public OrderedMap Title { get; } = Texts(data, "title");

    public OrderedMap Body { get; } = Texts(data, "body");

    public OrderedMap Button { get; } = Texts(data, "button");

    public string Currency { get; } = SavedValue.Read(data, "currency", "");

    public int Amount { get; } = SavedValue.Read(data, "amount", 0);

    /// <summary>The size of the gift's picture, in percent.</summary>
    public int Scale { get; } = SavedValue.Read(data, "scale", 100);

    /// <summary>Whether it was left for this player alone.</summary>
    public bool IsOwn { get; init; }

    private static OrderedMap Texts(OrderedMap data, string key) => data.GetValueOrDefault(key) as OrderedMap ?? [];
}
