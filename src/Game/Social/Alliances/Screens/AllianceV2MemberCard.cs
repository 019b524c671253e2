namespace Shopvane;

/// <summary>A member of an alliance.</summary>
public sealed class AllianceV2MemberCard : Component
{
    private const float BesideName = 22f;

    public Sprite Face, Ground, LikeIcon;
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
        ShowLikes();
        var mark = NameLabel.End() + BesideName;
        foreach (var (icon, isShown) in new[] { (IsLeaderIcon, shown.IsLeader), (IsFriendIcon, shown.IsFriend) })
        {
            icon.Active = isShown;
            icon.PutAt(mark);
            if (isShown)
                mark += 1.4f * BesideName;
        }
        VisitButton.Active = MoreOptionsButton.Active = !shown.IsMe;
    }

    /// <summary>Likes the member. A like can't be taken back here.</summary>
    [Callable]
    public void OnLike()
    {
        if (!member.IsMe && long.TryParse(member.Id, out var id) && FriendAppendBlobManager.LikePlayer(id))
            ShowLikes();
    }

    [Callable]
    public void OnVisit()
    {
        if (!member.IsMe)
            FriendInfoDialogScript.Visit(new FriendInfo(member.Id, member.Name, member.Face, (int)member.Stars, canSteal: false));
    }

    [Callable]
    public void OnOptions() => AllianceContextMenus.OfMember(alliance, member, panel.MembersChanged);

    /// <summary>Adds the player's own like to the count that the member has published, where it only appears later.</summary>
    private void ShowLikes()
    {
        var isLiked = long.TryParse(member.Id, out var id) && SocialManager.Instance?.IsLiked(id) == true;
        LikeIcon.SpriteName = isLiked || member.IsMe ? "heart-on" : "heart-off";
        LikesLabel.Text = LocaleFormatter.formatNumber(member.PlayersThatLikeMe + (isLiked ? 1 : 0));
    }
}
