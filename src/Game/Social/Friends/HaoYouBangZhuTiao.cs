namespace Shopvane;

/// <summary>A friend who has picked something on the player's farm, and the way to theirs.</summary>
public class HaoYouBangZhuTiao : Component
{
    public Sprite touXiang;
    public Label name;

    /// <summary>What the friend took, each with its count.</summary>
    public Grid goods;

    private FriendInfo friendInfo = null!;

    public void Setup(OrderedMap friend)
    {
        friendInfo = FriendInfo.Read(friend, new HashSet<string>());
        name.Text = friendInfo.name;
        IconManager.PopulateFriendHead(friendInfo, touXiang);
        var taken =
            from entry in HaoYouBangZhuDialog.Taken(friend)
            let item = WQProtoDatabase.GetDataByTypeAndId<ProtoMill>(entry.Building.Split('|')[0])?.lootItem
            where item is not null
            group entry.Count by item into kind
            select (kind.Key, kind.Sum());
        goods.Fill<HaoYouBangZhuTiao1, (string Item, int Count)>(taken, static (cell, kind) => cell.Setup(kind.Item, kind.Count));
    }

    [Callable]
    public void visitFriend() => Haoyou.Visit(friendInfo);
}
