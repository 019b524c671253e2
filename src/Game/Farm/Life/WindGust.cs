namespace Shopvane;

/// <summary>Now and then a gust blows over the player's land: leaves fly, and what grows there bends.</summary>
public class WindGust : Component
{
    private const int Tries = 4;

    public float affectingRadius = 200f;

    /// <summary>Seconds between two gusts, and how long one blows, at least.</summary>
    public int interval = 60, duration = 10;

    /// <summary>How many plants a gust must reach. With fewer, nobody would notice it.</summary>
    public int affectedTreesThreshold = 5;

    public override void Start() => StartRoutine(Blow());

    private IEnumerator Blow()
    {
        while (true)
        {
            yield return Wait.Seconds(interval + Rng.Range(0, 21));
            PickRandomPosition();
            while (Around().Count < affectedTreesThreshold)
            {
                yield return Wait.Seconds(1f);
                PickRandomPosition();
            }
            var bent = Around();
            Get<ParticleSystem>()!.Play();
            bent.ForEach(static plant => plant.IsInGust = true);
            yield return Wait.Seconds(duration + Rng.Range(0, 11));
            Get<ParticleSystem>()!.Stop();
            bent.ForEach(static plant => plant.IsInGust = false);
        }
    }

    private List<Sways> Around() => Sways.All.FindAll(plant => Vector3.Distance(plant.Owner.Position, Owner.Position) < affectingRadius);

    /// <summary>Moves to somewhere in view on the player's own land, or stays where it is.</summary>
    private void PickRandomPosition()
    {
        for (var i = 0; i < Tries; i++)
        {
            var ground = WQTouchManager.GroundPositionFromScreen(new Vector2(Rng.Range(0, Screen.Width), Rng.Range(0, Screen.Height)));
            if (!LandExpansionManager.IsWild(ground))
                Owner.Position = ground with { Y = Owner.Position.Y };
        }
    }
}
