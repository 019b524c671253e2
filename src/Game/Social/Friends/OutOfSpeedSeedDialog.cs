using QX.Vdk;

namespace Shopvane;

/// <summary>Shown when no speed seed is left. The player can ask friends for some, after signing in.</summary>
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

    /// <summary>Asks all friends for a speed seed, once a day.</summary>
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
