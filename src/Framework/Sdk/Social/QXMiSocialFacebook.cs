using System.Globalization;
using System.Text;

namespace QX.Vdk;

/// <summary>
/// The network whose friends and stories are requested over the web. It isn't added by itself, but only by programs for a platform that supports it.
/// </summary>
/// <param name="binding">Signs the player in.</param>
/// <param name="graph">The network's address, which ends with "/". It must begin with https, because tokens are sent there.</param>
public sealed class QXMiSocialFacebook(IFacebookBinding binding, string graph) : IFriendChannel, IRequestChannel, IStoryChannel
{
    private const int FriendsAPage = 50, Retries = 5, FirstError = 400;

    /// <summary>Raised when some friends couldn't be loaded, with the status and text of the answer, or -1 when there was none.</summary>
    public static event Action<int, string>? FacebookFriendsError;

    private static QXUsersession? Session => QXUsersessionManager.GetSession(VDKSNID.Facebook);

    /// <summary>Seconds until a page that failed is requested again.</summary>
    public float Pause { get; init; } = 5f;

    public void Login(SocialAccount? account, Action<SocialLogin?> answer) => binding.Connect(signedIn =>
    {
        if (signedIn is not { Token.Length: > 0 } known)
        {
            WQEngineNotifications.RaiseFacebookLoginAttempted(success: false);
            answer(null);
            return;
        }
        Get("me", [("fields", "id,name,gender,age_range,location")], known.Token, profile =>
        {
            if (profile is null || SavedValue.Read(profile, "id", "") is not { Length: > 0 } id)
            {
                answer(null);
                return;
            }
            QXMiSocial.GetQids(VDKSNID.Facebook, [id], qids =>
            {
                if (qids is null || !long.TryParse(qids.GetValueOrDefault(id), CultureInfo.InvariantCulture, out var qid))
                {
                    answer(null);
                    return;
                }
                WQEngineNotifications.RaiseFacebookLoginAttempted(success: true);
                var session = new QXUsersession(VDKSNID.Facebook, DeviceInfo.Current.AppId)
                {
                    Qid = qid,
                    UserId = id,
                    SessionToken = known.Token,
                    Expires = known.Expires,
                };
                var (age, place) = (profile.GetValueOrDefault("age_range") as OrderedMap ?? [], profile.GetValueOrDefault("location") as OrderedMap ?? []);
                answer(new SocialLogin(session, SavedValue.Read(profile, "name", ""))
                {
                    Gender = SavedValue.Read(profile, "gender", ""), City = SavedValue.Read(place, "name", "").Split(',')[0],
                    MinAge = SavedValue.Read(age, "min", 0), MaxAge = SavedValue.Read(age, "max", 0),
                });
            });
        });
    });

    public void Logout(Action answer) => binding.Disconnect(answer);

    public void Friends(Action<IReadOnlyCollection<SocialFriend>?> answer) => CoroutineHelper.Instance.StartRoutine(FetchFriends(answer));

    public void GetRequests(Action<IReadOnlyCollection<SocialRequest>?> answer)
    {
        if (Session is not { } session)
            answer(null);
        else
            Get($"{Uri.EscapeDataString(session.UserId)}/apprequests", [], session.SessionToken, data =>
                answer(data is null ? null : SavedValue.Records(data, "data")?.ConvertAll(Read)));
    }

    public void DeleteRequest(string requestId)
    {
        if (Session is { } session)
            Send("DELETE", Uri.EscapeDataString(requestId), [], session.SessionToken, static _ => { });
    }

    public void Request(IReadOnlyCollection<string>? friends, string title, string body, OrderedMap data, Action<IReadOnlyCollection<string>?> answer) =>
        binding.SendRequest(
            friends is null ? null : string.Join(',', friends), title, body, Json.Write(data),
            to => answer(to?.Split(',', StringSplitOptions.RemoveEmptyEntries)));

    public void EnsurePost(Action<bool> answer) => binding.AddPermissions("publish_actions", answer);

