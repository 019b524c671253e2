using QX.Vdk.GuildsModelV2;

namespace Shopvane;

/// <summary>An alliance with its members: the player's own, or another one.</summary>
public sealed class AllianceV2InfoPanel : AllianceV2BasePanel
{
    public AllianceBanner Banner;
    public Sprite TierIcon;
    public Label NameLabel, DescriptionLabel, StarsCountLabel, KnightsCountLabel, MemberCountLabel;
    public Grid PlayerList;
    public DraggablePanel List;
    public SceneObject Spinner;

    /// <summary>What the player can do with his own alliance, and with others.</summary>
    public SceneObject OwnButtons, OtherButtons, EditButton, JoinButton, Knocked;

    private AllianceInfo alliance;
    private AllianceV2BasePanel? cameFrom;

    /// <summary>Whether the members were fetched since this alliance was opened.</summary>
    private bool hasAsked;

    public override string TitleKey => IsOwn ? "Alliances_Mine" : "AllianceInfoPanel_Title";

    private bool IsOwn => alliance.Equals(Manager.Alliance);

    /// <param name="from">The page that "Back" leads to.</param>
    public void Show(AllianceInfo shown, AllianceV2BasePanel? from)
    {
        (alliance, hasAsked) = (shown, false);
        if (from != this)
            cameFrom = from;
        Manager.Switch(this);
    }

    public override void Refresh()
    {
        Banner.Show(alliance.BannerIcon);
        AllianceBanner.ShowTier(TierIcon, alliance.Tier);
        NameLabel.Text = alliance.Name;
        DescriptionLabel.Text = alliance.Description.Trim();
        StarsCountLabel.Text = LocaleFormatter.formatNumber(alliance.Stars);
        KnightsCountLabel.Text = LocaleFormatter.formatNumber(alliance.KnightsDonated);
        MemberCountLabel.Text = $"{alliance.MemberCount}/{AllianceManager.MaximumMembersPerAlliance}";
        OwnButtons.Active = IsOwn;
        OtherButtons.Active = !IsOwn;
        EditButton.ShowInGrid(alliance.LocalPlayerIsLeader);
        Knocked.Active = AllianceManager.Knocked.Contains(alliance.Id);
        JoinButton.Active = !Knocked.Active && !alliance.IsFull && !IsOwn && alliance.InviteStatus != GuildInviteStatus.SECRET;
        var members = alliance.Members.OrderByDescending(static member => member.Stars).ThenBy(static member => member.Name, PlayerLanguage.NameOrder).ToList();
        PlayerList.Fill<AllianceV2MemberCard, AllianceMemberInfo>(members, (card, member) => card.Setup(this, alliance, member));
        Spinner.Active = members.Count == 0;
        if (hasAsked)
            return;
        hasAsked = true;
        List.ResetPosition();
        alliance.Refresh(args =>
        {
            if (this != null && !Manager.HandleFatalError(args) && Visible)
                Refresh();
        });
    }

    [Callable]
    public void OnBack() => Manager.Switch(cameFrom.Alive() ?? Manager.BrowsePanel);

    [Callable]
    public void OnJoin()
    {
        if (WQLevelManager.CurLevel < alliance.LevelRequirement)
            ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "AllianceManager_Tooltip_MinLevelNotMet", "level", alliance.LevelRequirement) ?? "");
        else
            Manager.Join(alliance, _ => Refresh());
    }

    [Callable]
    public static void OnTalk() => AllianceChatPanel.Open();

    [Callable]
    public void OnInvite()
    {
        if (SocialManager.IsConnected)
            MFSMainDialog.ShowAllianceInviteMFS(alliance);
        else
            AllianceInviteManager.ChooseFriend(alliance);
    }

    [Callable]
    public void OnEdit() => Manager.EditPanel.Edit(alliance);

    [Callable]
    public void OnLeave() => AllianceContextMenus.Ask(
        "AllianceInfoPanel_LeaveTitle", alliance.LocalPlayerIsLeader ? "AllianceInfoPanel_LeaveAsLeader" : "AllianceInfoPanel_LeaveConfirm",
        "AllianceInfoPanel_LeavingBody", null, alliance.Leave,
        () => AllianceManager.SendCustomMessageToChat(alliance.Id, new AllianceChatMessage(AllianceChatMessage.kTypePlayerLeft)), isLoss: true);

    /// <summary>Called when a member has got another role, or has left.</summary>
    public void MembersChanged()
    {
        if (this == null)
            return;
        hasAsked = false;
        Manager.Alliance?.MembersChanged();
        if (Visible)
            Refresh();
    }
}
