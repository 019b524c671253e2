namespace QX.Vdk;

/// <summary>Counts that are collected here under a key of our services, and delivered in one call.</summary>
public static partial class QXTrack
{
    private static readonly PerRun<Dictionary<string, List<OrderedMap>>> deferredTrackSessions = new(static () => []);

    /// <summary>Requests a key for collecting counts.</summary>
    /// <param name="statsUpdateInterval">Seconds between two counts, as the service should expect them.</param>
    /// <param name="statsFlushInterval">Seconds between two deliveries.</param>
    /// <param name="responseHandler">Gets the key. Not called if there is none.</param>
    public static void InitDeferredTrack(float statsUpdateInterval, float statsFlushInterval, QXTrackResponseHandler? responseHandler) =>
        Ask("track.initDeferredTrack", "", (method, key, error) =>
        {
            if (string.IsNullOrEmpty(key))
                return;
            deferredTrackSessions.Value[key] = [];
            responseHandler?.Invoke(method, key, error);
        }, ("batchUpdateFrequency", statsUpdateInterval), ("batchFlushFrequency", statsFlushInterval));

    public static void AddDeferredTrackLogCount(string deferredTrackSessionId, string counter, OrderedMap values) =>
        Defer(deferredTrackSessionId, "track.logCount", values, ("counter", counter));

    public static void AddDeferredTrackLogCountDetail(string deferredTrackSessionId, OrderedMap values) =>
        Defer(deferredTrackSessionId, "track.logCountDetail", values);

    /// <summary>Delivers everything that was collected. It stays collected until <see cref="ResetDeferredTrack"/>.</summary>
    public static void SetDeferredTrack(string deferredTrackSessionId, QXTrackResponseHandler? responseHandler)
    {
        if (deferredTrackSessions.Value.TryGetValue(deferredTrackSessionId, out var records))
            Ask("track.setDeferredTrack", "", responseHandler, ("batchKey", deferredTrackSessionId), ("batchedTrackCalls", records.ToList()));
    }

    public static void ResetDeferredTrack(string deferredTrackSessionId) =>
        deferredTrackSessions.Value.GetValueOrDefault(deferredTrackSessionId)?.Clear();

    /// <summary>Collects a count. Ignored if the services haven't issued the key.</summary>
    private static void Defer(string sessionId, string name, OrderedMap values, params ReadOnlySpan<(string, object)> arguments)
    {
        if (!deferredTrackSessions.Value.TryGetValue(sessionId, out var records))
            return;
        PreSendHandler?.Invoke(values);
        values.TryAdd("clientId", QXConstants.ClientId);
        values.TryAdd("qid", DaduClientV2.Singleton.CurrentSessionObject?.Qid ?? -1L);
        records.Add(new OrderedMap { ["callback"] = name, ["params"] = Combine(values, arguments) });
    }
}
