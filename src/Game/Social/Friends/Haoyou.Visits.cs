using System.Globalization;
using System.Text;

namespace Shopvane;

public partial class Haoyou
{
    private const float CloudSeconds = 2.5f;

    /// <summary>Goes to a friend's farm, behind clouds.</summary>
    public static void Visit(FriendInfo friend)
    {
        if (!NeighborVisitManager.VisitsAllowed())
            return;
        NeighborVisitManager.curFriendInfo = friend;
        CloudTransition.yunShow(true, null);
        if (friend.IsBuiltIn)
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
}
