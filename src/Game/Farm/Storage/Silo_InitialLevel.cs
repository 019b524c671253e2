namespace Shopvane;

/// <summary>Gives a silo that the player finds on the farm its first level, without builders.</summary>
public sealed class Silo_InitialLevel : Component
{
    public override void Start()
    {
        if (WQGameManager.VisitMode || SiloManager.Instance is not { Level: < 1 } silo)
            return;
        silo.Level = 1;
        silo.SellsLeft = -1;
    }
}
