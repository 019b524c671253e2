namespace Shopvane.Engine;

/// <summary>
/// A JSON object: values by name, in the order in which the names first came. A value is null, bool, long, double, string,
/// <see cref="OrderedMap"/> or a list of values; code may also put other numbers in.
/// </summary>
public class OrderedMap : OrderedDictionary<string, object?>
{
    public OrderedMap() { }

    public OrderedMap(IEnumerable<KeyValuePair<string, object?>> entries) : base(entries) { }
}
