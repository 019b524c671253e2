namespace Shopvane;

/// <summary>What a guest may do for the owner of a market: become a friend, like the shop, write.</summary>
public class VisiteHud : Component
{
    private ulong? asked;

    public SceneObject btnAdd;

    /// <summary>The owner was asked just now.</summary>
    public SceneObject btnSent;

    /// <summary>One for who doesn't like the shop yet, and one for who does.</summary>
    public SceneObject like, liked;

    /// <summary>For friends, once the player has found the square.</summary>
    public SceneObject write;

    /// <summary>For friends: their farms can be visited.</summary>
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

    /// <summary>From the owner's shop to the owner's farm.</summary>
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
