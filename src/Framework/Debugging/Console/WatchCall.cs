namespace Shopvane;

/// <summary>Asks for the value each time that it is shown.</summary>
public class WatchCall(string name, Func<object?> read) : WatchVar(name)
{
    public override object? GetValue() => read();
}
