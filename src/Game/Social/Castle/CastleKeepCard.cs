namespace Shopvane;

/// <summary>A friend who lends a hand, or room for another one.</summary>
public sealed class CastleKeepCard : Component
{
    public SceneObject guest, free;
    public Sprite sprite_Icon;
    public Label label_Name, label_Time;

    private HeroBehavior? hero;
    private CastleKeepDialog dialog;

    /// <param name="shown">Null for a free place.</param>
    public void Setup(HeroBehavior? shown, CastleKeepDialog owner)
    {
        (hero, dialog) = (shown, owner);
        guest.Active = shown != null;
        free.Active = shown == null;
        if (shown?.FriInfo is not { } friend)
            return;
        IconManager.PopulateFriendHead(friend, sprite_Icon);
        label_Name.Text = friend.name;
    }

    public override void Update()
    {
        if (hero.Alive() is not { } shown)
            return;
        var left = (int)WQTime.SecondsUntil(shown.InvitationTime);
        label_Time.Text = (shown.IsExploring ? VLoc.T("Dialogs", "CastleKeep_Out")
            : left <= 0 ? VLoc.T("Dialogs", "CastleKeep_TimeIsOver")
            : VLoc.T2("Dialogs", "CastleKeep_Stays", "time", WQTime.SecondsAsFormattedString(left, 1))) ?? "";
    }

    /// <summary>Shows where the friend is, or lets the player invite one.</summary>
    [Callable]
    public void OnChoose()
    {
        if (hero.Alive() is not { } shown)
            dialog.Invite();
        else
            CastleKeepDialog.GoTo((HeroManager.Instance?.GetRuin(shown.LocationId).Alive()?.Owner ?? FriendWalkManager.Find(shown) ?? shown.Owner).Position);
    }
}
