namespace PlayerSuitClothHelper;

/// <summary>Makes a figure the player's own: it wears what was chosen last, wherever it stands, and stays at home when the player visits somebody.</summary>
public class OwnSuit : Component
{
    public override void Start()
    {
        QXCharactor.OnChangeSuitEvt += Dress;
        WQGameManager.VisitModeChanged += StayAtHome;
        Dress();
    }

    public override void OnDestroy()
    {
        QXCharactor.OnChangeSuitEvt -= Dress;
        WQGameManager.VisitModeChanged -= StayAtHome;
    }

    private void Dress() => Get<PlayerSuitCloth>()?.SetCloth(SocialNet.UserID, GameRegister.PlayerSuit);

    private void StayAtHome(bool isVisit) => Owner.Active = !isVisit;
}
