namespace Shopvane;

/// <summary>Somebody who was found: to visit, or to become a friend.</summary>
public class Haoyoutiao : Component
{
    public Sprite touXiang;
    public VipBadge vipBG;
    public Label name, wanJiaDengJi, where;
    public SceneObject jiahaoyouBtn;

    /// <summary>In place of the button, for a friend.</summary>
    public SceneObject friendMark;

    private FriendInfo friendInfo;

    /// <param name="friend">Who was found.</param>
    /// <param name="distance">Shown if known.</param>
    public void Setup(FriendInfo friend, string distance = "")
    {
        friendInfo = friend;
        IconManager.PopulateFriendHead(friend, touXiang);
        name.Text = friend.name;
        wanJiaDengJi.Text = $"{friend.level}";
        vipBG.Show(friend.vip);
        where.Text = distance;
        // Alone, the name stands in the middle.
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
