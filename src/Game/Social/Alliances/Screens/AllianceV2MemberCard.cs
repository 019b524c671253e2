namespace Shopvane;

/// <summary>A member of an alliance.</summary>
public sealed class AllianceV2MemberCard : Component
{
    private const float BesideName = 22f;

    public Sprite Face, Ground;
    public Label NameLabel, StarsLabel, KnightsDonatedLabel, LikesLabel;
    public SceneObject IsLeaderIcon, IsFriendIcon, VisitButton, MoreOptionsButton;

    private AllianceV2InfoPanel panel;
    private AllianceInfo alliance;
    private AllianceMemberInfo member;

    public void Setup(AllianceV2InfoPanel owner, AllianceInfo of, AllianceMemberInfo shown)
    {
        (panel, alliance, member) = (owner, of, shown);
        Ground.SpriteName = shown.IsMe ? "card-selected" : "card";
        if (shown.IsMe)
            IconManager.ShowOwnHead(Face);
        else
            IconManager.Show(shown.Face, Face);
        NameLabel.Text = shown.Name;
        StarsLabel.Text = LocaleFormatter.formatNumber(shown.Stars);
        KnightsDonatedLabel.Text = VLoc.T2("Dialogs", "Alliances_Lent", "count", shown.KnightsDonated) ?? "";
        LikesLabel.Text = LocaleFormatter.formatNumber(shown.PlayersThatLikeMe);
        var mark = NameLabel.Owner.LocalPosition.X + NameLabel.PrintedSize.X + BesideName;
        foreach (var (icon, isShown) in new[] { (IsLeaderIcon, shown.IsLeader), (IsFriendIcon, shown.IsFriend) })
        {
            icon.Active = isShown;
            icon.LocalPosition = icon.LocalPosition with { X = mark };
            if (isShown)
                mark += 1.4f * BesideName;
        }
        VisitButton.Active = MoreOptionsButton.Active = !shown.IsMe;
    }

    [Callable]
    public void OnVisit() => Haoyou.Visit(new FriendInfo(member.Id, member.Name, member.Face, (int)member.Stars, false));

    [Callable]
    public void OnOptions() => AllianceContextMenus.OfMember(alliance, member, panel.MembersChanged);
}
