namespace Shopvane;

/// <summary>Actions that run one after another: each calls <see cref="Next"/> when its work is done.</summary>
public sealed class WQAsyncChain
{
    private readonly Queue<Action> actions = new();

    public void Enqueue(Action action) => actions.Enqueue(action);

    public void Next()
    {
        if (actions.TryDequeue(out var action))
            action();
    }
}
