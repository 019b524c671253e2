namespace Shopvane;

/// <summary>Whose farm this is: face, name, level and likes, in the HUD of a visit.</summary>
public class VisitCard : Component
{
    public Sprite? touxiang;
    public Label? Name;
    public Label? level;
    public Label? LikesAmount;

    /// <summary>Shown to who likes the farm already; the button is for the others.</summary>
    public SceneObject? LikedState;

    public SceneObject? LikeButton;

    /// <summary>For friends who can be written to.</summary>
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

    /// <summary>From one neighbour to the next.</summary>
    [Callable]
    public static void OnFriends() => WQUIManager.Instance?.OpenCustomDialog<Haoyou>();

    public void ShowLikes(int count, bool liked)
    {
        LikesAmount.Write(VLoc.T2("App", "visit_likes", "count", count, "thing", VLoc.TK("App", "visit_like_name", "", count)));
        LikedState.Show(liked);
        LikeButton.Show(!liked);
    }
}
