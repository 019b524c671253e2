namespace Economy;

/// <summary>An amount of a currency or a good that comes to the player's account, or leaves it.</summary>
/// <param name="Duration">Seconds, for what is only lent.</param>
public sealed record Adjustment(string Code, long Amount, bool IsCurrency, long Duration = 0)
{
    internal static List<OrderedMap> Write(IEnumerable<Adjustment> adjustments) =>
        [.. adjustments.Select(static one => new OrderedMap { ["code"] = one.Code, ["amount"] = one.Amount, ["currency"] = one.IsCurrency, ["duration"] = one.Duration })];

    internal static List<Adjustment> Read(OrderedMap saved) =>
    [
        .. (saved.GetValueOrDefault("adjustmentRecords") as List<object?> ?? []).OfType<OrderedMap>()
            .Select(static one => new Adjustment($"{one["code"]}", one["amount"] as long? ?? 0, one["currency"] is true, one["duration"] as long? ?? 0)),
    ];

    /// <summary>Currencies come as a list in the order of their codes, goods as single-entry objects.</summary>
    public static List<Adjustment> ReadAll(OrderedMap data, IReadOnlyList<string> currencies)
    {
        var all = new List<Adjustment>();
        var amounts = data.GetValueOrDefault("virtual_currency_adjustments") as List<object?> ?? [];
        for (var i = 0; i < Math.Min(amounts.Count, currencies.Count); i++)
            if (amounts[i] is long and not 0 and var amount)
                all.Add(new Adjustment(currencies[i], amount, true));
        foreach (var good in (data.GetValueOrDefault("good_adjustments") as List<object?> ?? []).OfType<OrderedMap>().Where(static good => good.Count == 1))
            switch (good.GetAt(0))
            {
                case { Value: long count } entry:
                    all.Add(new Adjustment(entry.Key, count, false));
                    break;
                case { Value: OrderedMap more } entry:
                    all.Add(new Adjustment(entry.Key, more.GetValueOrDefault("qty") as long? ?? 0, false, more.GetValueOrDefault("expiry_seconds") as long? ?? 0));
                    break;
            }
        return all;
    }
}
