using QX.Vdk;

namespace Shopvane;

/// <summary>No speed seed is left: friends may bring one, once the player can reach them.</summary>
public class OutOfSpeedSeedDialog : DialogMOTD
{
    private const float OfflineSeconds = 5f;

    [Callable]
    public void OnAskFriendsClicked()
    {
        if (!SocialManager.FastConnectivityCheck())
        {
            ToasterHelper.ShowMDSToaster(OfflineSeconds);
            return;
        }
        ClosePanel();
        AccountDialog.Introduce(Ask);
    }

    /// <summary>Friends come once a day, however often they are asked.</summary>
    private static void Ask()
    {
        var today = WQTime.toTimeUnix(Clock.LocalNow.Date);
        if (QXMiSocial.AppFriends.Values.Any(friend => SocialManager.Instance?.GetFriendRequestTime(friend.Qid, RequestType.RequestSpeedSeed) >= today))
            Tell(VLoc.T("Dialogs", "OutOfSpeedSeed_AskedToday"));
        else
            FacebookGiftingManager.SendRequests(
                [.. QXMiSocial.AppFriends.Values.Select(static friend => friend.UserId)],
                static isSent => Tell(isSent ? VLoc.T("Dialogs", "OutOfSpeedSeed_Asked") : GameText.Of("net_server_failed")));
    }

    private static void Tell(string? text) => ToasterHelper.ShowInfoToaster(text ?? "", 2f);
}
