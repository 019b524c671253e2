namespace Shopvane;

/// <summary>The buttons for a guest in somebody's market: befriend the owner, like the shop, write, or go on to the farm.</summary>
public class VisiteHud : Component
{
    private ulong? asked;

    public SceneObject btnAdd;

    /// <summary>Shown once the player has asked the owner to be a friend.</summary>
    public SceneObject btnSent;

    /// <summary>The like button, and the one that replaces it once the player likes the shop.</summary>
    public SceneObject like, liked;

    /// <summary>Opens a talk with the owner. Only shown for friends, once the player has found the square.</summary>
    public SceneObject write;

    /// <summary>Leads to the owner's farm; only shown for friends.</summary>
    public SceneObject farm;

    private static ulong Host => ParkSystemManager.Instance.FriendUid;

    private static bool IsLiked => SocialManager.Instance?.IsLiked((long)Host) == true;

    public override void Update()
    {
        btnSent.Active = asked == Host;
        btnAdd.Active = !btnSent.Active && !FriendSystemManager.isFriend(Host);
        liked.Active = IsLiked;
        like.Active = !IsLiked;
        farm.Active = FriendSystemManager.isFriend(Host);
        write.Active = FriendInfoDialogScript.MayTalk(Host);
    }

    [Callable]
    public static void OnLike()
    {
        if (IsLiked)
            FriendAppendBlobManager.UnlikePlayer((long)Host);
        else
            FriendAppendBlobManager.LikePlayer((long)Host);
    }

    [Callable]
    public static void OnWrite() => FriendInfoDialogScript.Talk(Host);

    /// <summary>Goes from the owner's shop to the owner's farm.</summary>
    [Callable]
    public static void OnFarm()
    {
        if (FriendSystemManager.FriendList.Find(static friend => friend.uid == Host) is { } friend)
            Haoyou.Visit(FriendInfo.From(friend));
    }

    [Callable]
    public void OnAddFriend() => WQUIManager.Instance?.OpenCustomDialog<FriendQuestMessage>()?.Init(Host, () =>
    {
        asked = Host;
        FriendSystemServerManager.Instance!.UpdateAllFriend();
    });
}
