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

    public void Show(FriendInfo friend)
    {
        IconManager.PopulateFriendHead(friend, touxiang);
        if (Name != null)
            Name.Text = friend.name ?? "";
        if (level != null)
            level.Text = friend.level.ToString();
    }

    public void ShowLikes(int count, bool liked)
    {
        if (LikesAmount != null)
            LikesAmount.Text = VLoc.T2("App", "visit_likes", "count", count, "thing", VLoc.TK("App", "visit_like_name", "", count)) ?? "";
        if (LikedState != null)
            LikedState.Active = liked;
        if (LikeButton != null)
            LikeButton.Active = !liked;
    }
}
