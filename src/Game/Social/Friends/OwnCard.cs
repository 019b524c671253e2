namespace Shopvane;

/// <summary>The player's own card in the list of friends: figure, name, and the number that friends ask for.</summary>
public class OwnCard : Component
{
    public SceneObject figure;
    public Label ownName, ownNumber, ownLikes;

    public override void Start()
    {
        QXItemModeMove.Place(figure, "prefabs/characters/Player").Alive()?.GetInChildren<Figure>()?.Animation.CrossFade("wave");
        ownName.Text = GameRegister.getPlayerName();
        ownLikes.Text = $"{SocialManager.Instance?.NumFriendsWhoLikeMe ?? 0}";
        ownNumber.Text = GameText.Of("profile_number", SocialNet.UserID);
    }

    [Callable]
    public static void OnClothes() => WQUIManager.Instance?.OpenCustomDialog<QXCharactor>();
}
