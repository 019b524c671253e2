namespace Shopvane;

/// <summary>Lists the players who ask to join, and the alliances that invite the player.</summary>
public sealed class AllianceV2RequestsPanel : AllianceV2BasePanel
{
    public Grid ItemGrid;
    public SceneObject NoRequests;

    public override string TitleKey => "Embassy_Title";

    public override void Refresh()
    {
        Fill();
        AllianceInviteManager.MarkAllInvitesAsViewed();
        if (Manager.Alliance is { LocalPlayerIsLeader: true } alliance)
            alliance.RefreshRequesters(args =>
            {
                if (this != null && Visible && !Manager.HandleFatalError(args))
                    Fill();
            }, force: true);
    }

    public void Accept(AllianceInvite invite) => Manager.Join(invite.Alliance, isMember =>
    {
        if (isMember)
            AllianceInviteManager.DeleteInvite(invite, Again);
    });

    public void Decline(AllianceInvite invite) => AllianceInviteManager.DeleteInvite(invite, Again);

    /// <param name="isWelcome">Whether the player may join.</param>
    public void Answer(AllianceMemberInfo requester, bool isWelcome)
    {
        if (Manager.Alliance is not { } alliance)
            return;
        if (isWelcome)
            alliance.AcceptRequest(requester.Id, Done);
        else
            alliance.DenyRequest(requester.Id, Done);

        void Done(GuildsV2.CallbackArgs args)
        {
            if (this == null || Manager.HandleFatalError(args))
                return;
            AllianceManager.IsError(args);
            Manager.InfoPanel.MembersChanged();
            Again();
        }
    }

    private void Again()
    {
        if (this != null && Visible)
            Refresh();
    }

    private void Fill()
    {
        object[] waiting = [.. AllianceInviteManager.ReceivedInvites, .. Manager.Alliance?.Requesters ?? []];
        NoRequests.Active = waiting.Length == 0;
        ItemGrid.Fill<AllianceV2RequestCard, object>(waiting, (card, one) => card.Setup(this, one as AllianceInvite, one as AllianceMemberInfo));
    }
}
