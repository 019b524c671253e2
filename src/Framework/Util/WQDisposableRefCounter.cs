namespace Shopvane;

/// <summary>A handle that raises a count while it is held. Releasing it twice counts once.</summary>
public sealed class WQDisposableRefCounter : IDisposable
{
    private Action? decrement;

    public WQDisposableRefCounter(Action increment, Action decrement)
    {
        if (increment is null || decrement is null)
            throw new ArgumentNullException(null, "'increment' and 'decrement' must not be null");
        this.decrement = decrement;
        increment();
    }

    public void Dispose()
    {
        decrement?.Invoke();
        decrement = null;
    }
}
