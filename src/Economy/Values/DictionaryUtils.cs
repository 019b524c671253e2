using System.Collections;
using System.Globalization;
using System.Text;

namespace Economy;

/// <summary>Reads JSON in which values may be missing or have another type than agreed.</summary>
public static class DictionaryUtils
{
    public static string? GetString(this OrderedMap? data, string key) => data?.GetValueOrDefault(key) as string;

    /// <returns>Null, and not <paramref name="fallback"/>, for a null that was written.</returns>
    public static string? OptString(this OrderedMap? data, string key, string? fallback) =>
        data is null || !data.TryGetValue(key, out var value) ? fallback : value switch
        {
            null => null,
            string text => text,
            _ => fallback,
        };

    public static bool GetBool(this OrderedMap? data, string key) => data.OptBool(key, false);

    public static bool OptBool(this OrderedMap? data, string key, bool fallback) => data?.GetValueOrDefault(key) switch
    {
        bool isTrue => isTrue,
        string text => text.Equals("true", StringComparison.OrdinalIgnoreCase),
        _ => fallback,
    };

    /// <returns>-1 when the value is missing or no number, 0 when it is null.</returns>
    public static int GetInt(this OrderedMap? data, string key) => data.OptInt(key, data.IsNull(key) ? 0 : -1);

    /// <returns>-1 when the value is missing or no number, 0 when it is null.</returns>
    public static long GetLong(this OrderedMap? data, string key) => data.OptLong(key, data.IsNull(key) ? 0 : -1);

    public static int OptInt(this OrderedMap? data, string key, int fallback) => data.Number(key, fallback, Convert.ToInt32);

    public static long OptLong(this OrderedMap? data, string key, long fallback) => data.Number(key, fallback, Convert.ToInt64);

    public static decimal OptDecimal(this OrderedMap? data, string key, decimal fallback) => data.Number(key, fallback, Convert.ToDecimal);

    /// <returns>The minimum date when the value is no text.</returns>
    /// <exception cref="FormatException">The text is no date.</exception>
    public static DateTime GetDateTime(this OrderedMap? data, string key) =>
        data.GetString(key) is { } text ? DateUtils.DateFromISO8601(text) : DateTime.MinValue;

    /// <exception cref="FormatException">The text is no date.</exception>
    public static DateTime OptDateTime(this OrderedMap? data, string key, DateTime fallback) =>
        data.GetString(key) is { Length: > 0 } text ? DateUtils.DateFromISO8601(text) : fallback;

    /// <summary>Returns the fallback when something can't be read, so that the rest isn't lost as well.</summary>
    public static T? ReadOr<T>(T? fallback, Func<T?> read)
    {
        try
        {
            return read();
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            Log.Warning($"A {typeof(T).Name} can't be read: {e.GetType().Name}");
            return fallback;
        }
    }

    public static OrderedMap? GetDictionary(this OrderedMap? data, string key) => data?.GetValueOrDefault(key) as OrderedMap;

    public static IList? GetList(this OrderedMap? data, string key) => data?.GetValueOrDefault(key) as IList;

    /// <summary>Reads the objects of a list. Whatever else is in the list, or can't be read, is left out.</summary>
    public static List<T> GetRecords<T>(this OrderedMap? data, string key, Func<OrderedMap, T?> read) where T : class =>
        [.. (data.GetList(key)?.OfType<OrderedMap>() ?? []).Select(record => ReadOr(null, () => read(record))).OfType<T>()];

    /// <exception cref="FormatException">A text in it is no number.</exception>
    public static List<long>? GetLongList(this OrderedMap? data, string key) => data.GetList(key) is not { } list ? null : list as List<long> ??
    [
        .. list.Cast<object?>().Select(static value => value switch
        {
            long or int => Convert.ToInt64(value, CultureInfo.InvariantCulture),
            string text => long.Parse(text, CultureInfo.InvariantCulture),
            _ => 0,
        }),
    ];

    public static List<string>? GetStringList(this OrderedMap? data, string key) => data.GetList(key) is not { } list ? null : list as List<string> ??
        [.. list.Cast<object?>().Select(static value => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "")];

    /// <summary>Writes the data for people to read.</summary>
    public static string Print(OrderedMap data) => string.Concat(data.Select(static entry => $"[{entry.Key} = {Print(entry.Value)}]"));

    private static string Print(object? value) => value switch
    {
        null => "NULL",
        OrderedMap map => Print(map),
        IList list => string.Concat(list.Cast<object?>().Select(static one => $"[{Print(one)}]")),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    private static bool IsNull(this OrderedMap? data, string key) => data is not null && data.TryGetValue(key, out var value) && value is null;

    private static T Number<T>(this OrderedMap? data, string key, T fallback, Func<object, IFormatProvider, T> convert)
    {
        if (data?.GetValueOrDefault(key) is not { } value)
            return fallback;
        try
        {
            return convert(value, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            return fallback;
        }
    }
}
