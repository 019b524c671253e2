namespace Shopvane;

/// <summary>
/// What stands on land still to be opened lies under the gloom: it is dark, does not move and can't be touched, until the player has
/// the land. Trees and stones are lost in the mist, until the player looks at their plot.
/// </summary>
public sealed class PollutableEntityManager : Component
{
    private static readonly Color PollutedTint = new(184f / 255f, 184f / 255f, 184f / 255f);

    /// <summary>How many cells wide a thing must be to stand out of the mist.</summary>
    private const int Wide = 3;

    private readonly Dictionary<string, List<SceneObject>> _entities = [];
    private readonly Dictionary<SceneObject, (Layer Layer, List<(Renderer Renderer, Material? Before)> Looks)> _polluted = [];
    private readonly Material gloomy = new(), lost = new();
    private string previousHighlight = "";

    public static PollutableEntityManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        gloomy.SetColor("_Tint", PollutedTint);
        lost.SetColor("_Tint", PollutedTint.WithAlpha(0f));
        WQGameNotifications.LandExpansion += LandExpansionCallback;
        WQGameNotifications.LandExpansionHighlight += LandExpansionHighlightCallback;
        WQEngineNotifications.EntityDidLoad += AddEntity;
        WQGameManager.VisitModeChanged += ForgetTheGone;
    }

    public override void OnDestroy()
    {
        WQGameNotifications.LandExpansion -= LandExpansionCallback;
        WQGameNotifications.LandExpansionHighlight -= LandExpansionHighlightCallback;
        WQEngineNotifications.EntityDidLoad -= AddEntity;
        WQGameManager.VisitModeChanged -= ForgetTheGone;
    }

    public bool IsPolluted(SceneObject? go) => go != null && _polluted.ContainsKey(go);

    /// <summary>Puts a thing under the gloom, if its land isn't the player's. Merchants and others who were always there stay free of it.</summary>
    public void AddEntity(SceneObject go)
    {
        if (LandExpansionManager.Instance is not { } land || go == null || _polluted.ContainsKey(go) || go.Parent != WQEntitiesManager.Instance?.Owner)
            return;
        var plot = LandExpansionManager.GetId(go.Position);
        if (land.GetLandExpansion(plot) is null || land.IsPurchased(plot))
            return;
        if (!_entities.TryGetValue(plot, out var there))
            _entities[plot] = there = [];
        there.Add(go);
        var looks = go.GetAllInChildren<Renderer>(includeInactive: true).ConvertAll(static renderer => (renderer, renderer.material));
        _polluted[go] = (go.Layer, looks);
        Show(go, plot == previousHighlight);
        Set(go, "Polluted", polluted: true);
    }

    /// <summary>Forgets what no longer exists, such as a friend's farm after the visit.</summary>
    private void ForgetTheGone(bool visitMode)
    {
        foreach (var there in _entities.Values)
            there.RemoveAll(static go => go == null);
        foreach (var gone in _polluted.Keys.Where(static go => go == null).ToList())
            _polluted.Remove(gone);
    }

    private void Show(SceneObject go, bool isLookedAt)
    {
        var look = isLookedAt || go.Get<WQObstruction>() is { sizeX: >= Wide } ? gloomy : lost;
        foreach (var (renderer, _) in _polluted[go].Looks)
            renderer.material = look;
    }

    private static void Set(SceneObject go, Layer layer, bool polluted)
    {
        go.Layer = layer;
        foreach (var box in go.GetAllInChildren<BoxCollider>(includeInactive: true))
            box.Owner.Layer = layer;
        foreach (var part in go.GetAllInChildren<IPollutableEntity>(includeInactive: true))
            part.SetPolluted(polluted);
    }

    private void LandExpansionCallback(string key, string eventId)
    {
        if (eventId == "loaded")
            WQEntitiesManager.Instance?.VisitEntities((_, all) =>
            {
                foreach (var go in all)
                    AddEntity(go);
            });
        if (eventId != "completed" || !_entities.Remove(key, out var there))
            return;
        foreach (var go in there)
        {
            if (!_polluted.Remove(go, out var before) || go == null)
                continue;
            foreach (var (renderer, material) in before.Looks)
                renderer.material = material;
            Set(go, before.Layer, polluted: false);
            foreach (var part in go.GetAll<IPollutableCallbacks>())
                part.OnPolluteChange(false);
        }
    }

    private void LandExpansionHighlightCallback(HashSet<string>? ids)
    {
        if (ids is { Count: > 1 })
            return;
        Tell(previousHighlight, TouchEvent.CreateEvent(TouchEvent.HIGHLIGHT_END_EVENT, 0), isLookedAt: false);
        previousHighlight = ids?.FirstOrDefault() ?? "";
        Tell(previousHighlight, TouchEvent.CreateEvent(TouchEvent.HIGHLIGHT_BEGIN_EVENT, 3), isLookedAt: true);
    }

    private void Tell(string plot, TouchEvent what, bool isLookedAt)
    {
        foreach (var go in _entities.GetValueOrDefault(plot) ?? [])
        {
            if (go == null)
                continue;
            go.Get<EventComponent>()?.FireEvent(what);
            Show(go, isLookedAt);
        }
    }
}
