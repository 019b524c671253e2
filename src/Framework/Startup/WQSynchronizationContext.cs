namespace Shopvane;

/// <summary>Brings what other threads post to the game's own thread, once a frame.</summary>
public sealed class WQSynchronizationContext : SynchronizationContext
{
    private readonly Lock lockObj = new();
    private Queue<Action> writeQueue = new(), readQueue = new();

    public override void Post(SendOrPostCallback d, object? state)
    {
        lock (lockObj)
            writeQueue.Enqueue(() => d(state));
    }

    /// <summary>Runs everything posted before the call. What an error leaves behind is run later, before newer work.</summary>
    public void DispatchPendingActions()
    {
        lock (lockObj)
        {
            if (writeQueue.Count == 0)
                return;
            (readQueue, writeQueue) = (writeQueue, readQueue);
        }
        while (readQueue.TryDequeue(out var action))
            action();
    }
}
