namespace QXFamily;

/// <summary>A friend who can be invited to the family.</summary>
public class FamilyInviteItem : Component
{
    public Sprite face;
    public Label friendName, level;
    public SceneObject invite, invited;

    private FamilyInvite panel;
    private FriendInfo friend;

    public void SetUp(FamilyInvite owner, FriendInfo shown, bool isInvited)
    {
        (panel, friend) = (owner, shown);
        IconManager.PopulateFriendHead(shown, face);
        (friendName.Text, level.Text) = (shown.name, GameText.Of("VLevel", shown.level));
        (invite.Active, invited.Active) = (!isInvited, isInvited);
    }

    [Callable]
    public void OnInvite() => panel.Invite(friend);
}
