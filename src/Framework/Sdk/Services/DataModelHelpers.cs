using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace QX.Vdk;

/// <summary>Reads the answers of our services.</summary>
internal static class DataModelHelpers
{
    public static bool LoadJsonOrDefault<T>(object? json, [NotNullWhen(true)] out T? obj) where T : class, ILoadJson, new()
    {
        obj = new T();
        try
        {
            if (obj.LoadJson(json))
                return true;
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            Log.Warning($"An answer is no {typeof(T).Name}: {e.Message}");
        }
        obj = null;
        return false;
    }

    public static T? Model<T>(OrderedMap json, string key) where T : class, ILoadJson, new() =>
        LoadJsonOrDefault<T>(json.GetValueOrDefault(key), out var model) ? model : null;

    /// <summary>Null if any element isn't such a model.</summary>
    public static List<T>? ListFromJsonOrDefault<T>(List<object?>? json) where T : class, ILoadJson, new()
    {
        if (json is null)
            return null;
        var list = new List<T>(json.Count);
        foreach (var element in json)
        {
            if (!LoadJsonOrDefault<T>(element, out var model))
                return null;
            list.Add(model);
        }
        return list;
    }

    public static List<T>? Models<T>(OrderedMap json, string key) where T : class, ILoadJson, new() =>
        ListFromJsonOrDefault<T>(QXUtil.GetList<object?>(json, key));

    public static string? Text(OrderedMap json, string key) => json.ContainsKey(key) ? QXUtil.GetOrDefault(json, key, "") : null;

    /// <summary>Converts the values to whole numbers. Halves are rounded to the even one.</summary>
    [return: NotNullIfNotNull(nameof(dict))]
    public static OrderedDictionary<string, long>? ConvertDictionaryValuesToLong(OrderedMap? dict) =>
        dict is null ? null : new(dict.Select(static pair => KeyValuePair.Create(pair.Key, Convert.ToInt64(pair.Value, CultureInfo.InvariantCulture))));

    public static OrderedDictionary<string, long>? Amounts(OrderedMap json, string key) => ConvertDictionaryValuesToLong(QXUtil.GetDictionary(json, key));
}
