using System.Globalization;

namespace Shopvane;

/// <summary>
/// The plots around the farm: which are bought, which can be, and what buying one does. Nothing can be built on the others. On a
/// visit it answers for the friend's farm.
/// </summary>
public partial class LandExpansionManager : SavedComponent, IGestureListener
{
    private const string OutOfBounds = "outOfBounds";

    private readonly HashSet<string> visit_purchased = [], visit_levelUnlocked = [];
    private HashSet<string> main_purchased = [], main_levelUnlocked = [];
    private IReadOnlyDictionary<string, ProtoLandExpansion> plots = new Dictionary<string, ProtoLandExpansion>();

    /// <summary>The edges of the land that can be had, in cells.</summary>
    public static int WORLD_MIN_EDGE_X, WORLD_MIN_EDGE_Y, WORLD_MAX_EDGE_X, WORLD_MAX_EDGE_Y;

    public static LandExpansionManager? Instance { get; private set; }

    public static int _cellsPerTile => WQProtoDatabase.GetSetting("tilesPerExpansion");

    private HashSet<string> Purchased => WQGameManager.VisitMode ? visit_purchased : main_purchased;

    public HashSet<string> LevelUnlocked => WQGameManager.VisitMode ? visit_levelUnlocked : main_levelUnlocked;

    /// <summary>The plot next to the farm that needs the lowest level.</summary>
    public ProtoLandExpansion? NextPlot => GetPossibleExpansions().MinBy(static plot => plot.unlockLevel);

    public override void Attached()
    {
        if (GetType() == typeof(LandExpansionManager))
            Instance = this;
    }

    public override void Awake()
    {
        WQGameManager.LandExpansionVisitBlobRestore += OnLandExpansionVisitBlobRestore;
        WQEngineNotifications.GameDidLoad += OnGameDidLoad;
        WQGameNotifications.BuildingConstructionComplete += OnBuildingComplete;
    }

    public override void OnDestroy()
    {
        WQGameManager.LandExpansionVisitBlobRestore -= OnLandExpansionVisitBlobRestore;
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
        WQGameNotifications.BuildingConstructionComplete -= OnBuildingComplete;
    }

    public static string BuildKey(int x, int y) => $"{x},{y}";

