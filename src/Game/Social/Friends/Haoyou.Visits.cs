using System.Globalization;
using System.Text;

namespace Shopvane;

public partial class Haoyou
{
    private const float CloudSeconds = 2.5f;

    /// <summary>Goes to a friend's farm behind clouds; from the market, by way of the player's own farm.</summary>
    public static void Visit(FriendInfo friend)
    {
        if (OnTheFarm.IsFar)
        {
            OnTheFarm.Go(() => Visit(friend));
            return;
        }
        if (WQGameManager.VisitModeLoading)
            return;
        // The clouds hide the wait for whatever is still in the way, such as goats on new land.
        CloudTransition.yunShow(isShowLoadingText: true, null);
        if (friend.IsBuiltIn)
            // The friend whom everybody has needs no server.
            GoTo(friend, BuiltInFarm.Pack(FriendInfo.BuiltInId), BuiltInFarm.Fields(FriendInfo.BuiltInId));
        else
            SocialNet.sendWithCheck(request => VisitFriendHandle(friend, request), "logic=Access&fid={0}", friend.id);
    }

    /// <summary>Takes the server's answer: the friend's saved game, as long as the header says, and after it what is ripe there.</summary>
    public static void VisitFriendHandle(FriendInfo friend, HTTP.Request? request)
    {
        if (SocialNet.checkRequestForErrors(request, isTip: true))
        {
            CloudTransition.yunDispear(CloudSeconds);
            return;
        }
        var (farm, fields) = Unpack(request!.response!);
        GoTo(friend, farm, fields);
    }

    /// <summary>Fetches a friend's saved game without going there.</summary>
    public static void Fetch(FriendInfo friend, Action done)
    {
        if (friend.IsBuiltIn)
            Finish(BuiltInFarm.Pack(friend.id));
        else
            SocialNet.sendWithCheck(request =>
            {
                if (!SocialNet.checkRequestForErrors(request, isTip: true))
                    Finish(Unpack(request!.response!).Farm);
            }, "logic=Access&fid={0}", friend.id);

        void Finish(byte[]? farm) => Keep(farm, isKept =>
        {
            if (isKept)
                done();
        });
    }

    /// <summary>Splits the server's answer. There is no farm if the length in the header can't be right.</summary>
    private static (byte[]? Farm, OrderedMap? Fields) Unpack(HTTP.Response response)
    {
        if (!int.TryParse(response.headers.Get("memoryLen"), NumberStyles.None, CultureInfo.InvariantCulture, out var length)
            || length > response.Bytes.Length)
            return (null, null);
        var farm = length == 0 ? BuiltInFarm.Pack(FriendInfo.BuiltInId) : response.Bytes[..length];
        return (farm, Json.ReadMap(Encoding.UTF8.GetString(response.Bytes.AsSpan(length))));
    }

    /// <summary>Keeps a friend's saved game for the visit, in the background.</summary>
    /// <param name="done">Gets whether that was possible. If not, the player is told.</param>
    private static void Keep(byte[]? farm, Action<bool> done)
    {
        if (farm is null || !WQBlobIO.IsWhole(farm))
            End(isKept: false);
        else
            CoroutineHelper.Instance.StartRoutine(
                new WQBlobIO(WQGameManager.FriendBlobName, isBackedUp: false) { CompressedContents = farm }.WriteContentsToLocalStorageCoroutine(End));

        void End(bool isKept)
        {
            if (!isKept)
                ToasterHelper.ShowInfoToaster(GameText.Of("friend_no_farm"), 1.5f);
            done(isKept);
        }
    }

    private static void GoTo(FriendInfo friend, byte[]? farm, OrderedMap? fields) => Keep(farm, isKept =>
    {
        if (!isKept)
        {
            CloudTransition.yunDispear(CloudSeconds);
            return;
        }
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        NeighborVisitManager.Instance?.DelayedVisit(friend, fields);
    });
}
