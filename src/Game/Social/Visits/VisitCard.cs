namespace Shopvane;

/// <summary>Whose farm this is: face, name, level and likes, in the HUD of a visit.</summary>
public class VisitCard : Component
{
    public Sprite? touxiang;
    public Label? Name;
    public Label? level;
    public Label? LikesAmount;

    /// <summary>Shown if the player likes the farm already; otherwise the button is.</summary>
    public SceneObject? LikedState;

    public SceneObject? LikeButton;

    /// <summary>Writes to the friend. Hidden if the player can't.</summary>
    public SceneObject? WriteButton;

    public SceneObject? FriendsButton;

    public void Show(FriendInfo friend)
    {
        IconManager.PopulateFriendHead(friend, touxiang);
        Name.Write(friend.name);
        level.Write($"{friend.level}");
        WriteButton.Show(FriendInfoDialogScript.MayTalk(friend.Uid));
        FriendsButton.Show(HudEntry.Find("Friends", HudPlace.Farm).IsOpen);
    }

    [Callable]
    public static void OnCard() => FriendInfoDialogScript.Open(NeighborVisitManager.curFriendInfo);

    [Callable]
    public static void OnWrite() => FriendInfoDialogScript.Talk(NeighborVisitManager.curFriendInfo!.Uid);

    /// <summary>Opens the list of friends, to go from one straight to the next.</summary>
    [Callable]
    public static void OnFriends() => WQUIManager.Instance?.OpenCustomDialog<Haoyou>();

    public void ShowLikes(int count, bool liked)
    {
        LikesAmount.Write(VLoc.T2("App", "visit_likes", "count", count, "thing", VLoc.TK("App", "visit_like_name", "", count)));
        LikedState.Show(liked);
        LikeButton.Show(!liked);
    }
}
