namespace Shopvane;

/// <summary>Leads from the lucky wheel to finding friends. Shows the faces of some whom the player has already.</summary>
public class SocialDailyBonusInviteFriendsButton : WQButtonAction
{
    public Sprite[] faces = [];

    public override void Start()
    {
        var friends = Haoyou.friendInfoDic.Values.Where(static friend => !friend.IsBuiltIn).Take(faces.Length).ToList();
        foreach (var (i, face) in faces.Index())
        {
            face.Owner.Parent!.Active = i < friends.Count;
            if (i < friends.Count)
                IconManager.PopulateFriendHead(friends[i], face);
        }
    }

    public override void PerformAction()
    {
        base.PerformAction();
        if (GetInParents<WQDialog>() is not { } wheel)
            return;
        wheel.CloseDialog();
        Haoyou.OpenAddFriendDialog(FriendTabName.FindFriendTab);
    }
}
