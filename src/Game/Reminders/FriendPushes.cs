namespace Shopvane;

/// <summary>Tells the player's friends how the player is getting on. What happens before the friends are known is told later.</summary>
public sealed partial class FriendPushes : SavedComponent
{
    private const string FriendsKnow = "hasSentFBLoginPN";
    private const long FRIEND_RETURNED_NOTIF_WAIT_PERIOD = 7 * 86400;

    /// <summary>What friends will be told once they are known, at most one message of a kind.</summary>
    private readonly OrderedDictionary<int, Action> pending = [];

    private long unpauseTime;

    /// <summary>The id of the alliance that the player has just joined, until its members are known.</summary>
    private string? joined;

    public override void Start()
    {
        WQLevelManager.LevelUp += OnLevelUp;
        WQEngineNotifications.FriendsDataUpdated += OnFriends;
        WQEngineNotifications.GameDidLoad += NoteReturn;
        WQEventManager.OnPhaseProgress += OnPhaseProgress;
        WQEventManager.OnPhaseComplete += OnPhaseComplete;
        WQGameNotifications.MarketBuyComplete += OnBought;
        AllianceManager.BecameMember += NoteAlliance;
        AllianceManager.CurrentAllianceChanged += TellAllies;
        AllianceManager.KnightSent += TellOfKnight;
        FriendAppendBlobManager.Liked += TellOfLike;
    }

    public override void OnDestroy()
    {
        WQLevelManager.LevelUp -= OnLevelUp;
        WQEngineNotifications.FriendsDataUpdated -= OnFriends;
        WQEngineNotifications.GameDidLoad -= NoteReturn;
        WQEventManager.OnPhaseProgress -= OnPhaseProgress;
        WQEventManager.OnPhaseComplete -= OnPhaseComplete;
        WQGameNotifications.MarketBuyComplete -= OnBought;
        AllianceManager.BecameMember -= NoteAlliance;
        AllianceManager.CurrentAllianceChanged -= TellAllies;
        AllianceManager.KnightSent -= TellOfKnight;
        FriendAppendBlobManager.Liked -= TellOfLike;
    }

    public override void OnApplicationPause(bool paused)
    {
        if (!paused && WQEntityChunkManager.AllEntitiesLoaded)
            NoteReturn();
    }

    protected override void Exchange(SavedFields fields) => unpauseTime = fields.Value("unpauseTime", unpauseTime);

    /// <param name="replacements">Returns the values in the text, as they are when friends are told.</param>
    /// <param name="isMeant">Whether to tell a friend; null for all friends.</param>
    private void Tell(int eventId, string eventName, string key, Func<object[]> replacements, Predicate<SocialFriend>? isMeant = null)
    {
        if (QXMiSocial.AppFriends.Count == 0)
        {
            pending.TryAdd(eventId, () => Tell(eventId, eventName, key, replacements, isMeant));
            return;
        }
        foreach (var friend in QXMiSocial.AppFriends.Values.Where(friend => isMeant?.Invoke(friend) != false))
            NotificationManager.PushNotification(friend.Qid, eventId, VLoc.T2("App", key, replacements()) ?? "", eventName, "");
    }

    private void OnFriends(bool isError)
    {
        if (isError || QXMiSocial.AppFriends.Count == 0)
            return;
        var due = pending.Values.ToList();
        pending.Clear();
        due.ForEach(static tell => tell());
        if (InventoryHelper.GetFlag(FriendsKnow) != 0)
            return;
        InventoryHelper.SetFlag(FriendsKnow, 1);
        Tell(NotificationManager.FRIEND_JOIN_NOTIF_EVENT_ID, "friend_started_playing", "joined_game_notif", () => ["playerName", GameRegister.getPlayerName()]);
    }

    /// <summary>Only tells friends who were at the same level until now.</summary>
    private void OnLevelUp(WQLevelManager manager, ProtoLevel level) => Tell(
        NotificationManager.FRIEND_LEVELUP_NOTIF_EVENT_ID, "friend_level_up", "level_pass_notif",
        () => ["playerName", GameRegister.getPlayerName(), "level", WQLevelManager.CurLevel],
        static friend => Haoyou.friendInfoDic.GetValueOrDefault(friend.PlayerId) is { } known && known.level + 1 == WQLevelManager.CurLevel);

    private void NoteAlliance(string alliance) => joined = alliance;

    private void TellAllies()
    {
        if (joined is null || AllianceManager.CurrentAlliance is not { } alliance || alliance.Id != joined)
            return;
        joined = null;
        Tell(
            NotificationManager.ALLIANCE_JOIN_NOTIF_EVENT_ID, "farm_co-op", "joined_club_notif",
            () => ["friendName", GameRegister.getPlayerName(), "farmClubName", alliance.Name],
            static friend => AllianceManager.IsAllianceMember(friend.PlayerId));
    }

    private void TellOfKnight(string receiver) => Tell(
        NotificationManager.ALLIANCE_SENT_KNIGHT_NOTIF_EVENT_ID, "co-op_farm_hand_sent", "knight_sent_notif",
        () => ["friendName", GameRegister.getPlayerName()],
        friend => friend.PlayerId == receiver);

    private void TellOfLike(long receiver) => Tell(
        NotificationManager.LIKE_PLAYER_NOTIF_EVENT_ID, "liked_player", "like_player_notif",
        () => ["friendName", GameRegister.getPlayerName()],
        friend => friend.PlayerId == $"{receiver}");

    private void NoteReturn()
    {
        var now = WQTime.CurrentUnix();
        if (unpauseTime > 0 && now - unpauseTime >= FRIEND_RETURNED_NOTIF_WAIT_PERIOD)
            Tell(
                NotificationManager.FRIEND_RETURNED_NOTIF_EVENT_ID, "friend_returned", "friend_returned_notif",
                () => ["friendName", GameRegister.getPlayerName()]);
        unpauseTime = now;
        WQGameManager.RequestSaveUserBlob();
    }
}
