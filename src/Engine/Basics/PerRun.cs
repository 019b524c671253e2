namespace Shopvane.Engine;

/// <summary>
/// A class-wide value that starts anew with every game of this process. Use it for statics that are no
/// plain 0 or null at the start, collections above all: <c>static readonly PerRun&lt;List&lt;X&gt;&gt;</c>.
/// Any thread may ask: a late answer of the last game comes when the next one begins.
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
