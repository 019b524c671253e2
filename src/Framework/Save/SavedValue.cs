namespace Shopvane;

/// <summary>Reads values that were saved or came from a server. One that can't be read gets its default, and the others aren't affected.</summary>
internal static class SavedValue
{
    public static int Read(OrderedMap saved, string key, int standard) => Read(saved, key, standard, QXUtil.GetOrDefault);

    public static long Read(OrderedMap saved, string key, long standard) => Read(saved, key, standard, QXUtil.GetOrDefault);

    public static float Read(OrderedMap saved, string key, float standard) => Read(saved, key, standard, QXUtil.GetOrDefault);

    public static double Read(OrderedMap saved, string key, double standard) => Read(saved, key, standard, QXUtil.GetOrDefault);

    public static bool Read(OrderedMap saved, string key, bool standard) => Read(saved, key, standard, QXUtil.GetOrDefault);

    public static string Read(OrderedMap saved, string key, string standard) => Read(saved, key, standard, QXUtil.GetOrDefault);

    /// <summary>The objects in a map or a list; null when there is none.</summary>
    public static List<OrderedMap>? Records(OrderedMap saved, string key)
    {
        IEnumerable<object?>? values = saved.GetValueOrDefault(key) switch
        {
            OrderedMap map => map.Values,
            List<object?> list => list,
            _ => null,
        };
        return values is null ? null : [.. values.OfType<OrderedMap>()];
    }

    private static T Read<T>(OrderedMap saved, string key, T standard, Func<OrderedMap, string, T, T> get)
    {
        try
        {
            return get(saved, key, standard);
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            Log.Error($"The value {key} cannot be read and counts as not given: {e.Message}");
            return standard;
        }
    }
}
