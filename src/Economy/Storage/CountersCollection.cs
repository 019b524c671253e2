using System.Globalization;

namespace Economy;

/// <summary>What the player did, by day and kind.</summary>
internal sealed class CountersCollection
{
    private readonly OrderedDictionary<string, OrderedDictionary<string, int>> days = [];

    /// <summary>Adds up several collections.</summary>
    public CountersCollection(params ReadOnlySpan<CountersCollection> parts)
    {
        foreach (var part in parts)
            Add(part);
    }

    public bool IsEmpty => days.Count == 0;

    public void Add(string name, int value, DateTime date) => Add(date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture), name, value);

    public void Add(CountersCollection others)
    {
        foreach (var (day, totals) in others.days)
            foreach (var (name, value) in totals)
                Add(day, name, value);
    }

    public OrderedMap ToDictionary() => new(days.Select(static day =>
        KeyValuePair.Create(day.Key, (object?)new OrderedMap(day.Value.Select(static one => KeyValuePair.Create(one.Key, (object?)one.Value))))));

    public static CountersCollection FromDictionary(OrderedMap? saved)
    {
        var read = new CountersCollection();
        foreach (var (day, totals) in saved ?? [])
            foreach (var name in (totals as OrderedMap ?? []).Keys)
                read.Add(day, name, (totals as OrderedMap).OptInt(name, 0));
        return read;
    }

    private void Add(string day, string name, int value)
    {
        if (!days.TryGetValue(day, out var totals))
            days[day] = totals = [];
        totals[name] = totals.GetValueOrDefault(name) + value;
    }
}
