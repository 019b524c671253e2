namespace Shopvane;

/// <summary>What grows wild on land that nobody has bought. It shows through the mist of the plot that the player looks at, and goats eat it.</summary>
public sealed class LandDebris : Component
{
    private const int Pieces = 9;

    /// <summary>The part of a plot's width on which things grow, around its middle.</summary>
    private const float Spread = 0.78f;

    /// <summary>The least distance to what stands there already.</summary>
    private const float LeastDistance = 60f;

    private const float SinkSeconds = 0.7f;

    /// <summary>The template of all pieces. Each gets its own picture.</summary>
    public SceneObject template;

    public string[] pictures = [];

    private readonly Dictionary<string, List<SceneObject>> plots = [];

    /// <summary>Cells on which nothing grows: the sea, its beach and the paths.</summary>
    private readonly HashSet<int> bare = [];

    /// <summary>Cells that the design data keeps free.</summary>
    private readonly HashSet<int> cleared = [];

    public override void Awake()
    {
        WQGameNotifications.LandExpansionHighlight += ShowWhereThePlayerLooks;
        foreach (var ground in WQProtoDatabase.All<ProtoMapObstruction>())
            bare.UnionWith(Cells(ground.xcoords, ground.ycoords));
        foreach (var ground in WQProtoDatabase.All<ProtoMapDebris>())
            cleared.UnionWith(Cells(ground.xcoords, ground.ycoords));

        static IEnumerable<int> Cells(int[]? x, int[]? z) => (x ?? []).Zip(z ?? [], WQObstructionManager.Makekey);
    }

    public override void OnDestroy() => WQGameNotifications.LandExpansionHighlight -= ShowWhereThePlayerLooks;

    /// <summary>Lets things grow on a plot: the same ones at the same places every time.</summary>
    public IReadOnlyList<SceneObject> Scatter(ProtoLandExpansion plot)
    {
        if (plots.TryGetValue(plot.id, out var known))
            return known;
        var (pieces, size) = (plots[plot.id] = [], LandExpansionManager._cellsPerTile * WQObstructionManager.tileSize);
        for (var i = 1; i <= Pieces; i++)
        {
            // Steps of these lengths never repeat, and leave even gaps.
            var (u, v) = (Part(i * 0.7549f + plot.x * 0.37f), Part(i * 0.5698f + plot.y * 0.61f));
            var place = plot.position + new Vector3(u - 0.5f, 0f, v - 0.5f) * (size * Spread);
            if (IsTaken(place))
                continue;
            var piece = Instantiate(template, Owner);
            piece.Position = place;
            piece.GetInChildren<Prop>()!.Sprite = pictures[(i + plot.x * 5 + plot.y * 3 & int.MaxValue) % pictures.Length];
            pieces.Add(piece);
        }
        return pieces;

        static float Part(float value) => value - MathF.Floor(value);
    }

    /// <summary>Lets what the goats eat shrink into the ground, one piece after another.</summary>
    public void Sink(string plot)
    {
        if (!plots.Remove(plot, out var pieces))
            return;
        for (var i = 0; i < pieces.Count; i++)
        {
            var (piece, delay) = (pieces[i], i * 0.12f);
            Tween.Scale(piece, piece.LocalScale with { Y = 0.001f }, SinkSeconds).With(Ease.InQuad).After(delay).Then(() =>
            {
                piece.GetInChildren<Prop>()!.Enabled = piece.GetInChildren<Sprite>()!.Enabled = false;
                piece.LocalScale = Vector3.One;
                piece.GetInChildren<ParticleSystem>()?.Play();
                Destroy(piece, 2f);
            });
        }
    }

    /// <summary>Whether nothing grows at a place, as it is the sea, its beach or a path.</summary>
    public bool IsBare(Vector3 place) => bare.Contains(CellAt(place));

    private static int CellAt(Vector3 place) =>
        WQObstructionManager.Makekey(WQObstructionManager.IsoToObstructionX(place.X), WQObstructionManager.IsoToObstructionZ(place.Z));

    private bool IsTaken(Vector3 place)
    {
        if (IsBare(place) || cleared.Contains(CellAt(place)))
            return true;
        foreach (var other in WQEntitiesManager.Instance!.Owner.Children)
            if (Vector3.Distance(other.Position, place) < LeastDistance)
                return true;
        return false;
    }

    private void ShowWhereThePlayerLooks(HashSet<string>? ids)
    {
        foreach (var gone in plots.Keys.Where(plot => ids?.Contains(plot) != true).ToList())
        {
            foreach (var piece in plots[gone])
                Destroy(piece);
            plots.Remove(gone);
        }
        foreach (var id in ids ?? [])
            if (LandExpansionManager.Instance?.GetLandExpansion(id) is { } plot)
                Scatter(plot);
    }
}
