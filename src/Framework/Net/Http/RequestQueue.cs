using System.Runtime.CompilerServices;

namespace HTTP;

/// <summary>Lets only so many requests run at once. Pictures and the like wait behind the rest and never take the last place.</summary>
internal static class RequestQueue
{
    private const int kMaxSimultaneousRequestsDefault = 4;

    private static readonly Lock queueLockObj = new();
    private static readonly Queue<Request> queuedRequests = new(), queuedLowRequests = new();

    // Requests go on when the game begins anew in the same process, and take no place from those of the new one.
    private static readonly PerRun<StrongBox<int>> active = new(static () => new());

    public static void Enqueue(Request request)
    {
        lock (queueLockObj)
        {
            (request.lowPriority ? queuedLowRequests : queuedRequests).Enqueue(request);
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
        while (running.Value < mostAtOnce && queuedRequests.TryDequeue(out var next))
            Start(next, running);
        while (running.Value < Math.Max(1, mostAtOnce - 1) && queuedLowRequests.TryDequeue(out var next))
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
