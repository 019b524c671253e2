namespace PlayerSuitClothHelper;

/// <summary>Makes a figure the player's own: it wears what was chosen last, wherever it stands, and stays at home when the player visits somebody.</summary>
public class OwnSuit : Component
{
    /// <summary>Where the player appears as whoever was chosen for the profile.</summary>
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
