namespace QX.Vdk;

internal static class OrderedMapExtensions
{
    /// <summary>Services would take a null for a value.</summary>
    public static OrderedMap WithoutNulls(this OrderedMap map) => new(map.Where(static pair => pair.Value is not null));
}
