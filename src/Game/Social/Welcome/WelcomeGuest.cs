using QX.Vdk;

namespace Shopvane;

/// <summary>A friend who is new at the network and hasn't been welcomed yet.</summary>
public class WelcomeGuest : Component
{
    public SceneObject figure;
    public Label friendName;

    public void Setup(SocialFriend friend)
    {
        friendName.Text = friend.Name;
        if (FacebookGiftingManager.GetFriend(friend.UserId) is { } known)
            IconManager.PlaceFigure(figure, known.face).Alive()?.GetInChildren<Figure>()?.Animation.CrossFade("wave");
    }
}
