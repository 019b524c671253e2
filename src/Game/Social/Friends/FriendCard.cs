namespace Shopvane;

/// <summary>A friend in the list. A tap visits their farm.</summary>
public class FriendCard : Component
{
    public Sprite sprite_Icon;
    public Label label_name;
    public Label label_level;

    /// <summary>Something is ripe there.</summary>
    public SceneObject stealObj;

    public Sprite onlineMark;

    private FriendInfo? friendInfo;

    public void Setup(FriendInfo friend)
    {
        friendInfo = friend;
        IconManager.PopulateFriendHead(friend, sprite_Icon);
        label_name.Text = friend.name;
        label_level.Text = friend.level.ToString();
        stealObj.Active = friend.canSteal;
        onlineMark.SpriteName = friend.online ? "dot-online" : "dot-away";
    }

    [Callable]
    public void OnVisit()
    {
        if (friendInfo is not null)
            Haoyou.Visit(friendInfo);
    }
}
