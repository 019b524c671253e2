using QX.Vdk;
using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>Invites friends of the account: those who don't play yet into the valley, and those who do into the player's alliance.</summary>
public class MFSMainDialog : MFSDialog
{
    /// <summary>The part of the texts' keys that names the occasion.</summary>
    private string _textLocKey = "Invite";

    private AllianceInfo? alliance;
    private string searched = "";

    public Label Title, Desc;

    /// <summary>Leaves only friends who play our game with the orchard.</summary>
    public Checkbox plovOnly;

    public TextField SearchBar;

    protected override RequestType Kind => alliance is null ? RequestType.Invite : RequestType.AllianceInvite;

    public static void ShowInstallInviteMFS() => AccountDialog.Introduce(static () => WQUIManager.Instance?.OpenCustomDialog<MFSMainDialog>());

    public static void ShowAllianceInviteMFS(AllianceInfo alliance) => WQUIManager.Instance?.OpenCustomDialog<MFSMainDialog>()?.Setup(alliance);

    public override void Start()
    {
        Title.Text = VLoc.T("Dialogs", $"MFS_{_textLocKey}_Title") ?? "";
        Desc.Text = VLoc.T("Dialogs", $"MFS_{_textLocKey}_Desc") ?? "";
        plovOnly.OnChanged = _ => Refresh();
        SearchBar.Owner.Active = ExperimentManager.GetExperimentVariant("shopm_customfbmfs_search") == 2;
        base.Start();
    }

    public override void Update()
    {
        if (searched == SearchBar.Text.Trim())
            return;
        searched = SearchBar.Text.Trim();
        Refresh();
    }

    [Callable]
    public void OnInviteClick()
    {
        send.IsUsable = false;
        var (chosen, kind) = (Chosen, Kind);
        QXMiSocial.SendRequestToFriendsWithSnuids(
            chosen, VDKSNID.QXXorb, VLoc.T("Dialogs", $"MFS_FB_{_textLocKey}_Title") ?? "", VLoc.T("Dialogs", $"MFS_FB_{_textLocKey}_Msg") ?? "",
            new OrderedMap { ["type"] = alliance is null ? "invite" : "alliance" }, reached =>
            {
                foreach (var friend in QXMiSocial.Friends.Where(friend => reached?.Contains(friend.UserId) == true).ToList())
                {
                    SocialManager.Instance?.SetFriendRequestTime(RequestName(friend), kind);
                    if (alliance is not null)
                        AllianceInviteManager.SendInvite(friend.PlayerId, alliance, static _ => { });
                }
                if (reached is { Count: > 0 } && alliance is null)
                    SocialManager.RaiseSocialEvent("FriendInvite");
                // If invitations into the alliance couldn't be sent, no notice appears, and the friends stay in the list.
                var news = reached is { Count: > 0 } ? "ToasterInviteSent" : "ToasterInviteNoneSent";
                if (reached is not null || alliance is null)
                    ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", news, "count", reached?.Count ?? 0) ?? "", 2f);
                if (this != null)
                    Refresh();
            });
    }

    /// <summary>The friends who can be invited. A search also finds those who were asked lately.</summary>
    protected override IEnumerable<SocialFriend> GetFriendsToShow() =>
        from friend in alliance is null
            ? QXMiSocial.NonAppFriends.Values
            : QXMiSocial.AppFriends.Values.Where(static friend => !AllianceManager.IsAllianceMember(friend.PlayerId))
        where searched.Length > 0 ? friend.Name.Contains(searched, StringComparison.CurrentCultureIgnoreCase) : CanGet(friend)
        where !plovOnly.IsOn || SocialManager.TraitsOf(friend).PlayedApps.Contains(QXApps.orchard)
        select friend;

    protected override List<SocialFriend> Sort(List<SocialFriend> friends) =>
        alliance is null ? MFSCustomSorting.SortForInstallInvite(friends) : MFSCustomSorting.SortForAllianceInvite(friends);

    protected override void Refresh()
    {
        nobody.Get<Label>()!.Key = searched.Length > 0 ? "Dialogs:Invite_NobodyCalled" : "Dialogs:Invite_Nobody";
        base.Refresh();
    }

    protected override void ShowSum(int count)
    {
        base.ShowSum(count);
        sendText.Text = VLoc.T2("Dialogs", "Gifts_Send", "count", count) ?? "";
    }

    private void Setup(AllianceInfo into) => (alliance, _textLocKey) = (into, "AllianceRequest");
}
