namespace Shopvane;

/// <summary>Puts a sign on every plot that can be had soon.</summary>
public partial class HighlightAvailableExpansions : Component
{
    /// <summary>Where signs stand on plots by the south-eastern sea, as a share of half a plot: on the beach.</summary>
    private const float Beach = 0.72f;

    /// <summary>How many levels ahead a plot gets its sign. One for a later level would be taken for that of the house beside it.</summary>
    private const int LevelsAhead = 2;

    /// <summary>How near something beside or in front of a sign must be to hide its words.</summary>
    private const float Beside = 45f, Before = 80f;

    /// <summary>How far signs move aside when they would be hidden. The first step that helps is taken.</summary>
    private static readonly float[] Steps = [0f, 50f, -50f, 100f, -100f];

    public SceneObject BuyableExpansionParticlePrefab;

    private readonly Dictionary<string, ForSaleSignPost> _availableExpansions = [];
    private bool updateHighlight;

    public override void Awake()
    {
        BlockVisits = 0;
        WQGameNotifications.LandExpansion += LandExpansionCallback;
        WQEngineNotifications.ResourceChanged += ResourceChangedCallback;
        WQGameManager.VisitModeChanged += OnVisitModeChanged;
    }

    public override void OnDestroy()
    {
        WQGameNotifications.LandExpansion -= LandExpansionCallback;
        WQEngineNotifications.ResourceChanged -= ResourceChangedCallback;
        WQGameManager.VisitModeChanged -= OnVisitModeChanged;
    }

    public override void Update()
    {
        if (!updateHighlight)
            return;
        updateHighlight = false;
        UpdateAvailableExpansionParticles();
    }

    private void LandExpansionCallback(string id, string eventId)
    {
        updateHighlight = true;
        if (eventId == "completed" && !WQGameManager.VisitMode && LandExpansionManager.Instance?.GetLandExpansion(id) is { } plot)
        {
            Routines.Run(Owner, Graze(plot));
            IAPManager_New.QueueOpenGiftDialog(GiftType.Chaozhi);
        }
    }

    private void ResourceChangedCallback(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow) =>
        updateHighlight |= itemName is "coin" or "level";

    private void OnVisitModeChanged(bool visitMode) => updateHighlight = true;

    private void UpdateAvailableExpansionParticles()
    {
        if (LandExpansionManager.Instance is not { } land)
            return;
        var possible = WQGameManager.VisitMode ? []
            : land.GetPossibleExpansions().FindAll(static plot => plot.unlockLevel <= WQLevelManager.CurLevel + LevelsAhead);
        foreach (var gone in _availableExpansions.Keys.Except(possible.Select(static plot => plot.id)).ToList())
        {
            Destroy(_availableExpansions[gone].Owner);
            _availableExpansions.Remove(gone);
        }
        var first = possible.Where(static plot => !LandExpansionManager.IsHardLocked(plot)).MinBy(static plot => (plot.unlockLevel, plot.unlockCoins));
        foreach (var plot in possible)
        {
            if (!_availableExpansions.TryGetValue(plot.id, out var sign))
                _availableExpansions[plot.id] = sign = PutUp(plot, land);
            sign.SetCoinEligibleStatus(plot, plot == first);
        }
    }

    /// <summary>Puts up a sign on the side of the plot that faces the farm, before the mist.</summary>
    private ForSaleSignPost PutUp(ProtoLandExpansion plot, LandExpansionManager land)
    {
        var half = LandExpansionManager._cellsPerTile * WQObstructionManager.tileSize / 2f;
        var way = land.IsPurchased(plot.x, plot.y - 1) ? new Vector3(-half / 2f, 0f, 80f - half)
            : land.IsPurchased(plot.x, plot.y + 1) ? new Vector3(-half / 2f, 0f, half - 60f)
            : land.IsPurchased(plot.x + 1, plot.y) ? new Vector3(half - 24f, 0f, 0f) : new Vector3(-20f - half, 0f, plot.y < 0 ? half * Beach : 0f);
        var sign = Instantiate(BuyableExpansionParticlePrefab, Owner);
        sign.Name = "LandSign " + plot.id;
        var place = plot.position + way;
        sign.Position = place + Vector3.UnitX * Steps.FirstOrDefault(step => !IsHidden(place + Vector3.UnitX * step));
        return sign.Get<ForSaleSignPost>()!;
    }

    private static bool IsHidden(Vector3 place)
    {
        foreach (var other in WQEntitiesManager.Instance!.Owner.Children)
            if (other.Position - place is var way && MathF.Abs(way.X) < Beside && way.Z is <= 0f and > -Before)
                return true;
        return false;
    }
}
