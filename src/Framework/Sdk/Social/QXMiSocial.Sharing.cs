namespace QX.Vdk;

public static partial class QXMiSocial
{
    private const float Done = 100f;

    private static readonly PerRun<Dictionary<VDKSNID, Dictionary<string, float>>> achievements = new(static () => []);
    private static readonly PerRun<Dictionary<string, float>> progress = new(static () => []);

    /// <summary>Brings what friends have sent.</summary>
    /// <param name="complete">Called for each network that has requests, with what takes one away there once it is dealt with.</param>
    public static void GetRequests(Action<IReadOnlyCollection<SocialRequest>, Action<string>> complete)
    {
        foreach (var network in channels.Where(static one => IsConnected(one.Key)).Select(static one => one.Value).OfType<IRequestChannel>().ToList())
            network.GetRequests(requests =>
            {
                if (requests is not null)
                    complete(requests, network.DeleteRequest);
            });
    }

    /// <param name="snuids">Friends by their ids at the network; null lets the player choose there.</param>
    /// <param name="callback">Gets to whom it went; null when nothing was sent.</param>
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

    /// <summary>Tells a story wherever the player is signed in.</summary>
    /// <param name="complete">Gets whether any network took it.</param>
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

    /// <summary>In percent, as last reported.</summary>
    public static float GetProgress(string id) => progress.Value.GetValueOrDefault(id);

    /// <summary>Tells all networks that show achievements. Who begins anew after completing one begins anew there, too.</summary>
    public static void ReportProgress(string id, float newProgress)
    {
        var showToaster = progress.Value.TryGetValue(id, out var before) && before < Done;
        progress.Value[id] = newProgress;
        foreach (var (snid, channel) in channels.ToList())
        {
            if (channel is not IAchievementChannel network)
                continue;
            var known = achievements.Value.TryGetValue(snid, out var table) ? table : achievements.Value[snid] = [];
            if (newProgress <= 0f && known.GetValueOrDefault(id) >= Done)
            {
                known.Clear();
                network.ResetProgress(_ => LoadAchievements(snid));
                continue;
            }
            known[id] = newProgress;
            network.ReportProgress(id, newProgress, showToaster);
        }
    }

    private static void LoadAchievements(VDKSNID snid) =>
        GetInterface<IAchievementChannel>(snid)?.LoadAchievements(loaded => achievements.Value[snid] = new Dictionary<string, float>(loaded));
}
