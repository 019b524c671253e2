namespace QX.Vdk;

public static partial class QXMiSocial
{
    private const float Done = 100f;
    private const string Hidden = "hide";

    private static readonly PerRun<Dictionary<VDKSNID, Dictionary<string, float>>> achievements = new(static () => []);
    private static readonly PerRun<Dictionary<string, float>> progress = new(static () => []);

    /// <summary>
    /// Returns a network's name for an achievement: "hide" for one that it doesn't show, empty for one
    /// that it doesn't have. If not set, all networks use the game's own names.
    /// </summary>
    public static Func<VDKSNID, string, string?>? CommonIdToAchievementId { get; set; }

    /// <summary>Fetches the requests that friends have sent.</summary>
    /// <param name="complete">Called for each network that has requests. Its second argument deletes a request there, once it has been dealt with.</param>
    public static void GetRequests(Action<IReadOnlyCollection<SocialRequest>, Action<string>> complete)
    {
        foreach (var (snid, channel) in channels.ToList())
            if (channel is IRequestChannel network && QXUsersessionManager.GetSession(snid) is { } session)
                network.GetRequests(requests =>
                {
                    if (requests is not null && QXUsersessionManager.Holds(session))
                        complete(requests, network.DeleteRequest);
                });
    }

    /// <param name="snuids">The recipients' ids at the network; null lets the player choose there.</param>
    /// <param name="callback">Gets the recipients; null when nothing was sent.</param>
    public static void SendRequestToFriendsWithSnuids(
        IReadOnlyCollection<string>? snuids, VDKSNID snid, string title, string body, OrderedMap data, Action<IReadOnlyCollection<string>?> callback)
    {
        if (IsConnected(snid) && GetInterface<IRequestChannel>(snid) is { } network && title.Length > 0 && body.Length > 0)
            network.Request(snuids, title, body, data, callback);
        else
            callback(null);
    }

    public static void EnsurePost(VDKSNID snid, Action<bool> callback)
    {
        if (GetInterface<IStoryChannel>(snid) is { } network)
            network.EnsurePost(callback);
        else
            callback(false);
    }

    /// <summary>Publishes a story on every network where the player is signed in.</summary>
    /// <param name="complete">Gets whether any network accepted it.</param>
    public static void PostStory(
        string actionPath, string objectType, string objectPath,
        Action<bool>? complete = null, IReadOnlyDictionary<string, string>? optionalArgs = null)
    {
        var posted = false;
        ForEach<IStoryChannel>((snid, network, next) =>
        {
            if (!IsConnected(snid))
                next();
            else
                network.PostStory(actionPath, objectType, objectPath, optionalArgs, isPosted =>
                {
                    posted |= isPosted;
                    next();
                });
        }, () => complete?.Invoke(posted));
    }

    /// <summary>The last reported progress, in percent.</summary>
    public static float GetProgress(string id) => progress.Value.GetValueOrDefault(id);

    public static bool IsAchievementHidden(string id) => NamesOf(id).Contains(Hidden);

    /// <summary>Whether some network shows the achievement.</summary>
    public static bool IsAchievementSystem(string id) => NamesOf(id).Any(static name => name is not ("" or Hidden));

    /// <summary>Reports progress to all networks that show achievements. If a completed one starts over, the network starts all of them over.</summary>
    public static void ReportProgress(string id, float newProgress)
    {
        var showToaster = progress.Value.TryGetValue(id, out var before) && before < Done;
        progress.Value[id] = newProgress;
        foreach (var (snid, channel) in channels.ToList())
        {
            var name = NameOf(snid, id);
            if (channel is not IAchievementChannel network || name is "" or Hidden)
                continue;
            var known = achievements.Value.TryGetValue(snid, out var table) ? table : achievements.Value[snid] = [];
            if (newProgress <= 0f && known.GetValueOrDefault(name) >= Done)
            {
                known.Clear();
                network.ResetProgress(_ => LoadAchievements(snid));
                continue;
            }
            known[name] = newProgress;
            network.ReportProgress(name, newProgress, showToaster);
        }
    }

    private static string NameOf(VDKSNID snid, string id) => CommonIdToAchievementId is { } map ? map(snid, id) ?? "" : id;

    private static IEnumerable<string> NamesOf(string id) =>
        channels.Where(static one => one.Value is IAchievementChannel).Select(one => NameOf(one.Key, id));

    private static void LoadAchievements(VDKSNID snid)
    {
        var session = QXUsersessionManager.GetSession(snid);
        GetInterface<IAchievementChannel>(snid)?.LoadAchievements(loaded =>
        {
            if (QXUsersessionManager.Holds(session))
                achievements.Value[snid] = new Dictionary<string, float>(loaded);
        });
    }
}
