namespace Shopvane;

/// <summary>Goats clear the land that was just bought.</summary>
public partial class HighlightAvailableExpansions
{
    private const int NumGoats = 5;

    private const float GoatSpacing = 52f;

    public SceneObject GoatPrefab;

    /// <summary>Grows what the goats eat.</summary>
    public LandDebris debris;

    /// <summary>How many herds are on the farm. Friends can't be visited until the goats are home.</summary>
    public static int BlockVisits { get; private set; }

    public static bool AreVisitsBlocked() => BlockVisits != 0;

    /// <summary>Lets goats leap in from both sides, but never from the sea, eat what grows on the plot, and leap away.</summary>
    private IEnumerator Graze(ProtoLandExpansion plot)
    {
        BlockVisits++;
        try
        {
            var half = LandExpansionManager._cellsPerTile * WQObstructionManager.tileSize / 2f;
            var goats = new List<(SceneObject Goat, Vector3 Home)>();
            var food = debris.Scatter(plot);
            for (var i = 0; i < NumGoats; i++)
            {
                var side = i % 2 == 0 ? -1f : 1f;
                if (debris.IsBare(plot.position + Vector3.UnitX * side * half * 1.6f))
                    side = -side;
                // Where little grows, several goats stand beside each other.
                var (goal, turn) = food.Count > 0 ? (food[i % food.Count].Position, i / food.Count) : (plot.position, i);
                goal += new Vector3(side * turn * GoatSpacing, 0f, turn % 2 * GoatSpacing / 3f);
                var goat = Instantiate(GoatPrefab, Owner);
                goat.Position = plot.position + new Vector3(side * (1.6f + i * 0.2f), 0f, 0.6f - i * 0.25f) * half;
                goats.Add((goat, goat.Position));
                Run(goat, goal, 1.1f);
            }
            yield return Wait.Seconds(1.1f);
            foreach (var (goat, _) in goats)
                goat.GetInChildren<Figure>()?.Animation?.CrossFade("graze");
            yield return Wait.Seconds(0.8f);
            debris.Sink(plot.id);
            yield return Wait.Seconds(1.6f);
            foreach (var (goat, home) in goats)
                Run(goat, home, 1f);
            yield return Wait.Seconds(1f);
            foreach (var (goat, _) in goats)
                Destroy(goat);
            WQGameNotifications.RaiseLandExpansion(plot.id, "uncovered");
            WQGameNotifications.RaiseLandExpansionDegloom([plot.id!]);
        }
        finally
        {
            BlockVisits--;
        }
    }

    private static void Run(SceneObject goat, Vector3 to, float seconds)
    {
        goat.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, to.X > goat.Position.X ? MathF.PI / 2f : -MathF.PI / 2f);
        goat.GetInChildren<Figure>()?.Animation?.CrossFade("bound");
        Tween.WorldPosition(goat, to, seconds).With(Ease.Linear);
    }
}
