namespace QX.Vdk;

/// <summary>Gives access to all social networks. For a player without any, each call ends at once.</summary>
public static partial class QXMiSocial
{
    private static readonly PerRun<Dictionary<VDKSNID, object>> networks = new(static () => []);
    private static readonly PerRun<Dictionary<VDKSNID, SocialLogin>> profiles = new(static () => []);
    private static readonly PerRun<bool> loginAttempted = new(static () => false);

    /// <summary>Counts how often the player has tried to sign in or has signed out.</summary>
    private static readonly PerRun<int> requests = new(static () => 0);

    /// <summary>The request that decided last who is signed in at a network. Answers to earlier ones come too late.</summary>
    private static readonly PerRun<Dictionary<VDKSNID, int>> decisive = new(static () => []);

    /// <summary>The networks that the game can use. The program adds them when it puts the game together.</summary>
    public static Dictionary<VDKSNID, object> channels => networks.Value;

    /// <summary>
    /// Decides whether an account that has signed in belongs to the player here, and reports the
    /// decision. If not set, the account is simply linked to the player.
    /// </summary>
    public static Action<QXUsersession, Action<bool>>? ResolveIdentityConflicts { get; set; }

    /// <summary>The player's name at the network; null if the player isn't signed in there.</summary>
    public static string? PlayerName(VDKSNID snid) => Profile(snid)?.Name;

    public static string? PictureURL(VDKSNID snid) => Profile(snid)?.Picture;

    /// <summary>What the network tells about the player; null if the player isn't signed in there.</summary>
    public static SocialLogin? Profile(VDKSNID snid) => IsConnected(snid) ? profiles.Value.GetValueOrDefault(snid) : null;

    public static bool IsConnected(VDKSNID snid) => QXUsersessionManager.GetSession(snid) is not null;

    /// <summary>Whether the player is certainly not signed in. False until all networks have been asked.</summary>
    public static bool IsNotConnected(VDKSNID snid) => loginAttempted.Value && !IsConnected(snid);

    public static bool AnyChannels() => channels.Keys.Any(IsConnected);

    /// <summary>Whether the player is signed in at a network that knows friends.</summary>
    public static bool AnyFriendChannels() => channels.Any(static one => one.Value is IFriendChannel && IsConnected(one.Key));

    public static T? GetInterface<T>(VDKSNID snid) where T : class => channels.GetValueOrDefault(snid) as T;

    /// <summary>Signs in at every network that remembers the player.</summary>
    public static void Login(Action? done = null) => ForEach<IConnectChannel>((snid, _, next) => Login(snid, null, _ => next()), () =>
    {
        loginAttempted.Value = true;
        done?.Invoke();
    });

    /// <param name="account">Null for the account that the network remembers. Any other account replaces the one that is signed in.</param>
    /// <param name="callback">Gets whether the player is signed in there now. False, too, once another account was signed in or this one signed out.</param>
    public static void Login(VDKSNID snid, SocialAccount? account, Action<bool> callback)
    {
        if (account is null && IsConnected(snid))
        {
            callback(true);
            return;
        }
        if (GetInterface<IConnectChannel>(snid) is not { } network)
        {
            callback(false);
            return;
        }
        var request = ++requests.Value;
        network.Login(account, login =>
        {
            if (login is null || decisive.Value.GetValueOrDefault(snid) > request)
            {
                callback(false);
                return;
            }
            decisive.Value[snid] = request;
            QXUsersessionManager.AddSession(login.Session);
            profiles.Value[snid] = login;
            PopulatePlayerId(login.Session, isKnown =>
            {
                if (!isKnown || !QXUsersessionManager.Holds(login.Session))
                    callback(false);
                else
                    (ResolveIdentityConflicts ?? Connect)(login.Session, isAccepted => Finish(login.Session, isAccepted, callback));
            });
        });
    }

    /// <param name="force">Whether to ask the network even if the game thinks that nobody is signed in.</param>
    public static void Logout(VDKSNID snid, Action? done = null, bool force = false)
    {
        if (!IsConnected(snid) && !force || GetInterface<IConnectChannel>(snid) is not { } network)
        {
            done?.Invoke();
            return;
        }
        decisive.Value[snid] = ++requests.Value;
        network.Logout(() =>
        {
            QXUsersessionManager.ClearSession(snid);
            profiles.Value.Remove(snid);
            achievements.Value.Remove(snid);
            friends.Value.Remove(snid);
            RebuildFriendLists();
            done?.Invoke();
        });
    }

    public static void LogoutExcept(VDKSNID snid)
    {
        foreach (var other in channels.Keys.Where(other => other != snid).ToList())
            Logout(other);
    }

    public static void Pause(bool pause)
    {
        foreach (var network in channels.Values.OfType<IPauseChannel>())
            network.Pause(pause);
    }

    /// <summary>Forgets what is known about the last player's networks, because another player begins.</summary>
    public static void Reset()
    {
        profiles.Value.Clear();
        friends.Value.Clear();
        achievements.Value.Clear();
        progress.Value.Clear();
        RebuildFriendLists();
    }

    private static void PopulatePlayerId(QXUsersession session, Action<bool> callback)
    {
        var qid = $"{session.Qid}";
        PlayerIds.Get([qid], (found, _) =>
        {
            if (found is not null)
                session.PlayerId = found.GetValueOrDefault(qid).Id ?? session.PlayerId;
            callback(found is not null);
        });
    }

    private static void Connect(QXUsersession session, Action<bool> callback) =>
        QXAuth.Connect(session.SnId, (accepted, _, _) => callback(accepted is not null));

    private static void Finish(QXUsersession session, bool isAccepted, Action<bool> callback)
    {
        isAccepted &= QXUsersessionManager.Holds(session);
        session.IsActive = isAccepted;
        if (isAccepted)
        {
            LoadFriends(session.SnId);
            LoadAchievements(session.SnId);
        }
        callback(isAccepted);
    }

    /// <summary>Asks all networks of one kind, and calls back when the last one has answered.</summary>
    private static void ForEach<T>(Action<VDKSNID, T, Action> ask, Action? done) where T : class
    {
        var asked = channels.Where(static one => one.Value is T).ToList();
        var left = asked.Count;
        if (left == 0)
            done?.Invoke();
        foreach (var (snid, network) in asked)
            ask(snid, (T)network, () =>
            {
                if (--left == 0)
                    done?.Invoke();
            });
    }
}
