namespace Shopvane;

/// <summary>An invitation, or a player who asks to join.</summary>
public sealed class AllianceV2RequestCard : Component
{
    public Sprite Face;
    public Label NameLabel, TextLabel, AcceptLabel, DeclineLabel;
    public SceneObject BannerPlace, MoreButton, MoreOptionsButton;
    public AllianceBanner Banner;

    private AllianceV2RequestsPanel panel;
    private AllianceInvite? invite;
    private AllianceMemberInfo? requester;

    /// <summary>Shows an invitation or a player who asks to join; the other one is null.</summary>
    public void Setup(AllianceV2RequestsPanel owner, AllianceInvite? invitation, AllianceMemberInfo? somebody)
    {
        (panel, invite, requester) = (owner, invitation, somebody);
        var name = invitation?.SenderName ?? somebody!.Name;
        IconManager.Show(somebody?.Face ?? AllianceMemberInfo.FaceOf(invitation!.SenderPlayerId), Face);
        NameLabel.Text = name;
        TextLabel.Text = (invitation is null
            ? VLoc.T2("Dialogs", "AllianceMemberTile_AskedToJoin", "playerName", name)
            : VLoc.T2("Dialogs", "AllianceMemberTile_InvitedToJoin", "allianceName", invitation.Alliance.Name)) ?? "";
        AcceptLabel.Text = VLoc.T("Dialogs", invitation is null ? "AllianceMemberTile_AcceptRequest" : "AllianceMemberTile_AcceptInvite") ?? "";
        DeclineLabel.Text = VLoc.T("Dialogs", invitation is null ? "AllianceMemberTile_DenyRequest" : "AllianceMemberTile_DeclineInvite") ?? "";
        BannerPlace.Active = MoreButton.Active = MoreOptionsButton.Active = invitation is not null;
        if (invitation is not null)
            Banner.Show(invitation.Alliance.BannerIcon);
    }

    [Callable]
    public void OnAccept()
    {
        if (invite is not null)
            panel.Accept(invite);
        else
            panel.Answer(requester!, isWelcome: true);
    }

    [Callable]
    public void OnDecline()
    {
        var (title, question) = invite is null
            ? ("AllianceMemberTile_DenyRequest", "AllianceManager_AreYouSure_Reject")
            : ("AllianceMemberTile_DeclineInvite", "AllianceManager_AreYouSure_DeclineInvite");
        Question.Ask(VLoc.T("Dialogs", title) ?? "", VLoc.T2("Dialogs", question, "playerName", NameLabel.Text) ?? "", () =>
        {
            if (invite is not null)
                panel.Decline(invite);
            else
                panel.Answer(requester!, isWelcome: false);
        });
    }

    [Callable]
    public void OnOptions() => AllianceContextMenus.OfInvite(invite!);

    [Callable]
    public void OnMore() => AllianceInfo.GetInfoFromServer(invite!.Alliance.Id, (args, alliance) =>
    {
        if (panel != null && !panel.Manager.HandleFatalError(args) && !AllianceManager.IsError(args))
            panel.Manager.ShowInfo(alliance!);
    });
}
