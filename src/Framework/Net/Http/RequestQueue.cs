using System.Runtime.CompilerServices;

namespace HTTP;

/// <summary>Limits how many requests run at once. Those of low priority, such as pictures, wait behind the rest and never take the last place.</summary>
internal static class RequestQueue
{
    private const int kMaxSimultaneousRequestsDefault = 4;

    private static readonly Lock queueLockObj = new();

    // Kept for each run: running requests of an earlier game in this process go on, but take no place from those of the new game. The others end with it.
    private static readonly PerRun<StrongBox<int>> active = new(static () => new());
    private static readonly PerRun<Queue<Request>> queuedRequests = new(static () => new()), queuedLowRequests = new(static () => new());

    public static void Enqueue(Request request)
    {
        lock (queueLockObj)
        {
            (request.lowPriority ? queuedLowRequests : queuedRequests).Value.Enqueue(request);
            StartNext();
        }
    }

    private static int MostAtOnce()
    {
        var limit = SavedValue.Read(WQVRuntime.Current, "HTTPRequestMaxThreads", 0);
        return limit < 1 ? kMaxSimultaneousRequestsDefault : limit;
    }

    private static void StartNext()
    {
        var (running, mostAtOnce) = (active.Value, MostAtOnce());
        while (running.Value < mostAtOnce && queuedRequests.Value.TryDequeue(out var next))
            Start(next, running);
        while (running.Value < Math.Max(1, mostAtOnce - 1) && queuedLowRequests.Value.TryDequeue(out var next))
            Start(next, running);
    }

    private static void Start(Request request, StrongBox<int> running)
    {
        running.Value++;
        _ = Background.Run(async () =>
        {
            try
            {
                await request.Perform().ConfigureAwait(false);
            }
            finally
            {
                lock (queueLockObj)
                {
                    running.Value--;
                    StartNext();
                }
                request.Finish();
            }
        });
    }
}
