using System.Globalization;

namespace Shopvane;

/// <summary>The list of the player's friends, and how they are added and removed. Every screen with a friend in it asks here.</summary>
public partial class Haoyou
{
    private static readonly PerRun<Dictionary<string, FriendInfo>> friends = new(static () => []);
    private static readonly PerRun<int> Limit = new(static () => 50);

    /// <summary>The game that has asked for the list and waits for the answer.</summary>
    private static WQGameManager? asker;

    /// <summary>Whether something has changed since the list was asked for.</summary>
    private static bool isOld;

    /// <summary>Raised when a new list has come, or when none could be had.</summary>
    public static event Action? FriendsChanged;

    /// <summary>The friends of the last answer by id: first the one whom everybody has, then the others, the highest level first.</summary>
    public static Dictionary<string, FriendInfo> friendInfoDic => friends.Value;

    /// <summary>Friends whom the player hasn't seen in the list yet.</summary>
    public static IEnumerable<FriendInfo> NewFriends =>
        friendInfoDic.Values.Where(static friend => !friend.IsBuiltIn && SocialManager.Instance?.IsSeen((long)friend.Uid) == false);

    /// <summary>Why the list could not be had, in words for the player; null when it could.</summary>
    public static string? Problem { get; private set; }

    private static int MostFriends => Limit.Value;

    /// <summary>Asks the server for the list of friends.</summary>
    public static void RefreshFriends()
    {
        if (WQGameManager.Instance is not { } game)
            return;
        isOld = ReferenceEquals(asker, game);
        if (isOld)
            return;
        asker = game;
        SocialNet.Ask(game, Take, static problem =>
        {
            (asker, Problem) = (null, problem);
            FriendsChanged?.Invoke();
        }, "logic=Friend&type=2");
    }

    /// <param name="failed">Called when nothing has changed. The player knows why.</param>
    public static void AddFriend(Component asker, FriendInfo friend, Action done, Action? failed = null) =>
        Change(asker, friend, Json.ReadMap, "logic=Friend&type=1&fid={0}", "friend_added", () => friendInfoDic.TryAdd(friend.id, friend), done, failed);

    /// <summary>Removes a friend after asking the player. A friend who is a guest on the farm can't be removed.</summary>
    public static void RemoveFriend(Component asker, FriendInfo friend, Action done, Action? failed = null)
    {
        if (HeroManager.Instance?.GetHero(friend.id) != null)
        {
            Tell(GameText.Of("friend_is_guest"));
            return;
        }
        // Any answer but an error means yes.
        Question.Ask(GameText.Of("ui_RemoveFriend"), GameText.Of("ui_RemoveFriendQuestion", friend.name), () => Change(
            asker, friend, static answer => Json.ReadMap(answer) ?? [], "logic=Friend&type=4&fid={0}", "friend_removed",
            () => friendInfoDic.Remove(friend.id), done, failed), isLoss: true);
    }

    /// <summary>The number of another shop, as the player has typed it. If it is none, the player is told so.</summary>
    internal static ulong? ReadNumber(string text)
    {
        if (!ulong.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var id))
            Tell(GameText.Of("invite_number"));
        else if (id == SocialNet.UserID)
            Tell(VLoc.T("Dialogs", "Find_Own") ?? "");
        else
            return id;
        return null;
    }

    internal static void Tell(string text) => ToasterHelper.ShowInfoToaster(text, 1.5f);

    private static void Change(
        Component asker, FriendInfo friend, Func<string, OrderedMap?> read, string form, string news,
        Action change, Action done, Action? failed) =>
        SocialNet.Ask(asker, read, _ =>
        {
            Tell(GameText.Of(news));
            change();
            done();
            RefreshFriends();
        }, problem =>
        {
            Tell(problem);
            failed?.Invoke();
        }, form, friend.id);

    private static void Take(OrderedMap reply)
    {
        (asker, Problem) = (null, null);
        var ripe = (reply.GetValueOrDefault("canSteal") as List<object?> ?? []).Select(static id => $"{id}").ToHashSet();
        var online = new Dictionary<string, OrderedMap>();
        foreach (var one in SavedValue.Records(reply, "online") ?? [])
            online.TryAdd(SavedValue.Read(one, "uid", ""), one);
        Limit.Value = SavedValue.Read(reply, "maxNum", -1);
        friendInfoDic.Clear();
        friendInfoDic[FriendInfo.BuiltInId] = FriendInfo.GetNPCInfo();
        var listed = (SavedValue.Records(reply, "userList") ?? []).Select(user => FriendInfo.Read(user, ripe));
        foreach (var friend in listed.OrderByDescending(static friend => friend.level))
            friendInfoDic.TryAdd(friend.id, online.GetValueOrDefault(friend.id) is not { } seen ? friend : friend with
            {
                online = SavedValue.Read(seen, "online", 0) == 1,
                cid = (uint)SavedValue.Read(seen, "cid", 0),
                eid = (uint)SavedValue.Read(seen, "eid", 0),
            });
        FriendsChanged?.Invoke();
        if (isOld)
            RefreshFriends();
    }
}
