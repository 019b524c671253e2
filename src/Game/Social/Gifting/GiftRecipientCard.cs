using QX.Vdk;

namespace Shopvane;

/// <summary>A friend who may get something from the player.</summary>
public class GiftRecipientCard : Component
{
    public Sprite ground, face;
    public Label friendName;
    public Checkbox box;

    /// <summary>Whoever has had one lately.</summary>
    public SceneObject done;

    public void Setup(GiftsDialog dialog, SocialFriend friend)
    {
        IconManager.PopulateFriendHead(FacebookGiftingManager.GetFriend(friend.UserId)!, face);
        friendName.Text = friend.Name;
        done.Active = !FacebookGiftingManager.CanSendTo(friend);
        box.Owner.Active = !done.Active;
        box.OnChanged = null;
        box.IsOn = dialog.IsChosen(friend.UserId);
        ShowChoice(box.IsOn);
        box.OnChanged = isOn =>
        {
            ShowChoice(isOn);
            dialog.Choose(friend.UserId, isOn);
        };
    }

    [Callable]
    public void OnTap()
    {
        if (!done.Active)
            box.IsOn = !box.IsOn;
    }

    private void ShowChoice(bool isOn) => ground.SpriteName = isOn && !done.Active ? "card-selected" : "card";
}
