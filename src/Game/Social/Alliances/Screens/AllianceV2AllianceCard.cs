using QX.Vdk.GuildsModelV2;

namespace Shopvane;

/// <summary>An alliance in a list.</summary>
public sealed class AllianceV2AllianceCard : Component
{
    private const float BesideName = 26f;

    public Label NameLabel, DescriptionLabel, KnightsCountLabel, StarsCountLabel, MemberCountLabel, LanguageLabel, LevelLabel, StatusLabel;

    /// <summary>The text of the grey button for an alliance that the player can't join now.</summary>
    public Label ClosedLabel;

    public AllianceBanner Banner;
    public Sprite TierIcon;
    public SceneObject PrivacyStatus, JoinButton, FullButton, MoreOptionsButton;

    private AllianceV2ManagerDialog manager;
    private AllianceInfo alliance;

    public void Setup(AllianceV2ManagerDialog dialog, AllianceInfo shown)
    {
        (manager, alliance) = (dialog, shown);
        NameLabel.Text = shown.Name;
        DescriptionLabel.Text = shown.Description.Trim();
        Banner.Show(shown.BannerIcon);
        KnightsCountLabel.Text = VLoc.T2("Dialogs", "Alliances_KnightsLent", "count", shown.KnightsDonated) ?? "";
        StarsCountLabel.Text = LocaleFormatter.formatNumber(shown.Stars);
        MemberCountLabel.Text = $"{shown.MemberCount}/{AllianceManager.MaximumMembersPerAlliance}";
        LanguageLabel.Text = AllianceLanguages.NameOf(shown.Language);
        LevelLabel.Text = VLoc.T2("Dialogs", "Alliances_FromLevel", "level", shown.LevelRequirement) ?? "";
        StatusLabel.Text = VLoc.T("Dialogs", shown.InviteStatus == GuildInviteStatus.OPEN ? "Alliances_OpenToAll" : "Alliances_ByRequest") ?? "";
        AllianceBanner.ShowTier(TierIcon, shown.Tier);
        var end = NameLabel.End() + BesideName;
        TierIcon.Owner.PutAt(end);
        PrivacyStatus.Active = shown.InviteStatus == GuildInviteStatus.CLOSED;
        PrivacyStatus.PutAt(shown.Tier > 0 ? end + 1.4f * BesideName : end);
        // A player who belongs to an alliance can't join another one.
        var isMember = dialog.Alliance is not null;
        MoreOptionsButton.Active = !shown.Equals(dialog.Alliance);
        var hasKnocked = AllianceManager.Knocked.Contains(shown.Id);
        var isOpen = !hasKnocked && !shown.IsFull && WQLevelManager.CurLevel >= shown.LevelRequirement;
        JoinButton.Active = !isMember && isOpen;
        FullButton.Active = !isMember && !isOpen;
        ClosedLabel.Text = VLoc.T("Dialogs", hasKnocked ? "Alliances_Knocked" : shown.IsFull ? "Alliances_Full" : "AllianceMemberTile_AcceptInvite") ?? "";
    }

    [Callable]
    public void OnMore() => manager.ShowInfo(alliance);

    [Callable]
    public void OnJoin()
    {
        if (alliance.IsFull)
            AllianceManager.ShowErrorDialog("GUILD_IS_FULL");
        else if (WQLevelManager.CurLevel < alliance.LevelRequirement)
            ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "AllianceManager_Tooltip_MinLevelNotMet", "level", alliance.LevelRequirement) ?? "");
        else
            manager.Join(alliance, _ => Setup(manager, alliance));
    }

    [Callable]
    public void OnOptions() => AllianceContextMenus.OfAlliance(alliance);
}
