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
        if (SocialManager.IsConnected)
            Ask();
        else
            AccountDialog.Open(Ask, "Account_WhySeeds");
    }

    private static void Ask() => FacebookGiftingManager.Instance?.SendRequests(
        [.. QXMiSocial.AppFriends.Values.Select(static friend => friend.UserId)],
        static isSent => ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", isSent ? "OutOfSpeedSeed_Asked" : "OutOfSpeedSeed_AskedToday") ?? "", 2f));
}
