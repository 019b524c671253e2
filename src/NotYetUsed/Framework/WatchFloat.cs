/*
 * Holds a float that GetValue returns boxed, as an object.
 */
namespace Shopvane;

public class WatchFloat(string name) : WatchVar(name)
{
    public float Value { get; set; }

    public override object GetValue() => Value;
}
