namespace Shopvane;

/// <summary>A knight on loan: resting, out, or gone home. Or room for another one.</summary>
public sealed class CastleKeepKnightCard : Component
{
    public SceneObject knightGroup, freeGroup, askButton, figure, dormantGroup, busyGroup, expiredGroup;
    public Label titleLabel, dormantTimerLabel, busyTimerLabel, freeLabel;
    public Sprite friendIcon;

    private HeroBehavior? hero;
    private CastleKeepDialog dialog;

    /// <param name="knight">Null for a free place.</param>
    /// <param name="room">How many places are free, on the first of them; 0 on the others.</param>
    public void Setup(HeroBehavior? knight, int room, CastleKeepDialog owner)
    {
        (hero, dialog) = (knight, owner);
        knightGroup.Active = knight != null;
        freeGroup.Active = knight == null;
        askButton.Active = knight == null && room > 0;
        freeLabel.Text = (room > 0 ? VLoc.T2("Dialogs", "CastleKeep_Room", "count", room) : VLoc.T("Dialogs", "CastleKeep_Free")) ?? "";
        if (knight == null)
            return;
        var lender = knight.PlayerName is { Length: > 0 } name ? name : VLoc.T("Dialogs", "Knights_UnknownKnight");
        titleLabel.Text = (knight.IsFreeKnight
            ? VLoc.T("Dialogs", "Knights_FreeKnightName")
            : VLoc.T2("Dialogs", "Knights_UsersKnight", "user", lender)) ?? "";
        friendIcon.Owner.Parent!.Active = !knight.IsFreeKnight;
        IconManager.Show(AllianceMemberInfo.FaceOf(knight.PlayerId), friendIcon);
        UIHelper.AttachVisual(figure, knight.ProtoData?.id ?? "");
    }

    public override void Update()
    {
        if (hero.Alive() is not { } knight)
            return;
        var state = knight.CurrentState;
        busyGroup.Active = state == HeroState.BUSY;
        expiredGroup.Active = state is HeroState.EXPIRED or HeroState.SAD;
        dormantGroup.Active = !busyGroup.Active && !expiredGroup.Active;
        if (busyGroup.Active)
            busyTimerLabel.Text = HeroManager.Instance?.GetRuin(knight.LocationId).Alive() is { SecondsRemainingForExploration: > 0 } site
                ? VLoc.T2("Dialogs", "CastleKeep_Back", "time", site.GetTimeRemainingString()) ?? "" : VLoc.T("Dialogs", "CastleKeepCard_Returned") ?? "";
        else if (dormantGroup.Active)
        {
            var timeLeft = WQTime.SecondsAsFormattedString((int)WQTime.SecondsUntil(knight.ExpirationTime), 1);
            dormantTimerLabel.Text = VLoc.T2("Dialogs", "CastleKeep_Stays", "time", timeLeft) ?? "";
        }
    }

    [Callable]
    public void OnGoToHeroClick()
    {
        if (hero.Alive() is { } knight)
            CastleKeepDialog.GoTo(HeroManager.Instance?.GetRuin(knight.LocationId).Alive()?.Owner.Position ?? knight.RenderLoc);
    }

    /// <summary>Removes a knight who has gone home, which makes room for the next one.</summary>
    [Callable]
    public void OnClearExpiredClick()
    {
        if (hero.Alive() is { } knight)
            HeroManager.Instance?.DestroyHero(knight.UniqueId);
    }

    [Callable]
    public void OnAsk() => dialog.OnGoToAllianceChatClick();
}
