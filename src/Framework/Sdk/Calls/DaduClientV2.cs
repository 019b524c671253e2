namespace QX.Vdk;

/// <summary>
/// The client of our services. A call is the name of a method, with arguments. Calls are collected and sent together in one
/// request. Each gets its own result or failure, exactly once: between frames, or at once if there is no network.
/// </summary>
public sealed class DaduClientV2
{
    /// <summary>Seconds between two requests for calls that aren't urgent.</summary>
    public const float DaduRequestFlushInterval = 45f;

    /// <summary>The version of the format of requests and answers.</summary>
    public const string Version = "1.2";

    private const int MAX_CALLS_ONE_BATCH = 100;

    private static readonly PerRun<DaduClientV2> instance = new(static () => new DaduClientV2());

    private List<DaduCallV2> batchedDaduCalls = [];
    private double nextFlush;

    public static DaduClientV2 Singleton => instance.Value;

    /// <summary>The session of the player; null until the player is signed in.</summary>
    public QXUsersession? CurrentSessionObject { get; set; }

    /// <summary>Queues a call for the next request.</summary>
    public void Call(string method, OrderedMap? arguments, DaduResponseCallback? callback = null) =>
        Call(new DaduCallV2(method, arguments, callback), sendImmediately: false);

    /// <summary>Sends a call now, together with all that are waiting.</summary>
    public void CallImmediate(string method, OrderedMap? arguments, DaduResponseCallback? callback = null) =>
        Call(new DaduCallV2(method, arguments, callback), sendImmediately: true);

    public void Call(DaduCallV2 call, bool sendImmediately)
    {
        batchedDaduCalls.Add(call);
        if (sendImmediately)
            CheckInternetConnectionAndFlush();
    }

    /// <summary>Called once a frame.</summary>
    public void Update()
    {
        if (Clock.RealTime < nextFlush)
            return;
        nextFlush = Clock.RealTime + DaduRequestFlushInterval;
        CheckInternetConnectionAndFlush();
    }

    public void CheckInternetConnectionAndFlush()
    {
        if (!WQNetStatus.IsOnline())
        {
            SaveQueuedStatsToNonvolatileStorage();
            return;
        }
        if (CurrentSessionObject is not null)
            batchedDaduCalls.AddRange(OfflineCalls.Load());
        // Sorted out before anything is sent, because callbacks may add new calls.
        var ready = batchedDaduCalls.ToLookup(call => call.CanSendNow(this));
        batchedDaduCalls = [.. ready[false]];
        var limit = Math.Max(1, SavedValue.Read(WQVRuntime.Current, "MaxCallsOneBatch", MAX_CALLS_ONE_BATCH));
        foreach (var group in ready[true].GroupBy(static call => call.IsPublic))
            foreach (var batch in group.Chunk(limit))
                new DaduRequestV2(CountFolding.Fold(batch), group.Key ? null : BuildToken()).Start();
    }

    /// <summary>Call this when the program may end soon, or has no network: events are kept for later, and all other calls fail.</summary>
    public void SaveQueuedStatsToNonvolatileStorage()
    {
        var waiting = batchedDaduCalls.ToLookup(OfflineCalls.Takes);
        batchedDaduCalls = [];
        OfflineCalls.Save([.. waiting[true]]);
        foreach (var call in waiting[false])
            call.Answer(DaduResponse.Offline);
    }

    /// <summary>Tells a service who is asking; null when nobody is signed in.</summary>
    public OrderedMap? BuildToken() => CurrentSessionObject is not { SessionToken.Length: > 0 } session ? null : new OrderedMap
    {
        ["a"] = session.VliveAppId,
        ["n"] = (long)session.SnId,
        ["u"] = session.Qid,
        ["s"] = session.SnId == VDKSNID.Facebook ? new OrderedMap { ["access_token"] = session.SessionToken } : session.SessionToken,
    };
}
