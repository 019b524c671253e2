using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>The player's friends, and the way to their farms.</summary>
public class Haoyou : Component
{
    private const float CloudSeconds = 2.5f;

    private static readonly PerRun<Dictionary<string, FriendInfo>> friends = new(static () => []);

    /// <summary>The first child is the template of all cards.</summary>
    public Grid itemGrid;

    public Label friendNum;
    public SceneObject spinnerSun;

    /// <summary>Until the player has told who invited them.</summary>
    public SceneObject inviteBtn;

    /// <summary>Every friend of the last answer, and the one whom everybody has.</summary>
    public static Dictionary<string, FriendInfo> friendInfoDic => friends.Value;

    public override void Start()
    {
        inviteBtn.Active = !InputInviteIdDialog.IsTold;
        itemGrid.Owner.Children[0].Active = false;
        Request_GetMyFriendList();
    }

    [Callable]
    public void OnInvite()
    {
        if (WQUIManager.Instance?.OpenCustomDialog<InputInviteIdDialog>() is { } dialog)
            dialog.Get<WQDialog>()!.CloseDelegate += () => inviteBtn.Alive()?.Active = !InputInviteIdDialog.IsTold;
    }

    /// <summary>Goes to a friend's farm, behind clouds.</summary>
    public static void Visit(FriendInfo friend)
    {
        if (!NeighborVisitManager.VisitsAllowed())
            return;
        NeighborVisitManager.curFriendInfo = friend;
        CloudTransition.yunShow(true, null);
        if (friend.id == FriendInfo.BuiltInId)
            VisitNPCHandle();
        else
            SocialNet.sendWithCheck(VisitFriendHandle, "logic=Access&fid={0}", friend.id);
    }

    /// <summary>The friend whom everybody has needs no server.</summary>
    public static void VisitNPCHandle()
    {
        Remember(BuiltInFarm.Fields(FriendInfo.BuiltInId));
        GoTo(BuiltInFarm.Pack(FriendInfo.BuiltInId));
    }

    /// <summary>The friend's saved game, as many bytes of the answer as its header says; what is ripe there follows.</summary>
    public static void VisitFriendHandle(HTTP.Request? request)
    {
        if (SocialNet.checkRequestForErrors(request, true))
        {
            CloudTransition.yunDispear(CloudSeconds);
            return;
        }
        var response = request!.response!;
        if (!int.TryParse(response.headers.Get("memoryLen"), NumberStyles.None, CultureInfo.InvariantCulture, out var length) || length > response.Bytes.Length)
        {
            GoTo(null);
            return;
        }
        Remember(Json.ReadMap(Encoding.UTF8.GetString(response.Bytes.AsSpan(length))));
        GoTo(length == 0 ? BuiltInFarm.Pack(FriendInfo.BuiltInId) : response.Bytes[..length]);
    }

    private static void Remember(OrderedMap? fields)
    {
        SocialNet.friendEntityDic.Clear();
        foreach (var (key, state) in fields ?? [])
            SocialNet.friendEntityDic[key] = $"{state}";
    }

    private static void GoTo(byte[]? farm)
    {
        if (farm is null || !WQBlobIO.IsWhole(farm) || !new WQBlobIO(WQGameManager.FriendBlobName, false) { CompressedContents = farm }.WriteContentsToLocalStorageImmediate())
        {
            ToasterHelper.ShowInfoToaster(GameText.Of("friend_no_farm"), 1.5f);
            CloudTransition.yunDispear(CloudSeconds);
            return;
        }
        WQUIManager.Instance?.CloseAllDialogs(false);
        NeighborVisitManager.Instance?.DelayedVisit();
    }

    private void Request_GetMyFriendList()
    {
        friendInfoDic.Clear();
        friendInfoDic[FriendInfo.BuiltInId] = FriendInfo.GetNPCInfo();
        ShowCards();
        SocialNet.Ask(this, Response_GetMyFriendList, problem =>
        {
            spinnerSun.Active = false;
            ToasterHelper.ShowInfoToaster(problem, 1.5f);
        }, "logic=Friend&type=2");
    }

    private void Response_GetMyFriendList(OrderedMap reply)
    {
        spinnerSun.Active = false;
        var ripe = (reply.GetValueOrDefault("canSteal") as List<object?> ?? []).Select(static id => $"{id}").ToHashSet();
        var online = (SavedValue.Records(reply, "online") ?? []).Where(static one => SavedValue.Read(one, "online", 0) == 1).Select(static one => SavedValue.Read(one, "uid", "")).ToHashSet();
        foreach (var user in SavedValue.Records(reply, "userList") ?? [])
        {
            var friend = FriendInfo.Read(user, ripe);
            friend = friend with { online = online.Contains(friend.id) };
            friendInfoDic.TryAdd(friend.id, friend);
        }
        friendNum.Text = $"{friendInfoDic.Count} / {SavedValue.Read(reply, "maxNum", "-1")}";
        ShowCards();
    }

    /// <summary>The highest level first, after the friend whom everybody has.</summary>
    private void ShowCards()
    {
        var sorted = friendInfoDic.Values.OrderBy(static f => f.id != FriendInfo.BuiltInId).ThenByDescending(static f => f.level);
        itemGrid.Fill<FriendCard, FriendInfo>(sorted, static (card, friend) => card.Setup(friend));
    }
}
