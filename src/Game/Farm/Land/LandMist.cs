namespace Shopvane;

/// <summary>
/// The mist over all land that is not the player's, as far as the eye reaches. It thins over the plot that is looked at, and goes up
/// in a swirl from the one that is bought.
/// </summary>
public class LandMist : Component
{
    private const float Gap = 3.5f, RowGap = 2f, RimGap = 1.9f, RimDepth = 0.8f, SwirlSeconds = 0.6f, Thin = 0.1f;

    /// <summary>In cells: how far from the farm's edge the first puffs stand, so that they cover no house.</summary>
    private const float RoomAbove = 2.3f, RoomBelow = 3.9f, RoomBeside = 3f;

    /// <summary>In cells: how far behind the first puffs the shade on the ground begins. Any nearer, its straight edge would show between two puffs.</summary>
    private const float RoomForShade = 2f;

    /// <summary>How much larger the shade's picture is than what it darkens, as it fades towards its rim.</summary>
    private const float SoftRim = 64f / 48f;

    /// <summary>How many plots around the farm can be seen, and how many in front of it.</summary>
    private const int Sight = 2, Ahead = 3;

    private readonly Dictionary<string, SceneObject> plots = [];

    public override void Awake()
    {
        WQGameNotifications.LandExpansion += OnLandExpansion;
        WQGameNotifications.LandExpansionHighlight += Highlight;
        WQGameManager.VisitModeChanged += OnVisitModeChanged;
    }

    public override void Start() => Rebuild();

    public override void OnDestroy()
    {
        WQGameNotifications.LandExpansion -= OnLandExpansion;
        WQGameNotifications.LandExpansionHighlight -= Highlight;
        WQGameManager.VisitModeChanged -= OnVisitModeChanged;
    }

    private void OnVisitModeChanged(bool visitMode) => Rebuild();

    private void OnLandExpansion(string id, string eventId)
    {
        if (eventId == "completed" && plots.Remove(id, out var mist))
            SwirlAway(mist);
        if (eventId is "completed" or "loaded")
            Rebuild();
    }

    private void Highlight(HashSet<string>? ids)
    {
        foreach (var (id, mist) in plots)
            foreach (var part in mist.GetAllInChildren<Renderer>())
                part.color = Color.White with { A = ids?.Contains(id) == true ? Thin : 1f };
    }

    private void Rebuild()
    {
        if (LandExpansionManager.Instance is not { } land)
            return;
        var own = land.GetOwnLand().Select(static plot => (plot.x, plot.y)).ToHashSet();
        if (own.Count == 0)
            return;
        var (left, right, low, high) = (own.Min(static p => p.x), own.Max(static p => p.x), own.Min(static p => p.y), own.Max(static p => p.y));
        foreach (var old in plots.Values)
            Destroy(old);
        plots.Clear();
        foreach (var plot in land.GetWildLand())
            if (plot.x >= left - Sight && plot.x <= right + Sight && plot.y >= low - Sight && plot.y <= high + Ahead)
                plots[plot.id] = Cover(plot, own);
        // These offsets fit the first farm, which is four plots wide and two deep.
        var size = LandExpansionManager._cellsPerTile * WQObstructionManager.tileSize;
        WQRtsCameraController.Instance?.GrowBounds(new CameraBounds((right - 1) * size, (left + 2) * size, high * size, (low + 1) * size));
    }

    private SceneObject Cover(ProtoLandExpansion plot, HashSet<(int X, int Y)> own)
    {
        var mist = new SceneObject("Mist " + plot.id, Owner) { Layer = Owner.Layer };
        var (size, cell) = (LandExpansionManager._cellsPerTile, WQObstructionManager.tileSize);
        var (x0, x1, z0, z1) = ((float)plot.x * size, (plot.x + 1f) * size, (float)plot.y * size, (plot.y + 1f) * size);
        var (west, east, north, south) = (IsOwn(-1, 0), IsOwn(1, 0), IsOwn(0, -1), IsOwn(0, 1));
        x0 += west * RoomBeside;
        x1 -= east * RoomBeside;
        z0 += north * RoomAbove;
        z1 -= south * RoomBelow;
        var northWest = new Vector2(x0 + west * RoomForShade, z0 + north * RoomForShade);
        var southEast = new Vector2(x1 - east * RoomForShade, z1 - south * RoomForShade);
        Shade(mist, northWest * cell, southEast * cell);
        var number = plot.x * 7 + plot.y * 3;
        var row = 0;
        for (var z = z0 + 0.3f; z < z1; z += RowGap, row++)
        {
            // At the rim the puffs are dense, and every other one stands a little further back.
            var isRim = row == 0 && own.Contains((plot.x, plot.y - 1));
            for (var x = x0 + Gap * (row % 2 == 0 ? 0.25f : 0.75f); x < x1; x += isRim ? RimGap : Gap)
                Puff(mist, new Vector2(x, isRim ? z + ++number % 2 * RimDepth : z) * cell, isRim ? number : ++number, isRim);
        }
        return mist;

        int IsOwn(int x, int y) => own.Contains((plot.x + x, plot.y + y)) ? 1 : 0;
    }

    private static void Shade(SceneObject mist, Vector2 low, Vector2 high)
    {
        var shade = new SceneObject("Shade", mist)
        {
            Layer = mist.Layer,
            LocalPosition = new Vector3((low.X + high.X) / 2f, 0f, (low.Y + high.Y) / 2f),
            LocalEuler = new Vector3(90f, 0f, 0f),
            LocalScale = new Vector3(high.X - low.X + 30f, high.Y - low.Y + 30f, 1f / SoftRim) * SoftRim,
        };
        var ground = shade.Add<Sprite>();
        (ground.AtlasName, ground.SpriteName, ground.depth) = ("farm", "mist-ground", -60);
    }

    private static void Puff(SceneObject mist, Vector2 place, int number, bool isRim)
    {
        var puff = new SceneObject("Puff", mist) { Layer = mist.Layer, LocalPosition = new Vector3(place.X, 0f, place.Y) };
        // Puffs at the rim are low and light. Behind them stand the large ones, with no two alike beside each other.
        puff.LocalScale = new Vector3(isRim ? 0.75f + number * 2 % 3 * 0.22f : 1.3f + number * 3 % 5 * 0.13f) with { Z = 1f };
        puff.Add<Stands>();
        var picture = puff.Add<Prop>();
        picture.kit = "farm";
        picture.Sprite = $"mist-{(isRim ? 3 : (number & 1) + 1)}";
        picture.foot = 20f;
        picture.mirrored = number % 3 == 0;
    }

    private static void SwirlAway(SceneObject mist)
    {
        var puffs = mist.GetAllInChildren<Prop>();
        var middle = Vector3.Zero;
        foreach (var puff in puffs)
            middle += puff.Owner.LocalPosition / puffs.Count;
        foreach (var puff in puffs)
        {
            Tween.Position(puff.Owner, middle, SwirlSeconds);
            Tween.Scale(puff.Owner, Vector3.Zero, SwirlSeconds);
        }
        Destroy(mist, SwirlSeconds);
    }
}
