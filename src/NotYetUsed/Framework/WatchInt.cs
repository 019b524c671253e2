/*
 * Holds an int that GetValue returns boxed, as an object.
 */
namespace Shopvane;

public class WatchInt(string name) : WatchVar(name)
{
    public int Value { get; set; }

    public override object GetValue() => Value;
}
