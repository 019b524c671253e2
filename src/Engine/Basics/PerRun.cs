namespace Shopvane.Engine;

/// <summary>
/// A class-wide value that starts anew with every game of this process. Use it for statics that are no
/// plain 0 or null at the start, collections above all: <c>static readonly PerRun&lt;List&lt;X&gt;&gt;</c>.
/// </summary>
public sealed class PerRun<T>(Func<T> make)
{
    private int run = -1;
    private T value = default!;

    public T Value
    {
        get
        {
            if (run != Runs.Number)
            {
                run = Runs.Number;
                value = make();
            }
            return value;
        }
        set
        {
            run = Runs.Number;
            this.value = value;
        }
    }
}
