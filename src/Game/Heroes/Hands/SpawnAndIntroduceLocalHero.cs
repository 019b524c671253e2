namespace Shopvane;

/// <summary>On something that stands on wild land: the hero who lives there joins the player when the plot is bought.</summary>
public class SpawnAndIntroduceLocalHero : Component
{
    public string HeroId = "";

    public override void Start()
    {
        if (WQGameManager.VisitMode)
            return;
        WQGameNotifications.LandExpansion += LandExpansionCallback;
        Spawn();
    }

    public override void OnDestroy() => WQGameNotifications.LandExpansion -= LandExpansionCallback;

    private void LandExpansionCallback(string id, string eventId)
    {
        if (eventId == "completed")
            Spawn();
    }

    private void Spawn()
    {
        if (LandExpansionManager.IsWild(Owner.Position))
            return;
        WQGameNotifications.LandExpansion -= LandExpansionCallback;
        HeroManager.Instance?.SpawnAndIntroduceLocalHero(HeroId);
    }
}
