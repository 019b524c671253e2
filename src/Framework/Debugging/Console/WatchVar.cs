namespace Shopvane;

/// <summary>A value that the console shows while it changes.</summary>
public abstract class WatchVar
{
    protected WatchVar(string name)
    {
        Name = name;
        WQDebugConsole.RegisterWatchVar(name, this);
    }

    public string Name { get; set; } = "Default WatchVar";

    public abstract object? GetValue();
}
