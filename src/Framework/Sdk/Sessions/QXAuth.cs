namespace QX.Vdk;

/// <param name="session">Null when there is none.</param>
/// <param name="error">The reason why there is none.</param>
public delegate void QXUsersessionCallback(QXUsersession? session, string? error);

/// <summary>
/// Signs this computer in at our services without asking the player for anything, and links
/// accounts of social networks to the player. Each call ends with one callback.
/// </summary>
public static class QXAuth
{
    private static DaduClientV2 Client => DaduClientV2.Singleton;

    private static string Userkey
    {
        get
        {
            if (QXUserKeyStore.Stored is { } known)
                return known.Userkey;
            // Stored before it is used: if the answer gets lost, the next attempt finds the same account.
            var made = new QXUserKeyStore(Rng.StrongId(), "", 0, null);
            made.Store();
            return made.Userkey;
        }
    }

    /// <summary>Signs in with the last account, or with a new one.</summary>
    public static void Authenticate(QXUsersessionCallback callback)
    {
        if (QXUserKeyStore.Stored is not { Qid: not 0 } known)
        {
            RegisterDevice(Userkey, Check);
            return;
        }
        QXInstalltracker.NetworkMapForUser($"{known.Qid}", VDKSNID.Anonymous);
        // If a service has forgotten the account, the player must not be locked out for ever.
        IssueToken(known, (session, _) =>
        {
            if (session is null)
                RegisterDevice(known.Userkey, Check);
            else
                Check(session, null);
        });

        void Check(QXUsersession? session, string? error)
        {
            if (session is null)
                Finish(null, error);
            else
                EnsurePlayerId(session, Finish);
        }

        void Finish(QXUsersession? session, string? error)
        {
            if (session is null)
                Client.CurrentSessionObject = null;
            callback(session, error);
        }
    }

    /// <summary>Registers again, as after deleting all progress. If that fails, everything stays as it was.</summary>
    public static void DeleteStoredSessions(QXUsersessionCallback callback)
    {
        var previous = Client.CurrentSessionObject;
        RegisterDevice(Userkey, (session, error) =>
        {
            if (session is not null)
                EnsurePlayerId(session, (_, _) => callback(session, null));
            else
            {
                if (previous is not null)
                    QXUsersessionManager.AddSession(previous);
                callback(null, error);
            }
        });
    }

    /// <summary>Links the account that is signed in at a network to the player.</summary>
    /// <param name="callback">Gets the session, and the player that it belonged to before; or null and the reason.</param>
    public static void Connect(VDKSNID snid, Action<QXUsersession?, string?, string?> callback)
    {
        if (Client.CurrentSessionObject is not { PlayerId.Length: > 0 } own)
        {
            callback(null, null, "no anonymous session");
            return;
        }
        if (QXUsersessionManager.GetSession(snid, force: true) is not { Qid: not 0 } session)
        {
            callback(null, null, "no session exists");
            return;
        }
        var before = session.PlayerId;
        if (before == own.PlayerId)
        {
            callback(session, before, null);
            return;
        }
        QXIdentityManager.Associate(session, (data, error) =>
        {
            if (data?.GetValueOrDefault("mappings") is OrderedMap mappings && mappings.ContainsKey($"{own.Qid}"))
                EnsurePlayerId(own, (_, _) =>
                {
                    session.PlayerId = own.PlayerId;
                    callback(session, before, null);
                });
            else
                callback(null, null, error ?? (data is null ? "failed to associate" : $"Error associating snqid: {session.Qid} with {own.Qid}"));
        });
    }

    private static void RegisterDevice(string userkey, QXUsersessionCallback callback) => Ask(
        "auth.registerDevice",
        new OrderedMap { ["snid"] = (long)VDKSNID.Anonymous, ["password"] = userkey },
        callback,
        answer =>
        {
            var (qid, userId) = (SavedValue.Read(answer, "qid", 0L), SavedValue.Read(answer, "userId", ""));
            if (qid == 0 || userId.Length == 0)
                callback(null, "No qid & userId returned from DADU");
            else
                IssueToken(new QXUserKeyStore(userkey, userId, qid, null), callback);
        });

    private static void IssueToken(QXUserKeyStore account, QXUsersessionCallback callback) => Ask(
        "auth.issueToken",
        new OrderedMap { ["appId"] = DeviceInfo.Current.AppId, ["password"] = account.Userkey, ["userId"] = account.UserId, ["qid"] = $"{account.Qid}" },
        callback,
        answer =>
        {
            var session = new QXUsersession(VDKSNID.Anonymous, DeviceInfo.Current.AppId)
            {
                Qid = SavedValue.Read(answer, "qid", 0L),
                UserId = account.UserId,
                SessionToken = SavedValue.Read(answer, "token", ""),
                Expires = SavedValue.Read(answer, "expires", ""),
                PlayerId = account.PlayerId ?? $"{account.Qid}",
            };
            if (session.Qid != account.Qid || session.SessionToken.Length == 0)
            {
                callback(null, "No token returned from DADU");
                return;
            }
            (account with { PlayerId = session.PlayerId }).Store();
            QXUsersessionManager.AddSession(session);
            QXTrack.LogAssociate("snuid_device_mapping", DeviceInfo.Current.Id, new OrderedMap
            {
                ["overrideSnid"] = (long)session.SnId,
                ["client_id"] = QXConstants.ClientId,
                ["qid"] = session.Qid,
                ["kingdom"] = DeviceInfo.Current.AppVersion,
                ["phylum"] = DeviceInfo.Current.OperatingSystem,
                ["class"] = DeviceInfo.Current.Model,
                ["family"] = $"{WQGameManager.PlayerID}",
            });
            callback(session, null);
        });

    /// <summary>Asks which player the account belongs to, and has the service store it if it doesn't know.</summary>
    private static void EnsurePlayerId(QXUsersession session, QXUsersessionCallback callback)
    {
        var qid = $"{session.Qid}";
        PlayerIds.Get([qid], (found, error) =>
        {
            if (found is null)
            {
                callback(null, error ?? "error getting player ids");
                return;
            }
            var known = found.GetValueOrDefault(qid);
            session.PlayerId = known.Id ?? qid;
            if (known is { Id: not null, NeedsAssignment: false })
                Keep(session, callback);
            else
                QXIdentityManager.AssignPlayerIdToQid(session.VliveAppId, qid, session.PlayerId, (data, problem) =>
                {
                    if (data is null)
                        callback(null, problem ?? "Error assigning playerId");
                    else
                        Keep(session, callback);
                });
        });
    }

    private static void Keep(QXUsersession session, QXUsersessionCallback callback)
    {
        QXUsersessionManager.SetPlayerId(session.PlayerId);
        (QXUserKeyStore.Stored! with { PlayerId = session.PlayerId }).Store();
        callback(session, null);
    }

    private static void Ask(string method, OrderedMap arguments, QXUsersessionCallback failed, Action<OrderedMap> done) =>
        Client.Call(new DaduCallV2(method, arguments, response =>
        {
            if (response.Error)
                failed(null, response.ErrorMessage);
            else
                done(response.Map ?? []);
        }) { IsPublic = true }, sendImmediately: true);
}
