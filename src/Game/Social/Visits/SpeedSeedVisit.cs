namespace Shopvane;

/// <summary>In the HUD of a visit: the speed seeds left for friends, or the time until there are new ones.</summary>
public class SpeedSeedVisit : Component
{
    public Label DetailsLabel;

    private (int Seeds, long Seconds) shown = (-1, -1L);

    public override void Update() => SetupBar();

    public void SetupBar()
    {
        var seeds = NeighborVisitManager.MySpeedSeed;
        var seconds = seeds > 0 ? 0L : Math.Max(0L, NeighborVisitManager.SpeedSeedTime - WQTime.CurrentUnix());
        if (shown == (seeds, seconds))
            return;
        shown = (seeds, seconds);
        DetailsLabel.Text = seeds > 0 ? $"{seeds}/{NeighborVisitManager.MostSpeedSeeds}" : WQTime.SecondsAsFormattedString((int)seconds);
    }
}
