namespace Shopvane;

/// <summary>Who likes whom, whom the player has seen, and whom the player has asked lately.</summary>
public partial class SocialManager
{
    private const long kRequestLifetimeSeconds = 14 * WQTime.DAY, Cooldown = 18 * WQTime.HOUR;

    private readonly List<long> _friendsWhoLikeMe = [], _friendsILike = [], _seenAppFriends = [];
    private readonly Dictionary<RequestType, Dictionary<string, long>> _friendRequestTimestamps =
        Enum.GetValues<RequestType>().ToDictionary(static kind => kind, static _ => new Dictionary<string, long>());

    private readonly HashSet<long> _friendVisits = [];

    public bool PromptedForPermission { get; private set; }

    public int NumFriendsWhoLikeMe => _friendsWhoLikeMe.Count;

    private static long SeedCooldown => WQTime.HOUR * ExperimentManager.GetExperimentVariant("shopm_customfbmfs_gift_cooldown") switch
    {
        4 => 3,
        3 => 6,
        2 => 9,
        _ => 12,
    };

    public bool AddFriendWhoLikesMe(long playerID) => Add(_friendsWhoLikeMe, playerID);

    public bool RemoveFriendWhoLikesMe(long playerID) => Remove(_friendsWhoLikeMe, playerID);

    public bool AddLikedFriend(long playerId) => Add(_friendsILike, playerId);

    public bool RemoveLikedFriend(long playerId) => Remove(_friendsILike, playerId);

    public bool IsLiked(long playerId) => _friendsILike.Contains(playerId);

    public bool IsSeen(long playerId) => _seenAppFriends.Contains(playerId);

    /// <returns>Whether it is the first visit since the program was started.</returns>
    public bool SaveFriendVisit(long playerID) => _friendVisits.Add(playerID);

    public void MarkAppFriendAsSeen(long playerId) => Add(_seenAppFriends, playerId);

    public void SetFriendRequestTime(string id, RequestType kind)
    {
        _friendRequestTimestamps[kind][id] = WQTime.CurrentUnix();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>When the player last asked this friend, in Unix seconds; -1 if that wasn't in the last two weeks.</summary>
    public long GetFriendRequestTime(string id, RequestType kind) =>
        _friendRequestTimestamps[kind].TryGetValue(id, out var time) && !IsOutdatedTimestamp(time, kRequestLifetimeSeconds) ? time : -1L;

    /// <summary>Whether the player may ask this friend again.</summary>
    public bool IsFriendRequestOutdated(string id, RequestType kind) =>
        IsOutdatedTimestamp(GetFriendRequestTime(id, kind), kind is RequestType.SendSpeedSeed or RequestType.RequestSpeedSeed ? SeedCooldown : Cooldown);

    public int GetRequestedFriendCount(long start, long end, RequestType kind) =>
        _friendRequestTimestamps[kind].Values.Count(time => time >= start && time <= end);

    protected override void Exchange(SavedFields fields)
    {
        fields.Numbers("friendsWhoLikeMe", _friendsWhoLikeMe);
        fields.Numbers("friendsILike", _friendsILike);
        fields.Numbers("seenAppFriends", _seenAppFriends);
        PromptedForPermission = fields.Value("promptedForPermission", PromptedForPermission);
        if (fields.Part("friendRequestTimestamps") is not { } requests)
            return;
        foreach (var (kind, times) in _friendRequestTimestamps)
        {
            foreach (var old in times.Where(static request => IsOutdatedTimestamp(request.Value, kRequestLifetimeSeconds)).ToList())
                times.Remove(old.Key);
            requests.Times($"{kind}", times);
        }
    }

    private static bool IsOutdatedTimestamp(long time, long interval) => WQTime.CurrentUnix() is var now && (now - time > interval || time > now);

    private static bool Add(List<long> list, long id) => !list.Contains(id) && Changed(() => list.Add(id));

    private static bool Remove(List<long> list, long id) => list.Contains(id) && Changed(() => list.Remove(id));

    private static bool Changed(Action change)
    {
        change();
        WQGameManager.RequestSaveUserBlob();
        return true;
    }
}
