using QX.Vdk;
using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>Invites friends of the account who don't play yet.</summary>
public class MFSMainDialog : MFSDialog
{
    protected override RequestType Kind => RequestType.Invite;

    /// <summary>Without an account nobody knows whom to ask.</summary>
    public static void ShowInstallInviteMFS()
    {
        if (SocialManager.IsConnected)
            Open();
        else
            AccountDialog.Open(Open, "Account_WhyInvite");

        static void Open() => WQUIManager.Instance?.OpenCustomDialog<MFSMainDialog>();
    }

    [Callable]
    public void OnInviteClick()
    {
        send.IsUsable = false;
        QXMiSocial.SendRequestToFriendsWithSnuids(
            Chosen, VDKSNID.QXXorb, VLoc.T("Dialogs", "MFS_FB_Invite_Title") ?? "", VLoc.T("Dialogs", "MFS_FB_Invite_Msg") ?? "", new OrderedMap { ["type"] = "invite" }, reached =>
            {
                foreach (var friend in QXMiSocial.NonAppFriends.Values.Where(friend => reached?.Contains(friend.UserId) == true).ToList())
                    SocialManager.Instance?.SetFriendRequestTime(RequestName(friend), Kind);
                if (reached is { Count: > 0 })
                    SocialManager.RaiseSocialEvent("FriendInvite");
                ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", reached is { Count: > 0 } ? "ToasterInviteSent" : "ToasterInviteNoneSent", "count", reached?.Count ?? 0) ?? "", 2f);
                if (this != null)
                    Refresh();
            });
    }

    protected override IEnumerable<SocialFriend> GetFriendsToShow() => QXMiSocial.NonAppFriends.Values.Where(CanGet);

    protected override void ShowSum(int count)
    {
        base.ShowSum(count);
        sendText.Text = VLoc.T2("Dialogs", "Gifts_Send", "count", count) ?? "";
    }
}
