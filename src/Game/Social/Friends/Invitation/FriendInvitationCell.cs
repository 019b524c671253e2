namespace Shopvane;

/// <summary>A friend who can be invited to the farm, or is here already.</summary>
public class FriendInvitationCell : Component
{
    public const int MostGuests = 8;

    private FriendInvitationDialog dialog;
    private FriendInfo friendInfo;

    public Sprite sprite_icon;
    public Label label_name, label_level;
    public SceneObject invitationBtn, here;

    public void Setup(FriendInvitationDialog parent, FriendInfo friend)
    {
        (dialog, friendInfo) = (parent, friend);
        IconManager.PopulateFriendHead(friend, sprite_icon);
        label_name.Text = friend.name;
        label_level.Text = $"{friend.level}";
        here.Active = HeroManager.Instance?.GetHero(friend.id) != null;
        invitationBtn.Active = !here.Active;
    }

    [Callable]
    public void OnInvitation()
    {
        if (HeroManager.Instance is not { } heroes || heroes.FriHeroList.Count >= MostGuests)
        {
            Haoyou.Tell(GameText.Of("invite_limit"));
            return;
        }
        heroes.SpawnAndIntroduceFriend(friendInfo);
        WQEngineNotifications.RaiseSound("sndCoopRecvHelpingHand");
        Setup(dialog, friendInfo);
        dialog.Tell();
    }
}
