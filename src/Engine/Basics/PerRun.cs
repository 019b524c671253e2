namespace Shopvane.Engine;

/// <summary>
/// A static value that starts afresh with every game in this process. Use it for statics that don't start as plain 0 or null, collections above all:
/// <c>static readonly PerRun&lt;List&lt;X&gt;&gt;</c>. Any thread may read it: a late answer to the last game can arrive while the next one begins.
/// </summary>
public sealed class PerRun<T>(Func<T> make)
{
    private readonly Lock gate = new();
    private volatile int run = -1;
    private T value = default!;

    public T Value
    {
        get
        {
            if (run != Runs.Number)
                Begin();
            return value;
        }
        set
        {
            lock (gate)
                (this.value, run) = (value, Runs.Number);
        }
    }

    private void Begin()
    {
        lock (gate)
            if (run != Runs.Number)
                Value = make();
    }
}
