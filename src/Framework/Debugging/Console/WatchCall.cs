namespace Shopvane;

/// <summary>A watched value that is read again each time that it is shown.</summary>
public class WatchCall(string name, Func<object?> read) : WatchVar(name)
{
    public override object? GetValue() => read();
}
