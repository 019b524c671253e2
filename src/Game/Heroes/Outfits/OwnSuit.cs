namespace PlayerSuitClothHelper;

/// <summary>Makes a figure the player's own: it wears what was chosen last, and hides while the player is on a visit.</summary>
public class OwnSuit : Component
{
    /// <summary>Whether the figure looks like the head that the player chose for the profile.</summary>
    public bool asHead;

    public override void Start()
    {
        IconManager.UpdatePlayerHead += Dress;
        QXCharactor.OnChangeSuitEvt += Dress;
        WQGameManager.VisitModeChanged += StayAtHome;
        Dress();
    }

    public override void OnDestroy()
    {
        IconManager.UpdatePlayerHead -= Dress;
        QXCharactor.OnChangeSuitEvt -= Dress;
        WQGameManager.VisitModeChanged -= StayAtHome;
    }

    private void Dress() => Get<PlayerSuitCloth>()?.SetCloth(
        SocialNet.UserID, asHead && IconManager.SuitOfHead(IconManager.OwnHeadId) is { } suit ? suit : GameRegister.PlayerSuit);

    private void StayAtHome(bool isVisit) => Owner.Active = !isVisit;
}
