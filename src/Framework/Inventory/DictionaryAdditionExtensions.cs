namespace Shopvane;

/// <summary>Adds counts into maps of counts.</summary>
public static class DictionaryAdditionExtensions
{
    public static void AddWith<TKey>(this IDictionary<TKey, int> map, TKey key, int amount) where TKey : notnull =>
        map[key] = (map.TryGetValue(key, out var count) ? count : 0) + amount;

    public static void AddWith<TKey>(this IDictionary<TKey, int> map, IEnumerable<KeyValuePair<TKey, int>> pairs) where TKey : notnull
    {
        foreach (var (key, amount) in pairs)
            map.AddWith(key, amount);
    }
}
