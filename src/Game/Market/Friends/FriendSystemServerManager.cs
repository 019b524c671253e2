namespace Shopvane;

/// <summary>The neighbours who live in the game: who of them is a friend, and who would like to be one.</summary>
public class FriendSystemServerManager : SavedComponent
{
    private readonly List<FriendData> dicMyFriends = [], dicInviteFriends = [];
    private float inviteTimer;

    public static FriendSystemServerManager? Instance { get; private set; }

    /// <summary>How many players are recommended at a time.</summary>
    public int Friend_Recommend_Num_Max = 5;

    /// <summary>How many invite the player at a time.</summary>
    public int inviteNum_Min = 1;
    public int inviteNum_Max = 3;

    /// <summary>Seconds between two rounds of invitations.</summary>
    public float inviteDuration = 10f;

    private static List<PlayerConf> Players => MarketConfManager.instance!.lstPlayersConf;

    public override void Attached() => Instance = this;

    public override void Start() => WQEntityChunkManager.LoadAddedEntitiesComplete += BeginWithOneFriend;

    /// <summary>Before there is a place for their cars nobody asks: new players have other things to learn.</summary>
    public override void Update()
    {
        if (!MarketConst.ParkSysUnlock || (inviteTimer += Clock.Delta) < inviteDuration)
            return;
        inviteTimer = 0f;
        SimInvite(Rng.Range(inviteNum_Min, inviteNum_Max + 1));
    }

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= BeginWithOneFriend;

    public void UpdateAllFriend() => Show(FriendSystemManager.FriendList, dicMyFriends.Select(static friend => friend.uid));

    public void UpdateInviteFriend() => Show(FriendSystemManager.InviteRequestList, dicInviteFriends.Select(static friend => friend.uid));

    public void UpdateRecommendFriend() => Show(FriendSystemManager.SearchTempList, Draw(Players.FindAll(IsStranger), Friend_Recommend_Num_Max));

    /// <summary>False for who is no neighbour.</summary>
    /// <param name="initiative">The player asked; neighbours never say no. Else somebody asks the player.</param>
    public bool AddFriend(ulong uid, bool initiative)
    {
        if (Players.Find(player => (ulong)player.uid == uid) is not { } player)
            return false;
        Add(initiative ? dicMyFriends : dicInviteFriends, player.uid);
        return true;
    }

    public void AcceptOneInvite(ulong uid)
    {
        if (RefuseOneInvite(uid))
            AddFriend(uid, true);
    }

    public void AcceptAllInvite()
    {
        foreach (var invitation in dicInviteFriends)
            Add(dicMyFriends, invitation.uid);
        dicInviteFriends.Clear();
        UpdateInviteFriend();
    }

    public bool RefuseOneInvite(ulong uid) => Remove(dicInviteFriends, uid, UpdateInviteFriend);

    public bool DeleteFriend(ulong uid) => Remove(dicMyFriends, uid, UpdateAllFriend);

    public void SimInvite(int inviteNum)
    {
        foreach (var uid in Draw(Players.FindAll(player => player.uid != 0 && IsStranger(player)), inviteNum))
            Add(dicInviteFriends, uid);
        UpdateInviteFriend();
    }

    protected override void Exchange(SavedFields fields)
    {
        fields.Records("Market_MyFriends", dicMyFriends, static (friend, _) => $"{friend.uid}");
        fields.Records("Market_InviteFriends", dicInviteFriends, static (friend, _) => $"{friend.uid}");
    }

    private void BeginWithOneFriend()
    {
        if (dicMyFriends.Count == 0)
            AddFriend(0, true);
        UpdateAllFriend();
    }

    private bool IsStranger(PlayerConf player) => !dicMyFriends.Exists(friend => friend.uid == player.uid);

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
                list.Add(new MarketFriend(true, (ulong)player.uid, player.gender, player.NameInPlayersLanguage, player.headIcon, NeighbourMarket.PraiseLevelOf(player), "", MarketFriendRelation.Friend));
        list.Sort();
        FriendSystemManager.RaiseInviteDatasUpdate();
    }

    /// <summary>Some of them, each once.</summary>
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
