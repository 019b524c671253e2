using System.Runtime.CompilerServices;

namespace HTTP;

/// <summary>Lets only so many requests run at once. Pictures and the like wait behind the rest and never take the last place.</summary>
internal static class RequestQueue
{
    private const int kMaxSimultaneousRequestsDefault = 4;

    private static readonly Lock queueLockObj = new();
    private static readonly Queue<Request> queuedRequests = new(), queuedLowRequests = new();

    // Requests go on when the game begins anew in the same process.
    private static readonly StrongBox<int> active = new();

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
        var limit = MostAtOnce();
        while (active.Value < limit && queuedRequests.TryDequeue(out var next))
            Start(next);
        while (active.Value < Math.Max(1, limit - 1) && queuedLowRequests.TryDequeue(out var next))
            Start(next);
    }

    private static void Start(Request request)
    {
        active.Value++;
        _ = Task.Run(async () =>
        {
            try
            {
                await request.Perform().ConfigureAwait(false);
            }
            finally
            {
                lock (queueLockObj)
                {
                    active.Value--;
                    StartNext();
                }
                request.Finish();
            }
        });
    }
}
