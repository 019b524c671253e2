namespace Shopvane;

/// <summary>Runs what other threads post on the game's own thread, once a frame.</summary>
public sealed class WQSynchronizationContext : SynchronizationContext
{
    private readonly Lock lockObj = new();
    private Queue<Action> writeQueue = new(), readQueue = new();

    public override void Post(SendOrPostCallback d, object? state)
    {
        lock (lockObj)
            writeQueue.Enqueue(() => d(state));
    }

    /// <summary>Runs everything that was posted before the call. If an action throws, the rest runs next time, before newer actions.</summary>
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
