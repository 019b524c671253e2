/*
 * Holds a bool that GetValue returns boxed, as an object.
 */
namespace Shopvane;

public class WatchBool(string name) : WatchVar(name)
{
    public bool Value { get; set; }

    public override object GetValue() => Value;
}
