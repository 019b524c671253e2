namespace QX.Vdk;

public static partial class QXMiSocial
{
    public const int kMaxFriendsToCache = 500;

    private const int BatchSize = 50;
    private const string QidsPlace = "qidsMap";

    private static readonly PerRun<Dictionary<VDKSNID, IReadOnlyCollection<SocialFriend>>> friends = new(static () => []);
    private static readonly PerRun<Dictionary<string, SocialFriend>> appFriends = new(static () => []), nonAppFriends = new(static () => []);

    /// <summary>The sessions whose friends are being loaded.</summary>
    private static readonly PerRun<HashSet<QXUsersession>> loading = new(static () => []);

    /// <summary>Friends who play this game, by player id.</summary>
    public static IReadOnlyDictionary<string, SocialFriend> AppFriends => appFriends.Value;

    /// <summary>Friends who don't play this game, by their id at the network.</summary>
    public static IReadOnlyDictionary<string, SocialFriend> NonAppFriends => nonAppFriends.Value;

    public static IEnumerable<SocialFriend> Friends => AppFriends.Values.Concat(NonAppFriends.Values);

    /// <summary>
    /// If set, runs after each change of the lists, and raises <see cref="WQEngineNotifications.FriendsDataUpdated"/> when
    /// it is done. If not, the lists are ready at once.
    /// </summary>
    public static Action? ProcessFriends { get; set; }

    public static bool IsLoadingFriends(VDKSNID snid) => QXUsersessionManager.GetSession(snid) is { } session && loading.Value.Contains(session);

    /// <summary>Loads the friends again, and asks our services which of them play. Ends with <see cref="WQEngineNotifications.FriendsDataUpdated"/>.</summary>
    public static void LoadFriends(VDKSNID snid)
    {
        if (GetInterface<IFriendChannel>(snid) is not { } network || QXUsersessionManager.GetSession(snid) is not { } session || !loading.Value.Add(session))
            return;
        network.Friends(found =>
        {
            if (found is null)
                Finish(null);
            else
                GetQids(snid, [.. found.Select(static friend => friend.UserId)], qids =>
                {
                    if (qids is null)
                    {
                        Finish(null);
                        return;
                    }
                    var known = found.Select(friend => friend with { Qid = qids.GetValueOrDefault(friend.UserId, "") }).ToList();
                    string[] playing = [.. known.Where(static friend => friend is { PlaysGame: true, Qid: not "" }).Select(static friend => friend.Qid)];
                    InBatches<PlayerIds.Entry>("PlayerId.get", playing, static (batch, next) => PlayerIds.Get(batch, (ids, _) => next(ids)), ids =>
                        Finish(ids is null ? null : [.. known.Select(friend => friend with { PlayerId = ids.GetValueOrDefault(friend.Qid).Id ?? "" })]));
                });
        });

        void Finish(IReadOnlyCollection<SocialFriend>? all)
        {
            loading.Value.Remove(session);
            if (!QXUsersessionManager.Holds(session))
                return;
            if (all is null)
            {
                WQEngineNotifications.RaiseFriendsDataUpdatedHandler(error: true);
                return;
            }
            friends.Value[snid] = all;
            RebuildFriendLists();
        }
    }

    /// <summary>Finds the accounts at our services that people of a network have. Answers are kept for good.</summary>
    /// <param name="callback">Gets the accounts by the people's ids, without those who have none; null when there was no answer.</param>
    public static void GetQids(VDKSNID snid, IReadOnlyCollection<string> userIds, Action<IReadOnlyDictionary<string, string>?> callback)
    {
        var kept = Json.ReadMap(Prefs.GetString(QidsPlace)) ?? [];
        var network = kept.GetValueOrDefault($"{(int)snid}") as OrderedMap ?? [];
        string[] missing = [.. userIds.Where(id => !network.ContainsKey(id))];
        InBatches<string>("Qids.map", missing, (batch, next) => AskQids(snid, batch, next), found =>
        {
            if (found is null)
            {
                callback(null);
                return;
            }
            if (found.Count > 0)
            {
                foreach (var (id, qid) in found)
                    network[id] = qid;
                kept[$"{(int)snid}"] = network;
                Prefs.SetString(QidsPlace, Json.Write(kept));
            }
            callback(userIds.Where(network.ContainsKey).Distinct().ToDictionary(static id => id, id => $"{network[id]}"));
        });
    }

    private static void AskQids(VDKSNID snid, string[] userIds, Action<Dictionary<string, string>?> callback) => DaduClientV2.Singleton.CallImmediate(
        "qids.map",
        new OrderedMap { ["fromNetwork"] = $"{(int)snid}", ["uids"] = userIds },
        answer => callback(answer.Map?.Where(static one => one.Value is OrderedMap accounts && accounts.ContainsKey($"{(int)VDKSNID.QX}"))
            .ToDictionary(static one => one.Key, static one => SavedValue.Read((OrderedMap)one.Value!, $"{(int)VDKSNID.QX}", ""))));

    /// <summary>Asks about many ids in several calls at once. If one of them fails, the whole answer is null.</summary>
    private static void InBatches<T>(string method, string[] ids, Action<string[], Action<Dictionary<string, T>?>> ask, Action<Dictionary<string, T>?> done)
    {
        var batches = ids.Chunk(Math.Max(1, SavedValue.Read(WQVRuntime.Current, "DaduBatchLimit" + method, BatchSize))).ToList();
        var (left, hasFailed, all) = (batches.Count, false, new Dictionary<string, T>());
        if (left == 0)
            done(all);
        foreach (var batch in batches)
            ask(batch, found =>
            {
                hasFailed |= found is null;
                foreach (var (id, value) in found ?? [])
                    all[id] = value;
                if (--left == 0)
                    done(hasFailed ? null : all);
            });
    }

    private static void RebuildFriendLists()
    {
        appFriends.Value.Clear();
        nonAppFriends.Value.Clear();
        foreach (var friend in friends.Value.Where(static network => IsConnected(network.Key)).SelectMany(static network => network.Value))
        {
            var (list, key) = friend.PlayerId.Length > 0 ? (appFriends.Value, friend.PlayerId) : (nonAppFriends.Value, friend.UserId);
            if (list.Count <= kMaxFriendsToCache)
                list[key] = friend;
        }
        if (ProcessFriends is { } process)
            process();
        else
            WQEngineNotifications.RaiseFriendsDataUpdatedHandler(error: false);
    }
}