    /// <summary>Reads where a plot lies from its id. A part that is no number counts as 0.</summary>
    public static (int X, int Y) DecodeKey(string key)
    {
        var parts = key.Split(',');
        return (Read(0), Read(1));

        int Read(int part) => part < parts.Length && int.TryParse(parts[part], CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    public static int ObstructionToExpansionX(int x) => (int)MathF.Floor((float)x / _cellsPerTile);

    public static int ObstructionToExpansionZ(int z) => (int)MathF.Floor((float)z / _cellsPerTile);

    /// <summary>The plot under a point of the world.</summary>
    public static string GetId(Vector3 place) => BuildKey(
        ObstructionToExpansionX(WQObstructionManager.IsoToObstructionX(place.X)), ObstructionToExpansionZ(WQObstructionManager.IsoToObstructionZ(place.Z)));

    /// <summary>The plots under a footprint. Its size is in cells.</summary>
    public static IEnumerable<string> CoveredLandExpansions(Vector3 center, int w, int h)
    {
        WQObstructionManager.GetStartObstruction(center, w, h, out var left, out var low);
        for (var x = ObstructionToExpansionX(left); x <= ObstructionToExpansionX(left + w - 1); x++)
            for (var z = ObstructionToExpansionZ(low); z <= ObstructionToExpansionZ(low + h - 1); z++)
                yield return BuildKey(x, z);
    }

    public static IEnumerable<string> CoveredLandExpansions(SceneObject thing)
    {
        var foot = thing.Get<WQObstruction>();
        return CoveredLandExpansions(thing.Position, Math.Max(1, foot?.sizeX ?? 1), Math.Max(1, foot?.sizeZ ?? 1));
    }

    /// <summary>Whether a place to explore stands on the player's land, if only with a corner.</summary>
    public bool IsExpandedOnGameBoard(string id) =>
        WQEntitiesManager.GetWorldEntitiesByProtoId(id).FirstOrDefault() is { } place && place.Get<RuinBehavior>() != null
        && CoveredLandExpansions(place).Any(IsPurchased);

    /// <summary>Whether a place is under the mist, as the player has yet to buy its land.</summary>
    public static bool IsWild(Vector3 place) => Instance is { } land && !land.IsPurchased(GetId(place));

    public ProtoLandExpansion? GetLandExpansion(string key) => plots.GetValueOrDefault(key);

    public bool IsPurchased(string id) => Purchased.Contains(id) || GetLandExpansion(id)?.hero == "purchased";

    public bool IsPurchased(int x, int y) => IsPurchased(BuildKey(x, y));

    public bool HasPurchasedAny() => Purchased.Count > 0;

    public int PurchasedExpansionCount() => Purchased.Count;

    public static bool IsHardLocked(ProtoLandExpansion plot) => plot.unlockLevel < 0;

    public static bool IsCoinUnlocked(ProtoLandExpansion plot) => InventoryHelper.CountOf(InventoryHelper.SoftCurrency) >= plot.unlockCoins;

    public bool IsLevelUnlocked(ProtoLandExpansion plot) => LevelUnlocked.Contains(plot.id) || WQLevelManager.CurLevel >= plot.unlockLevel;

    /// <summary>Whether the plot can be added to the player's land. It must share an edge with it: a corner doesn't count.</summary>
    public bool IsExpansionPossible(ProtoLandExpansion? plot) =>
        plot is { hero: not OutOfBounds } && !IsPurchased(plot.id)
        && (IsPurchased(plot.x - 1, plot.y) || IsPurchased(plot.x + 1, plot.y) || IsPurchased(plot.x, plot.y - 1) || IsPurchased(plot.x, plot.y + 1));

    public bool CanExpand(ProtoLandExpansion? plot) =>
        plot != null && IsExpansionPossible(plot) && !IsHardLocked(plot) && IsLevelUnlocked(plot) && IsCoinUnlocked(plot);

    /// <summary>The plots next to the farm, even if the player can't pay for them yet.</summary>
    public List<ProtoLandExpansion> GetPossibleExpansions() => [.. plots.Values.Where(IsExpansionPossible)];

    /// <summary>All plots that belong to the world but not to the player.</summary>
    public IEnumerable<ProtoLandExpansion> GetWildLand() => plots.Values.Where(plot => plot.hero != OutOfBounds && !IsPurchased(plot.id));

    public IEnumerable<ProtoLandExpansion> GetOwnLand() => plots.Values.Where(plot => plot.hero != OutOfBounds && IsPurchased(plot.id));

    /// <summary>The id of a plot, which can also be named by what stands on it.</summary>
    public static string getProtoLandId(string expansion) =>
        WQProtoDatabase.All<ProtoLandExpansion>().FirstOrDefault(plot => plot.dc_plotContains == expansion)?.id ?? expansion;

    protected override void Exchange(SavedFields fields)
    {
        main_purchased = [.. fields.Texts("purchased", [.. main_purchased])];
        main_levelUnlocked = [.. fields.Texts("levelUnlocked", [.. main_levelUnlocked])];
    }

    private void OnLandExpansionVisitBlobRestore(OrderedMap section)
    {
        Fill(visit_purchased, "purchased");
        Fill(visit_levelUnlocked, "levelUnlocked");

        // A friend's save may hold anything: only plots that exist are taken.
        void Fill(HashSet<string> set, string key)
        {
            set.Clear();
            set.UnionWith((QXUtil.GetList<string>(section, key) ?? []).Where(static id => WQProtoDatabase.GetDataByTypeAndId<ProtoLandExpansion>(id) != null));
        }
    }

    private void OnGameDidLoad()
    {
        var (size, cell) = (_cellsPerTile, WQObstructionManager.tileSize);
        plots = WQProtoDatabase.All<ProtoLandExpansion>().ToDictionary(static plot => plot.id);
        foreach (var plot in plots.Values)
        {
            (plot.x, plot.y) = DecodeKey(plot.id);
            plot.position = new Vector3(plot.x + 0.5f, 0f, plot.y + 0.5f) * cell * size;
            // Plots out of bounds are blocked as well, so that nobody builds there.
            if (!IsPurchased(plot.id))
                WQObstructionManager.Instance?.AddObstructedArea(plot.position, size, size);
        }
        var inside = plots.Values.Where(static plot => plot.hero != OutOfBounds).ToList();
        if (inside.Count > 0)
        {
            (WORLD_MIN_EDGE_X, WORLD_MIN_EDGE_Y) = (size * inside.Min(static p => p.x), size * inside.Min(static p => p.y));
            (WORLD_MAX_EDGE_X, WORLD_MAX_EDGE_Y) = (size * (inside.Max(static p => p.x) + 1), size * (inside.Max(static p => p.y) + 1));
        }
        WQGameNotifications.RaiseLandExpansion("", "loaded");
    }
}
