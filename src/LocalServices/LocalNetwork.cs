using System.Globalization;
using System.Net;
using System.Security.Cryptography;
using QX.Vdk;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Stands in for our own social network: it keeps the accounts, and the player's friends there are the neighbours.</summary>
/// <param name="accounts">The accounts at our services, to which those of this network are added.</param>
/// <param name="player">Returns the id of the player on this computer.</param>
public sealed class LocalNetwork(LocalAccounts accounts, Func<string> player)
    : QXMiSocialXorb, IFriendChannel, IRequestChannel, IStoryChannel, IAchievementChannel
{
    private const VDKSNID Network = VDKSNID.QXXorb;
    private const string SignedIn = "NetworkAccount", Session = "session:", Number = "qid", Neighbour = "neighbour";
    private const float PlaysOtherGame = 0.25f;
    private const int Rounds = 100_000, Bytes = 32, FirstAccount = 100_000_000, LastAccount = 1_000_000_000;

    private readonly Dictionary<string, float> achievements = [];

    /// <summary>Requests that neighbours have sent. Features that let them send something add it here.</summary>
    public List<SocialRequest> Requests { get; } = [];

    /// <summary>Requests that the player has sent, and to whom.</summary>
    public List<(IReadOnlyCollection<string> To, OrderedMap Data)> Sent { get; } = [];

    /// <summary>The player's levels as the game has reported them.</summary>
    public List<string> LevelsTold { get; } = [];

    /// <summary>Accounts that are kept here stay on this computer.</summary>
    public override bool IsKnownElsewhere => !ServiceAddresses.Current.ServiceCalls.StartsWith(LocalWebServer.Address, StringComparison.Ordinal);

    /// <summary>Imitates another computer on which the account's owner plays as another player, with a copy of the game as it is now.</summary>
    public void PlayElsewhere(string email, LocalStorage storage)
    {
        if (Read(email) is not { } known)
            throw new FormatException($"Nobody has the account {email}");
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        var saved = new WQBlobIO();
        saved.ReadContentsFromLocalStorageImmediate(decompress: false);
        var other = $"{Rng.Range(FirstAccount, LastAccount)}";
        storage.Keep(other, "v2", Convert.ToBase64String(saved.CompressedContents!));
        accounts.Tie(NumberOf(email, known), Network, other);
    }

    public void AddTo(LocalServiceCalls calls)
    {
        calls.Add("Qids.map", static (arguments, _) =>
        {
            var known = new OrderedMap();
            foreach (var id in (arguments.GetValueOrDefault("uids") as List<object?> ?? []).OfType<string>())
                if (id.StartsWith(Neighbour, StringComparison.Ordinal))
                    known[id] = new OrderedMap { [$"{(int)VDKSNID.QX}"] = id[Neighbour.Length..] };
            return known;
        });
        calls.Add("UserData.getFriendsByApp", static (arguments, _) =>
        {
            var players = new OrderedMap();
            foreach (var app in Enum.GetValues<QXApps>())
                players[$"{(int)app}"] = Asked(arguments)
                    .Where(one => Valley.Luck(one.Id, (int)app, Draw.Likes) < PlaysOtherGame)
                    .Select(static object? (one) => $"{one.Id}")
                    .ToList();
            return players;
        });
        calls.Add("UserData.getUserAttributes", static (arguments, _) =>
        {
            var known = new OrderedMap();
            foreach (var one in Asked(arguments))
                known[$"{one.Id}"] = new OrderedMap
                {
                    ["likely_to_install_shopmob"] = one.Luck(0, Draw.Asks).ToString(CultureInfo.InvariantCulture),
                    ["likelyhood_to_churn_score"] = (1f - one.Pace).ToString(CultureInfo.InvariantCulture),
                    ["lastdate"] = (one.IsHome ? Clock.UtcNow : Clock.UtcNow.Date).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
                };
            return known;
        });
        calls.Add("UserData.setLevel", (arguments, _) =>
        {
            LevelsTold.Add($"{arguments.GetValueOrDefault("level")}");
            return new OrderedMap();
        });
        calls.AddPublic("account.createAndLogin", static arguments =>
            Add(Text(arguments, "email"), Text(arguments, "password"), Text(arguments, "username"))
                ? new OrderedMap()
                : throw new ServiceRefusal("There can't be such an account", "account"));
        calls.AddPublic("account.getOrMigrateAndLogin", static arguments =>
        {
            var email = Text(arguments, "email");
            if (Read(email) is not { } known || !Fits(known, Text(arguments, "password")))
                throw new ServiceRefusal("The address and the password don't fit", "password");
            var number = NumberOf(email, known);
            return new OrderedMap { [Number] = $"{number}", ["token"] = Issue(email, number) };
        });
        calls.Add("Profile.get", static (arguments, _) =>
        {
            var found = new OrderedMap();
            foreach (var qid in (arguments.GetValueOrDefault("qids") as List<object?> ?? []).OfType<string>())
                if (SessionOf(qid) is { } session && Read(Text(session, "email")) is { } known)
                    found[qid] = new OrderedMap { ["firstName"] = WebUtility.HtmlEncode($"{known["name"]}") };
            return found;
        });
        calls.Add("Identities.associate", (arguments, caller) =>
        {
            var token = arguments.GetValueOrDefault("token") as OrderedMap ?? [];
            var account = Text(token, "userId");
            if (SessionOf(account) is not { } session || Text(session, "hash") != LocalAccounts.Hash(Text(token, "session")))
                throw new ServiceRefusal("Nobody is signed in with that account", "session");
            var number = long.Parse(account, CultureInfo.InvariantCulture);
            accounts.Tie(number, Network, player());
            return new OrderedMap { ["mappings"] = new OrderedMap { [$"{caller}"] = number } };
        });
    }

    public override void Login(SocialAccount? account, Action<SocialLogin?> answer)
    {
        if (account is null && !IsRemembered)
            TakeOldAccount();
        base.Login(account, answer);
    }

    public void Friends(Action<IReadOnlyCollection<SocialFriend>?> answer) => App.Post(() => answer(
    [
        .. Valley.Friends.Select(static one => Describe(one, isFriend: true)),
        .. Valley.Strangers.Select(static one => Describe(one, isFriend: false)),
    ]));

    public void GetRequests(Action<IReadOnlyCollection<SocialRequest>?> answer) =>
        App.Post(() => answer([.. Requests, .. (ValleyBook.Instance?.Gifts ?? []).Select(static gift => Describe(gift, gift.Split('|')))]));

    public void DeleteRequest(string requestId)
    {
        Requests.RemoveAll(request => request.Id == requestId);
        ValleyBook.Instance?.TakeAway(requestId);
    }

    public void Request(IReadOnlyCollection<string>? friends, string title, string body, OrderedMap data, Action<IReadOnlyCollection<string>?> answer)
    {
        friends ??= [.. Valley.Friends.Select(IdOf)];
        Sent.Add((friends, data));
        if (data.GetValueOrDefault("type") is "gift_request")
            ValleyPost.Answer(Numbers(friends));
        if (data.GetValueOrDefault("type") is "welcome_gift")
            foreach (var friend in Numbers(friends))
                ValleyBook.Instance?.Promise("welcomed", friend);
        if (data.GetValueOrDefault("type") is "invite")
            ValleyPost.Invite(Numbers(friends));
        App.Post(() => answer(friends));
    }

    public void EnsurePost(Action<bool> answer) => App.Post(() => answer(SocialManager.TellsStories));

    public void PostStory(string actionPath, string objectType, string objectPath, IReadOnlyDictionary<string, string>? optionalArgs, Action<bool> answer)
    {
        if (SocialManager.TellsStories)
            ValleyPost.AnswerStory(objectType);
        App.Post(() => answer(SocialManager.TellsStories));
    }

    public void LoadAchievements(Action<IReadOnlyDictionary<string, float>> answer) => App.Post(() => answer(achievements));

    public void ReportProgress(string id, float progress, bool showToaster) => achievements[id] = progress;

    public void ResetProgress(Action<bool> answer)
    {
        achievements.Clear();
        App.Post(() => answer(true));
    }

    /// <summary>The id by which the network knows a neighbour.</summary>
    internal static string IdOf(Neighbour one) => $"{Neighbour}{one.Id}";

    private static List<ulong> Numbers(IEnumerable<string> friends) =>
        [.. friends.Select(static id => ulong.Parse(id[Neighbour.Length..], CultureInfo.InvariantCulture))];

    /// <summary>
    /// Describes a neighbour for the network, where everybody knows the player. Only friends in the valley are said to play; the others can be invited.
    /// </summary>
    private static SocialFriend Describe(Neighbour one, bool isFriend) => new(Network, IdOf(one), one.Name, PlaysGame: isFriend);

    private static SocialRequest Describe(string gift, string[] parts) => new(
        gift, Neighbour + parts[1], "", new OrderedMap { ["type"] = parts[0], ["count"] = "1", ["source"] = "mobile" }, WQTime.CurrentUnix());

    private static IEnumerable<Neighbour> Asked(OrderedMap arguments) =>
        (arguments.GetValueOrDefault("qids") as List<object?> ?? []).Select(static qid => Valley.Find($"{qid}")).OfType<Neighbour>();

    private static bool Fits(OrderedMap known, string password) =>
        CryptographicOperations.FixedTimeEquals(Hash(password, Convert.FromBase64String($"{known["salt"]}")), Convert.FromBase64String($"{known["hash"]}"));

    private static bool Add(string email, string password, string name)
    {
        if (email.Length == 0 || password.Length == 0 || name.Length == 0 || Read(email) is not null)
            return false;
        var salt = RandomNumberGenerator.GetBytes(Bytes);
        Secrets.Set(Key(email), Json.Write(new OrderedMap
        {
            ["name"] = name,
            ["salt"] = Convert.ToBase64String(salt),
            ["hash"] = Convert.ToBase64String(Hash(password, salt)),
        }));
        return true;
    }

    /// <summary>Creates a token that proves who is signed in, also after a restart.</summary>
    private static string Issue(string email, long number)
    {
        var token = Rng.StrongId();
        Secrets.Set(Session + number, Json.Write(new OrderedMap { ["email"] = email, ["hash"] = LocalAccounts.Hash(token) }));
        return token;
    }

    private static OrderedMap? SessionOf(string number) => Secrets.Get(Session + number) is { } session ? Json.ReadMap(session) : null;

    /// <summary>Signs in an account from an older version, which only kept its address, first as a preference.</summary>
    private static void TakeOldAccount()
    {
        var email = Prefs.GetString(SignedIn) is { Length: > 0 } old ? old : Secrets.Get(SignedIn) ?? "";
        if (email.Length == 0)
            return;
        Prefs.DeleteKey(SignedIn);
        Secrets.Set(SignedIn, "");
        if (Read(email) is not { } known)
            return;
        var number = NumberOf(email, known);
        Remember(email, number, Issue(email, number));
    }

    /// <summary>The account's number. It is drawn when the account is first used.</summary>
    private static long NumberOf(string email, OrderedMap known)
    {
        if (known.GetValueOrDefault(Number) is long number)
            return number;
        known[Number] = number = Rng.Range(FirstAccount, LastAccount);
        Secrets.Set(Key(email), Json.Write(known));
        return number;
    }

    private static OrderedMap? Read(string email) => email.Length > 0 && Secrets.Get(Key(email)) is { } account ? Json.ReadMap(account) : null;

    private static string Text(OrderedMap map, string key) => map.GetValueOrDefault(key) as string ?? "";

    private static string Key(string email) => "account:" + email.ToLowerInvariant();

    private static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, Bytes);
}
