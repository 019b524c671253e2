using System.Globalization;

namespace Shopvane;

/// <summary>Typed reads from tables whose keys and values can be anything.</summary>
public static class UntypedCollectionManglers
{
    /// <summary>The value under a key if it is of exactly this type, not of a derived one; else the default.</summary>
    public static T? Get<T>(IDictionary ht, object key) => ht.Contains(key) && ht[key] is { } value && value.GetType() == typeof(T) ? (T)value : default;

    /// <summary>Reads the table under a key. Entries that aren't numbers are left out.</summary>
    /// <param name="valuesAreStrings">Whether the numbers are written as text.</param>
    public static void GetDictionary(IDictionary ht, object key, out SODictionary<float> dictionary, bool valuesAreStrings)
    {
        var read = dictionary = [];
        Fill(ht, key, (name, value) => read[name] = valuesAreStrings ? float.Parse((string)value!, CultureInfo.InvariantCulture) : (float)value!);
    }

    /// <inheritdoc cref="GetDictionary(IDictionary, object, out SODictionary{float}, bool)"/>
    public static void GetDictionary(IDictionary ht, object key, out Dictionary<string, int> dictionary, bool valuesAreStrings)
    {
        var read = dictionary = [];
        Fill(ht, key, (name, value) => read[name] = valuesAreStrings ? int.Parse((string)value!, CultureInfo.InvariantCulture) : (int)(float)value!);
    }

    public static void GetList(IDictionary ht, object key, out List<string?> list)
    {
        list = [];
        foreach (var element in (IList)ht[key]!)
            list.Add((string?)element);
    }

    /// <summary>A number written as text; 0 for everything else.</summary>
    public static int GetInt32FromString(IDictionary? ht, object key) =>
        int.TryParse(TextOf(ht, key), CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <inheritdoc cref="GetInt32FromString"/>
    public static long GetInt64FromString(IDictionary? ht, object key) =>
        long.TryParse(TextOf(ht, key), CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>The entries of a table, each converted when it is reached.</summary>
    public static IEnumerable<KeyValuePair<K, V>> CastKVP<K, V>(IDictionary ht)
    {
        foreach (DictionaryEntry entry in ht)
            yield return new((K)entry.Key, (V)entry.Value!);
    }

    private static string? TextOf(IDictionary? ht, object key) => ht != null && ht.Contains(key) ? ht[key] as string : null;

    private static void Fill(IDictionary ht, object key, Action<string, object?> add)
    {
        foreach (DictionaryEntry entry in (IDictionary)ht[key]!)
        {
            try
            {
                add((string)entry.Key, entry.Value);
            }
            catch (Exception e) when (e is InvalidCastException or FormatException or OverflowException or ArgumentNullException or NullReferenceException)
            {
                // A bad entry is left out, and the others stay.
            }
        }
    }
}
