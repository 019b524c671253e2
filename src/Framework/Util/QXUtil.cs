using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Shopvane;

/// <summary>Reads typed values from JSON trees, where they may have been written as another kind of number or as text.</summary>
public static class QXUtil
{
    public const int ANON_PASSWORD_SIZE = 32;

    private const string ANON_PASSWORD_CHARS = "0123456789abcdef";

    public static bool GetOrDefault(OrderedMap dict, string key, bool defaultValue) =>
        dict.TryGetValue(key, out var value) ? ToBool(value) : defaultValue;

    public static int GetOrDefault(OrderedMap dict, string key, int defaultValue) =>
        dict.TryGetValue(key, out var value) ? checked((int)ToLong(value)) : defaultValue;

    public static long GetOrDefault(OrderedMap dict, string key, long defaultValue) =>
        dict.TryGetValue(key, out var value) ? ToLong(value) : defaultValue;

    /// <summary>Only the low 32 bits of a long count, because ids are saved with their sign.</summary>
    public static uint GetOrDefault(OrderedMap dict, string key, uint defaultValue) =>
        dict.TryGetValue(key, out var value) ? ToUInt(value) : defaultValue;

    public static float GetOrDefault(OrderedMap dict, string key, float defaultValue) =>
        dict.TryGetValue(key, out var value) ? (float)ToDouble(value) : defaultValue;

    public static double GetOrDefault(OrderedMap dict, string key, double defaultValue) =>
        dict.TryGetValue(key, out var value) ? ToDouble(value) : defaultValue;

    public static string GetOrDefault(OrderedMap dict, string key, string defaultValue) =>
        dict.TryGetValue(key, out var value) ? ToText(value) : defaultValue;

    public static bool? GetNullableBoolean(OrderedMap dict, string key) => dict.TryGetValue(key, out var value) ? ToBool(value) : null;

    public static int? GetNullableInt32(OrderedMap dict, string key) => dict.TryGetValue(key, out var value) ? checked((int)ToLong(value)) : null;

    public static long? GetNullableInt64(OrderedMap dict, string key) => dict.TryGetValue(key, out var value) ? ToLong(value) : null;

    public static uint? GetNullableUInt32(OrderedMap dict, string key) => dict.TryGetValue(key, out var value) ? ToUInt(value) : null;

    public static float? GetNullableSingle(OrderedMap dict, string key) => dict.TryGetValue(key, out var value) ? (float)ToDouble(value) : null;

    public static double? GetNullableDouble(OrderedMap dict, string key) => dict.TryGetValue(key, out var value) ? ToDouble(value) : null;

    /// <summary>Returns a value that must have exactly this type.</summary>
    public static T GetOrThrow<T>(OrderedMap obj, string key)
    {
        if (!obj.TryGetValue(key, out var value))
            throw new InvalidDataException($"Expected argument {key} of type {typeof(T).Name}");
        if (value is T typed)
            return typed;
        if (value is null)
            return typeof(T).IsValueType ? throw new ArgumentNullException(key) : default!;
        throw new InvalidDataException($"Expected argument {key} to have type {typeof(T).Name} but had type {value.GetType().Name}");
    }

