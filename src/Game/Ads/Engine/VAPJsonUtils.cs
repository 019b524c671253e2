using System.Globalization;

namespace Vap;

/// <summary>Reads the advertising engine's answers tolerantly: for anything that is missing or of another kind, it returns the given value.</summary>
public static class VAPJsonUtils
{
    public static object? ObjectFromDictionary(OrderedMap? map, string key) => map?.GetValueOrDefault(key);

    public static object? ObjectFromList(List<object?>? list, int index) => list is not null && index >= 0 && index < list.Count ? list[index] : null;

    public static bool BoolFromValue(object? value, bool standard) => value switch
    {
        bool known => known,
        string text when text.Equals("true", StringComparison.OrdinalIgnoreCase) => true,
        string text when text.Equals("false", StringComparison.OrdinalIgnoreCase) => false,
        _ => standard,
    };

    public static bool BoolFromObject(OrderedMap? map, string key, bool standard) => BoolFromValue(ObjectFromDictionary(map, key), standard);

    public static bool BoolFromArray(List<object?>? list, int index, bool standard) => BoolFromValue(ObjectFromList(list, index), standard);

    public static long IntFromValue(object? value, long standard) => value switch
    {
        long known => known,
        string text when long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var read) => read,
        _ => standard,
    };

    public static long IntFromObject(OrderedMap? map, string key, long standard) => IntFromValue(ObjectFromDictionary(map, key), standard);

    public static long IntFromArray(List<object?>? list, int index, long standard) => IntFromValue(ObjectFromList(list, index), standard);

    public static double DoubleFromValue(object? value, double standard) => value switch
    {
        double known => known,
        string text when double.TryParse(text, CultureInfo.InvariantCulture, out var read) => read,
        _ => standard,
    };

    public static double DoubleFromObject(OrderedMap? map, string key, double standard) => DoubleFromValue(ObjectFromDictionary(map, key), standard);

    public static double DoubleFromArray(List<object?>? list, int index, double standard) => DoubleFromValue(ObjectFromList(list, index), standard);

    public static string? StringFromValue(object? value, string? standard = null) =>
        value is null ? standard : Convert.ToString(value, CultureInfo.InvariantCulture);

    public static string? StringFromObject(OrderedMap? map, string key, string? standard = null) => StringFromValue(ObjectFromDictionary(map, key), standard);

    public static string? StringFromArray(List<object?>? list, int index, string? standard = null) => StringFromValue(ObjectFromList(list, index), standard);

    public static List<object?>? ListFromObject(OrderedMap? map, string key) => ObjectFromDictionary(map, key) as List<object?>;

    public static List<object?>? ListFromArray(List<object?>? list, int index) => ObjectFromList(list, index) as List<object?>;

    public static OrderedMap? DictionaryFromObject(OrderedMap? map, string key) => ObjectFromDictionary(map, key) as OrderedMap;

    public static OrderedMap? DictionaryFromArray(List<object?>? list, int index) => ObjectFromList(list, index) as OrderedMap;

    /// <summary>The data of the answer's only call.</summary>
    public static OrderedMap? DataOf(OrderedMap? answer) => DictionaryFromObject(DictionaryFromArray(ListFromObject(answer, "calls"), 0), "data");
}
