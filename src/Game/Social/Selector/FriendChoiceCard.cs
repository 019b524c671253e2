using QX.Vdk;

namespace Shopvane;

/// <summary>A friend to whom the player can send something.</summary>
public class FriendChoiceCard : Component
{
    private SocialFriend shown;

    public Sprite ground, face;
    public Label friendName;
    public Checkbox box;

    /// <summary>Which other game of ours they play.</summary>
    public Label plays;

    /// <summary>Whoever has had one lately.</summary>
    public SceneObject done;

    public void Setup(MFSDialog dialog, SocialFriend friend)
    {
        shown = friend;
        face.Alpha = 0f;
        RankedPlayers.Find(ulong.TryParse(friend.Qid, out var id) ? id : 0, found =>
        {
            if (this == null || shown != friend)
                return;
            face.Alpha = 1f;
            IconManager.PopulateFriendHead(found, face);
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

    [Callable]
    public void OnTap()
    {
        if (!done.Active)
            box.IsOn = !box.IsOn;
    }

    private void ShowChoice(bool isOn) => ground.SpriteName = isOn && !done.Active ? "card-selected" : "card";
}
