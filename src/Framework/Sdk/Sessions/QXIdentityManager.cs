namespace QX.Vdk;

/// <summary>Asks our services which player an account belongs to, and links accounts of several networks.</summary>
public static class QXIdentityManager
{
    /// <param name="data">The answer; null when there is none, or when it isn't an object.</param>
    /// <param name="error">The reason why there is none.</param>
    public delegate void QXIdentityManagerCallback(OrderedMap? data, string? error);

    /// <param name="playerId">The player's id; if empty, the service chooses one.</param>
    public static void AssignPlayerIdToQid(string appId, string qid, string playerId, QXIdentityManagerCallback callback) =>
        Ask("PlayerId.assign", callback, ("appId", appId), ("networkId", qid), ("playerId", playerId), ("pseudo", 0L));

    /// <param name="validNetworkSnids">The networks whose accounts are wanted; none for all.</param>
    public static void GetUserPlayerIdsInNetwork(
        IReadOnlyCollection<string> qids, QXIdentityManagerCallback callback,
        IReadOnlyCollection<string>? appIds = null, IReadOnlyCollection<string>? validNetworkSnids = null) =>
        Ask("PlayerId.get", callback, ("networkIds", qids), ("appIds", appIds), ("validNetworkSnids", validNetworkSnids), ("pseudo", 0L));

    /// <inheritdoc cref="GetUserPlayerIdsInNetwork"/>
    public static void GetNetworkIdsForPlayerIds(
        IReadOnlyCollection<string> playerIds, QXIdentityManagerCallback callback, IReadOnlyCollection<string>? validNetworkSnids = null) =>
        Ask("PlayerId.getNetworkIds", callback, ("playerIds", playerIds), ("validNetworkSnids", validNetworkSnids), ("pseudo", 0L));

    public static void RemovePlayerId(string appId, string playerId, QXIdentityManagerCallback callback) =>
        Ask("PlayerId.remove", callback, ("appId", appId), ("playerId", playerId), ("pseudo", 0L));

    /// <summary>Links an account of another network to the player's own.</summary>
    public static void Associate(QXUsersession session, QXIdentityManagerCallback callback)
    {
        var token = new OrderedMap { ["appId"] = session.VliveAppId, ["snId"] = (long)session.SnId, ["userId"] = $"{session.Qid}" };
        if (session.SnId == VDKSNID.Facebook)
            token["session"] = new OrderedMap { ["access_token"] = session.SessionToken, ["user_id"] = session.UserId };
        else if (session.SnId != VDKSNID.GameCenter)
            token["session"] = session.SessionToken;
        Ask("Identities.associate", callback, ("token", token));
    }

    public static void Disassociate(QXIdentityManagerCallback callback) => Ask("Identities.disassociate", callback);

    /// <param name="snids">The networks whose accounts are wanted; none for all.</param>
    public static void GetAllIdentitiesForQid(IReadOnlyCollection<string> qids, IReadOnlyCollection<VDKSNID> snids, QXIdentityManagerCallback callback) =>
        Ask("Identities.get", callback, ("qids", qids), ("snids", snids.Select(static id => (long)id).ToList()));

    /// <summary>Makes a call. Empty arguments aren't sent.</summary>
    private static void Ask(string method, QXIdentityManagerCallback callback, params ReadOnlySpan<(string Name, object? Value)> arguments)
    {
        var sent = new OrderedMap();
        foreach (var (name, value) in arguments)
            if (value is not (null or "" or ICollection { Count: 0 }))
                sent[name] = value is IReadOnlyCollection<string> texts ? texts.ToList() : value;
        DaduClientV2.Singleton.CallImmediate(method, sent, response => callback(response.Map, response.ErrorMessage));
    }
}
