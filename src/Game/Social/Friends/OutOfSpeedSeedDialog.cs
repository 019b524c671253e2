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
        // The friends of a player who has just signed in are still being loaded.
        AccountDialog.Introduce(static () =>
            CoroutineHelper.StartYieldWaitConditionCallback(static () => !QXMiSocial.IsLoadingFriends(VDKSNID.QXXorb), null, Ask));
    }

    /// <summary>Asks all friends for a speed seed, once a day. If some have sent one already, shows it.</summary>
    private static void Ask()
    {
        var (friends, gifts, today) = (QXMiSocial.AppFriends.Values, FacebookGiftingManager.Instance!, WQTime.toTimeUnix(Clock.LocalNow.Date));
        if (gifts.GiftsToAccept.Count > 0)
            GiftsDialog.Open();
        else if (!friends.Any())
            Tell(GameText.Of("net_server_failed"));
        else if (friends.Any(WasAsked) || !friends.Any(friend => gifts.CanAcceptGiftFromFriend(friend.UserId)))
            Tell(VLoc.T("Dialogs", "OutOfSpeedSeed_AskedToday"));
        else
            FacebookGiftingManager.SendRequests(
                [.. friends.Select(static friend => friend.UserId)],
                static isSent => Tell(isSent ? VLoc.T("Dialogs", "OutOfSpeedSeed_Asked") : GameText.Of("net_server_failed")));

        bool WasAsked(SocialFriend friend) => SocialManager.Instance?.GetFriendRequestTime(friend.Qid, RequestType.RequestSpeedSeed) >= today;
    }

    private static void Tell(string? text) => ToasterHelper.ShowInfoToaster(text ?? "", 2f);
}
