namespace Shopvane;

/// <summary>A player who was found, and can be visited or added as a friend.</summary>
public class Haoyoutiao : Component
{
    public Sprite touXiang;
    public VipBadge vipBG;
    public Label name, wanJiaDengJi, where;
    public SceneObject jiahaoyouBtn;

    /// <summary>Shown in place of the button for somebody who is a friend already.</summary>
    public SceneObject friendMark;

    private FriendInfo friendInfo;

    /// <param name="friend">The player who was found.</param>
    /// <param name="distance">How far away they are; empty if unknown.</param>
    public void Setup(FriendInfo friend, string distance = "")
    {
        friendInfo = friend;
        IconManager.PopulateFriendHead(friend, touXiang);
        name.Text = friend.name;
        wanJiaDengJi.Text = $"{friend.level}";
        vipBG.Show(friend.vip);
        where.Text = distance;
        // Without a distance below it, the name stands in the middle.
        where.Owner.Parent!.Active = distance.Length > 0;
        name.Owner.LocalPosition = name.Owner.LocalPosition with { Y = distance.Length > 0 ? 14f : 0f };
        ShowFriendship();
    }

    [Callable]
    public void addFriend()
    {
        jiahaoyouBtn.Active = false;
        Haoyou.AddFriend(this, friendInfo, ShowFriendship, ShowFriendship);
    }

    [Callable]
    public void visitFriend() => Haoyou.Visit(friendInfo);

    [Callable]
    public void OnFace() => FriendInfoDialogScript.Open(friendInfo);

    private void ShowFriendship()
    {
        friendMark.Active = Haoyou.friendInfoDic.ContainsKey(friendInfo.id);
        jiahaoyouBtn.Active = !friendMark.Active && !friendInfo.IsPlayer;
    }
}
