namespace Shopvane;

/// <summary>Keeps track of which neighbours who live in the game are friends, and which would like to be.</summary>
public class FriendSystemServerManager : SavedComponent
{
    private readonly List<FriendData> dicMyFriends = [], dicInviteFriends = [];
    private int askedOn, askedToday;

    /// <summary>How many players are recommended at a time.</summary>
    public int Friend_Recommend_Num_Max = 5;

    /// <summary>How many friend requests neighbours accept in a day.</summary>
    public int Friend_Ask_Num_Max = 2;

    public static FriendSystemServerManager? Instance { get; private set; }

    /// <summary>The numbers of all friends, who are the same on the farm and in the market.</summary>
    public IEnumerable<int> Friends => dicMyFriends.Select(static friend => friend.uid);

    private static List<PlayerConf> Players => MarketConfManager.instance!.lstPlayersConf;

    public override void Attached() => Instance = this;

    public override void Start() => WQEntityChunkManager.LoadAddedEntitiesComplete += BeginWithOneFriend;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= BeginWithOneFriend;

    public void UpdateAllFriend() => Show(FriendSystemManager.FriendList, Friends);

    public void UpdateInviteFriend() => Show(FriendSystemManager.InviteRequestList, dicInviteFriends.Select(static friend => friend.uid));

    public void UpdateRecommendFriend() =>
        Show(FriendSystemManager.SearchTempList, Draw(Players.FindAll(player => IsStranger(player.uid)), Friend_Recommend_Num_Max));

    /// <summary>Asks a neighbour to be a friend. They say yes, but only to a few requests a day.</summary>
    /// <returns>Null for a yes, else the text key of the reason to show to the player.</returns>
    public string? Ask(ulong uid)
    {
        // The player may ask again because no answer has come.
        if (!IsStranger((int)uid))
            return null;
        // A neighbour who has already asked the player needs no new request.
        if (dicInviteFriends.Exists(invitation => (ulong)invitation.uid == uid))
        {
            AcceptOneInvite(uid);
            return null;
        }
        if (OnceADay.IsNewDay(ref askedOn))
            askedToday = 0;
        if (askedToday >= Friend_Ask_Num_Max)
            return "friend_enough";
        if (!AddFriend(uid, initiative: true))
            return "invite_unknown";
        askedToday++;
        return null;
    }

    /// <summary>Adds a friend or an invitation. False when no neighbour has this number.</summary>
    /// <param name="initiative">True makes the neighbour a friend at once; false lets the neighbour ask the player.</param>
    public bool AddFriend(ulong uid, bool initiative)
    {
        if (Players.Find(player => (ulong)player.uid == uid) is not { } player)
            return false;
        Add(initiative ? dicMyFriends : dicInviteFriends, player.uid);
        if (initiative)
        {
            dicInviteFriends.RemoveAll(invitation => invitation.uid == player.uid);
            UpdateAllFriend();
            FriendSystemManager.RaiseFriendsChanged();
        }
        else
            UpdateInviteFriend();
        return true;
    }

    public void AcceptOneInvite(ulong uid)
    {
        if (RefuseOneInvite(uid))
            AddFriend(uid, initiative: true);
    }

    public void AcceptAllInvite()
    {
        foreach (var invitation in dicInviteFriends.ToArray())
            AcceptOneInvite((ulong)invitation.uid);
    }

    public bool RefuseOneInvite(ulong uid) => Remove(dicInviteFriends, uid, UpdateInviteFriend);

    /// <summary>Ends a friendship. Mara, number 0, always stays a friend.</summary>
    public bool DeleteFriend(ulong uid) => uid != 0 && Remove(dicMyFriends, uid, () =>
    {
        UpdateAllFriend();
        FriendSystemManager.RaiseFriendsChanged();
    });

    public bool IsStranger(int uid) => !dicMyFriends.Exists(friend => friend.uid == uid);

    protected override void Exchange(SavedFields fields)
    {
        fields.Records("Market_MyFriends", dicMyFriends, static (friend, _) => $"{friend.uid}");
        fields.Records("Market_InviteFriends", dicInviteFriends, static (friend, _) => $"{friend.uid}");
        askedOn = fields.Value("Market_AskedOn", askedOn);
        askedToday = fields.Value("Market_AskedToday", askedToday);
    }

    private void BeginWithOneFriend()
    {
        if (dicMyFriends.Count == 0)
            AddFriend(0, initiative: true);
        UpdateAllFriend();
        UpdateInviteFriend();
    }

    private static void Add(List<FriendData> list, int uid)
    {
        if (list.Exists(friend => friend.uid == uid))
            return;
        list.Add(new FriendData { uid = uid });
        WQGameManager.RequestSaveUserBlob();
    }

    private static bool Remove(List<FriendData> list, ulong uid, Action show)
    {
        if (list.RemoveAll(friend => (ulong)friend.uid == uid) == 0)
            return false;
        show();
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    private static void Show(List<MarketFriend> list, IEnumerable<int> uids)
    {
        list.Clear();
        foreach (var uid in uids)
            if (MarketConfManager.instance!.GetPlayerConfById(uid) is { } player)
                list.Add(new MarketFriend(
                    isNpc: true, (ulong)player.uid, player.gender, player.NameInPlayersLanguage, player.headIcon,
                    NeighbourMarket.PraiseLevelOf(player), "", MarketFriendRelation.Friend));
        list.Sort();
        FriendSystemManager.RaiseInviteDatasUpdate();
    }

    /// <summary>Picks this many random players, nobody twice.</summary>
    private static IEnumerable<int> Draw(List<PlayerConf> players, int count)
    {
        for (; count > 0 && players.Count > 0; count--)
        {
            var one = Rng.Range(0, players.Count);
            yield return players[one].uid;
            players.RemoveAt(one);
        }
    }
}
