using System.Globalization;

namespace Vap;

/// <summary>Reads the advertising engine's answers tolerantly: what is missing or of another kind leaves the given value.</summary>
public static class VAPJsonUtils
{
    public static object? ObjectFromDictionary(OrderedMap? map, string key) => map?.GetValueOrDefault(key);

    public static object? ObjectFromList(List<object?>? list, int index) => list is not null && index >= 0 && index < list.Count ? list[index] : null;

    public static bool BoolFromObject(OrderedMap? map, string key, bool standard) => ObjectFromDictionary(map, key) switch
    {
        bool value => value,
        string text when text.Equals("true", StringComparison.OrdinalIgnoreCase) => true,
        string text when text.Equals("false", StringComparison.OrdinalIgnoreCase) => false,
        _ => standard,
    };

    public static long IntFromObject(OrderedMap? map, string key, long standard) => ObjectFromDictionary(map, key) switch
    {
        long value => value,
        string text when long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) => value,
        _ => standard,
    };

    public static string? StringFromObject(OrderedMap? map, string key, string? standard = null) => ObjectFromDictionary(map, key) switch
    {
        null => standard,
        string text => text,
        var other => Convert.ToString(other, CultureInfo.InvariantCulture),
    };

    public static List<object?>? ListFromObject(OrderedMap? map, string key) => ObjectFromDictionary(map, key) as List<object?>;

    public static OrderedMap? DictionaryFromObject(OrderedMap? map, string key) => ObjectFromDictionary(map, key) as OrderedMap;

    public static OrderedMap? DictionaryFromArray(List<object?>? list, int index) => ObjectFromList(list, index) as OrderedMap;

    /// <summary>The data of the answer's only call.</summary>
    public static OrderedMap? DataOf(OrderedMap? answer) => DictionaryFromObject(DictionaryFromArray(ListFromObject(answer, "calls"), 0), "data");
}