    /// <summary>Returns a long, or the one that a text holds.</summary>
    public static long GetOrParseLongOrThrow(OrderedMap obj, string key)
    {
        if (!obj.TryGetValue(key, out var value))
            throw new InvalidDataException($"Expected argument {key} of type Int64 or string.");
        return value switch
        {
            null => throw new ArgumentNullException(key),
            long number => number,
            string text when long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) => number,
            string text => throw new InvalidDataException(
                $"Expected argument {key} to have type Int64 or a parsable string, but was neither. It was type: String with value: {text}"),
            _ => throw new InvalidDataException($"Expected argument {key} to have type Int64 or string, but had type {value.GetType().Name}"),
        };
    }

    /// <summary>A list with elements of one type; null when there is none. An empty list may have been written as an empty object.</summary>
    public static List<T>? GetList<T>(OrderedMap dict, string key) => dict.GetValueOrDefault(key) switch
    {
        null => null,
        List<T> list => list,
        List<object?> values => values.ConvertAll(static value => (T)value!),
        OrderedMap { Count: 0 } => [],
        var other => throw new InvalidCastException($"GetList(\"{key}\") -- Type is actually: {other.GetType().Name}"),
    };

    public static List<OrderedMap>? GetList(OrderedMap dict, string key) => GetList<OrderedMap>(dict, key);

    /// <summary>An object; null when there is none. An empty one may have been written as an empty list.</summary>
    public static OrderedMap? GetDictionary(OrderedMap dict, string key) => dict.GetValueOrDefault(key) switch
    {
        null => null,
        OrderedMap map => map,
        List<object?> { Count: 0 } => [],
        var other => throw new InvalidCastException($"GetDictionary(\"{key}\") -- Type is actually: {other.GetType().Name}"),
    };

    /// <summary>A copy in random order.</summary>
    public static List<T> RandomSortList<T>(List<T> ListT)
    {
        var result = new List<T>(ListT.Count);
        foreach (var item in ListT)
            result.Insert(Rng.Range(0, result.Count + 1), item);
        return result;
    }

    /// <summary>Returns different numbers from minNum up to maxNum, which isn't included.</summary>
    public static List<int> GetRandom(int count, int minNum, int maxNum)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(count, (long)maxNum - minNum);
        var result = new List<int>();
        while (result.Count < count)
        {
            var drawn = Rng.Range(minNum, maxNum);
            if (!result.Contains(drawn))
                result.Add(drawn);
        }
        return result;
    }

    /// <summary>32 digits that depend on the device and the time.</summary>
    public static string GenerateDeviceAndTimeHashGuid()
    {
        var digest = MD5.HashData(Encoding.UTF8.GetBytes(DeviceInfo.Current.Id + Clock.LocalNow.Ticks.ToString(CultureInfo.InvariantCulture)));
        var result = new StringBuilder();
        foreach (var b in digest)
            result.Append(ANON_PASSWORD_CHARS[b & 15]).Append(ANON_PASSWORD_CHARS[b >> 4]);
        return result.ToString();
    }

    /// <summary>32 random digits that can't be guessed.</summary>
    public static string GeneratePsuedoGuid() => RandomNumberGenerator.GetString(ANON_PASSWORD_CHARS, ANON_PASSWORD_SIZE);

    public static string[] GetVersionNumbers() => DeviceInfo.Current.OperatingSystem.Split(' ')[^1].Split('.');

    /// <summary>Returns the part of a range that the list really has.</summary>
    public static List<T> GetRangeSafe<T>(this List<T> source, int startIndex, int count)
    {
        var last = Math.Min((long)startIndex + count - 1, source.Count - 1);
        var first = Math.Max(startIndex, 0);
        return first > last ? [] : source.GetRange(first, (int)last - first + 1);
    }

    private static bool ToBool(object? value) => value switch
    {
        null => false,
        string text => bool.Parse(text),
        _ => Convert.ToBoolean(value, CultureInfo.InvariantCulture),
    };

    /// <summary>Halves are rounded to the even number.</summary>
    private static long ToLong(object? value) => value switch
    {
        null => 0L,
        string text => long.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture),
        _ => Convert.ToInt64(value, CultureInfo.InvariantCulture),
    };

    private static uint ToUInt(object? value) => value is long number ? unchecked((uint)number) : checked((uint)ToLong(value));

    private static double ToDouble(object? value) => value switch
    {
        null => 0.0,
        string text => double.Parse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture),
        _ => Convert.ToDouble(value, CultureInfo.InvariantCulture),
    };

    private static string ToText(object? value) => value switch
    {
        null => "",
        float number => number.ToString("G7", CultureInfo.InvariantCulture),
        double number => number.ToString("G15", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };
}
