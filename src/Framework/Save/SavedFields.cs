using System.Diagnostics.CodeAnalysis;

namespace Shopvane;

/// <summary>A part of the saved game that is being written, or read if there is something to read from.</summary>
public sealed class SavedFields(OrderedMap? saved = null)
{
    public bool IsReading => saved != null;

    public BlobSaveDictionary Written { get; } = new();

    public static BlobSaveDictionary Write(Action<SavedFields> exchange)
    {
        var fields = new SavedFields();
        exchange(fields);
        return fields.Written;
    }

    /// <param name="standard">Used when the value was never saved or can't be read.</param>
    public int Value(string key, int value, int standard = 0) => saved is null ? Written.Added(key, value) : SavedValue.Read(saved, key, standard);

    public long Value(string key, long value, long standard = 0) => saved is null ? Written.Added(key, value) : SavedValue.Read(saved, key, standard);

    public float Value(string key, float value, float standard = 0f) => saved is null ? Written.Added(key, value) : SavedValue.Read(saved, key, standard);

    public double Value(string key, double value, double standard = 0.0) => saved is null ? Written.Added(key, value) : SavedValue.Read(saved, key, standard);

    public bool Value(string key, bool value, bool standard = false) => saved is null ? Written.Added(key, value) : SavedValue.Read(saved, key, standard);

    public string Value(string key, string value, string standard = "") => saved is null ? Written.Added(key, value) : SavedValue.Read(saved, key, standard);

    /// <summary>The end of a wait, in Unix seconds. If the clock was set back since, the wait is no longer than at its beginning.</summary>
    /// <param name="seconds">How long the wait can be; 0 for a time that must be in the past.</param>
    public long WaitEnd(string key, long end, int seconds)
    {
        end = Value(key, end);
        return IsReading ? WQTime.EndOfWait(end, seconds) : end;
    }

    /// <summary>The end of a wait that can become longer, in Unix seconds. The rest of the wait is saved as well, in case the clock is set back.</summary>
    public long WaitEnd(string key, long end)
    {
        end = Value(key, end);
        var left = Value(key + "Left", Math.Max(0, end - WQTime.CurrentUnix()), long.MaxValue);
        return IsReading ? Math.Min(end, WQTime.CurrentUnix() + Math.Min(left, end)) : end;
    }

    /// <summary>A count for each of many things. Only counts above 0 are read; a table that was never saved stays as it is.</summary>
    [return: NotNullIfNotNull(nameof(counts))]
    public OrderedDictionary<string, int>? Counts(string key, OrderedDictionary<string, int>? counts)
    {
        if (saved != null)
            return Map(key) is { } found ? ReadCounts(found) : counts;
        if (counts is null)
            return null;
        var written = new BlobSaveDictionary();
        foreach (var (thing, count) in counts)
            written.Add(thing, count);
        Written.Add(key, written);
        return counts;
    }

    /// <summary>Texts in their order. A list that was never saved stays as it is.</summary>
    public List<string> Texts(string key, List<string> texts)
    {
        if (saved != null)
            return saved.GetValueOrDefault(key) is List<object?> found ? [.. found.OfType<string>()] : texts;
        Written.Add(key, new BlobSaveList(texts.GetEnumerator()));
        return texts;
    }

    /// <summary>Whole numbers in their order. A list that was never saved stays as it is.</summary>
    public List<int> Numbers(string key, List<int> numbers)
    {
        if (saved != null)
            return saved.GetValueOrDefault(key) is List<object?> found ? [.. found.OfType<long>().Select(static number => (int)number)] : numbers;
        Written.Add(key, new BlobSaveList(numbers.GetEnumerator()));
        return numbers;
    }

    /// <summary>Large numbers, such as those of players. Reading keeps the numbers that the list already holds, and adds the others.</summary>
    public void Numbers(string key, List<long> numbers)
    {
        if (saved != null)
            numbers.AddRange((saved.GetValueOrDefault(key) as List<object?> ?? []).OfType<long>().Except(numbers).ToList());
        else
            Written.Add(key, new BlobSaveList(numbers.GetEnumerator()));
    }

    /// <summary>A time for each of many things, in Unix seconds.</summary>
    public void Times(string key, Dictionary<string, long> times)
    {
        if (saved != null)
        {
            foreach (var thing in Map(key) ?? [])
                times[thing.Key] = thing.Value as long? ?? 0L;
            return;
        }
        var written = new BlobSaveDictionary();
        foreach (var (thing, time) in times)
            written.Add(thing, time);
        Written.Add(key, written);
    }

    /// <summary>Fields within a part of their own; null when it was never saved.</summary>
    public SavedFields? Part(string key)
    {
        if (saved != null)
            return Map(key) is { } part ? new SavedFields(part) : null;
        var written = new SavedFields();
        Written.Add(key, written.Written);
        return written;
    }

    /// <summary>Records in their order. A list that was never saved stays as it is.</summary>
    public void Records<T>(string key, List<T> records) where T : SavedRecord, new()
    {
        if (saved != null)
        {
            ReadRecords(saved, key, records);
            return;
        }
        var written = new BlobSaveList();
        foreach (var record in records)
            written.Add(record.Save());
        Written.Add(key, written);
    }

    /// <summary>Records under names of their own. A list that was never saved stays as it is.</summary>
    /// <param name="name">Makes the name from the record and its position in the list.</param>
    /// <param name="current">Written instead of the list.</param>
    public void Records<T>(string key, List<T> records, Func<T, int, string> name, List<T>? current = null) where T : SavedRecord, new()
    {
        if (saved != null)
        {
            ReadRecords(saved, key, records);
            return;
        }
        var written = new BlobSaveDictionary();
        foreach (var (place, record) in (current ?? records).Index())
            written.Add(name(record, place), record.Save());
        Written.Add(key, written);
    }

    /// <summary>Null for a map that was never saved or is damaged: the rest of the component can still be read.</summary>
    private OrderedMap? Map(string key) => saved!.GetValueOrDefault(key) switch
    {
        OrderedMap map => map,
        // An empty map may have been written as an empty list.
        List<object?> { Count: 0 } => [],
        _ => null,
    };

    private static OrderedDictionary<string, int> ReadCounts(OrderedMap found)
    {
        var counts = new OrderedDictionary<string, int>();
        foreach (var thing in found.Keys)
            if (SavedValue.Read(found, thing, 0) is > 0 and var count)
                counts[thing] = count;
        return counts;
    }

    private static void ReadRecords<T>(OrderedMap saved, string key, List<T> records) where T : SavedRecord, new()
    {
        if (SavedValue.Records(saved, key) is not { } found)
            return;
        records.Clear();
        records.AddRange(found.Select(SavedRecord.Load<T>));
    }
}
