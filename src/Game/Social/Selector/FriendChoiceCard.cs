using QX.Vdk;

namespace Shopvane;

/// <summary>A friend to whom the player can send something.</summary>
public class FriendChoiceCard : Component
{
    private SocialFriend shown;
    private bool hasPicture;

    public Sprite ground, face;
    public Label friendName;
    public Checkbox box;

    /// <summary>Which other game of ours the friend plays.</summary>
    public Label plays;

    /// <summary>Shown on a friend who was sent something lately.</summary>
    public SceneObject done;

    public void Setup(MFSDialog dialog, SocialFriend friend)
    {
        shown = friend;
        face.Alpha = 0f;
        Cover(null);
        ShowPicture();
        RankedPlayers.Find(ulong.TryParse(friend.Qid, out var id) ? id : 0, found =>
        {
            if (this == null || shown != friend)
                return;
            face.Alpha = 1f;
            IconManager.PopulateFriendHead(found, face);
            ShowPicture();
        });
        friendName.Text = friend.Name;
        plays.Text = SocialManager.TraitsOf(friend).PlayedApps.ToList() is [var app, ..] ? VLoc.T("Dialogs", $"Game_{app}") ?? "" : "";
        done.Active = !dialog.CanGet(friend);
        box.Owner.Active = !done.Active;
        box.OnChanged = null;
        box.IsOn = dialog.IsChosen(friend);
        ShowChoice(box.IsOn);
        box.OnChanged = isOn =>
        {
            ShowChoice(isOn);
            dialog.Choose(friend, isOn);
        };
    }

    public override void OnDestroy() => Cover(null);

    [Callable]
    public void OnTap()
    {
        if (!done.Active)
            box.IsOn = !box.IsOn;
    }

    /// <summary>Shows the friend's picture at the network, if there is one: the player knows the friend by it.</summary>
    private void ShowPicture()
    {
        var friend = shown;
        if (WQSocialPictureCache.Handle.GetHandle(friend.Picture) is { } picture)
            picture.LoadTexture(() =>
            {
                if (this != null && shown == friend && picture.Texture.Alive() is { } texture)
                    Cover(texture);
            });
    }

    private void Cover(Texture? picture)
    {
        WQSocialPictureCache.Handle.TextureRefCount += (picture is null ? 0 : 1) - (hasPicture ? 1 : 0);
        hasPicture = picture is not null;
        IconManager.ShowPhoto(face.Alive(), picture);
        if (hasPicture)
            face.Alpha = 1f;
    }

    private void ShowChoice(bool isOn) => ground.SpriteName = isOn && !done.Active ? "card-selected" : "card";
}