    public void PostStory(string actionPath, string objectType, string objectPath, IReadOnlyDictionary<string, string>? optionalArgs, Action<bool> answer)
    {
        if (Session is not { } session || actionPath.Length == 0 || objectType.Length == 0 || objectPath.Length == 0)
        {
            answer(false);
            return;
        }
        Get($"{Uri.EscapeDataString(session.UserId)}/permissions", [], session.SessionToken, permissions =>
        {
            if (permissions is null || !(SavedValue.Records(permissions, "data") is [var first, ..] ? first : permissions).ContainsKey("publish_actions"))
            {
                answer(false);
                return;
            }
            var more = (optionalArgs ?? new Dictionary<string, string>()).Select(static one => (one.Key, one.Value));
            Send("POST", actionPath, [(objectType, objectPath), .. more], session.SessionToken, posted =>
                answer(posted.response is { status: < FirstError }));
        });
    }

    /// <summary>Loads the friends page by page. If a page fails for good, the friends that were found so far are the result.</summary>
    private IEnumerator FetchFriends(Action<IReadOnlyCollection<SocialFriend>?> answer)
    {
        var friends = new Dictionary<string, SocialFriend>();
        for (var (offset, failures) = (0, 0); failures <= Retries && Session is { } session;)
        {
            var limit = Math.Max(1, SavedValue.Read(WQVRuntime.Current, "FacebookBatchLimitFriends", FriendsAPage));
            HTTP.Request? reply = null;
            (string, string)[] query = [("limit", $"{limit}"), ("offset", $"{offset}"), ("fields", "id,name,installed")];
            Send("GET", "me/friends", query, session.SessionToken, request => reply = request);
            while (reply is null)
                yield return null;
            var page = ReadMap(reply);
            if (page?.GetValueOrDefault("data") is not List<object?> entries)
            {
                if (++failures > Retries)
                    FacebookFriendsError?.Invoke(reply.response?.status ?? -1, reply.response?.Text ?? "Bad response from facebook");
                yield return Wait.RealSeconds(Pause);
                continue;
            }
            foreach (var entry in entries.OfType<OrderedMap>())
                if (SavedValue.Read(entry, "id", "") is { Length: > 0 } id)
                {
                    var name = SavedValue.Read(entry, "name", "");
                    var picture = $"{graph}{Uri.EscapeDataString(id)}/picture?type=square";
                    friends[id] = new SocialFriend(VDKSNID.Facebook, id, name, picture, PlaysGame: entry.ContainsKey("installed"));
                }
            if ((page.GetValueOrDefault("paging") as OrderedMap)?.ContainsKey("next") != true)
            {
                answer(friends.Values);
                yield break;
            }
            (offset, failures) = (offset + limit, 0);
        }
        answer(friends.Count > 0 ? friends.Values : null);
    }

    private static SocialRequest Read(OrderedMap entry) => new(
        SavedValue.Read(entry, "id", ""),
        entry.GetValueOrDefault("from") is OrderedMap from ? SavedValue.Read(from, "id", "") : "",
        SavedValue.Read(entry, "message", ""),
        Json.ReadMap(entry.GetValueOrDefault("data") as string) ?? [],
        DateTimeOffset.TryParse(SavedValue.Read(entry, "created_time", ""), CultureInfo.InvariantCulture, out var time) ? time.ToUnixTimeSeconds() : 0);

    private static OrderedMap? ReadMap(HTTP.Request request) =>
        request.response is { status: < FirstError } response ? Json.ReadMap(response.Text) : null;

    private void Get(string path, (string, string)[] query, string token, Action<OrderedMap?> answer) =>
        Send("GET", path, query, token, request => answer(ReadMap(request)));

    private void Send(string method, string path, (string Name, string Value)[] values, string token, Action<HTTP.Request> answer)
    {
        var pairs = values.Append(("access_token", token)).Select(static one => $"{Uri.EscapeDataString(one.Item1)}={Uri.EscapeDataString(one.Item2)}");
        var query = string.Join('&', pairs);
        var isPost = method == "POST";
        var request = new HTTP.Request(method, graph + path + (isPost ? "" : "?" + query), isPost ? Encoding.ASCII.GetBytes(query) : null);
        if (isPost)
            request.headers.Set("Content-Type", "application/x-www-form-urlencoded");
        request.Send(answer);
    }
}
