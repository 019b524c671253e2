namespace Shopvane;

/// <summary>Lets records decide that things of the world look different once a condition holds, such as a level.</summary>
public class WQArtSwap : Component
{
    private const string TableId = "ArtSwapDataListInfo";

    /// <summary>Something that could not change yet has to.</summary>
    private bool isDue;

    /// <summary>What the player has in his hand. It changes once it stands again.</summary>
    public static SceneObject? Held { get; set; }

    public override void Awake()
    {
        WQEngineNotifications.ArtSwap += PerformArtSwap;
        WQLevelManager.LevelUp += OnLevelUp;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.ArtSwap -= PerformArtSwap;
        WQLevelManager.LevelUp -= OnLevelUp;
    }

    public override void Update()
    {
        if (isDue && Held == null)
            PerformArtSwap();
    }

    /// <summary>The template that a record's things are made from at present.</summary>
    /// <param name="protoId">The record.</param>
    /// <param name="defaultPrefab">Its own template.</param>
    public static string MapPrefab(string protoId, string defaultPrefab) =>
        Rules().LastOrDefault(rule => rule.id == protoId) is { disabled: false } rule && rule.condition.EvaluateOrDefault(true)
            ? rule.prefab ?? defaultPrefab
            : defaultPrefab;

    /// <summary>Rebuilds what stands there in an old look.</summary>
    public void PerformArtSwap()
    {
        if (WQGameManager.VisitMode)
            return;
        isDue = false;
        foreach (var id in Rules().Select(static rule => rule.id).OfType<string>().Distinct())
            foreach (var entity in WQEntitiesManager.GetWorldEntitiesByProtoId(id).ToArray())
                if (entity.Get<WQDataScript>() is { } script && MapPrefab(id, script.PrefabName) is var prefab && prefab != script.PrefabName)
                {
                    if (entity == Held)
                        isDue = true;
                    else
                        Swap(entity, id, prefab);
                }
    }

    private void OnLevelUp(WQLevelManager levelManager, ProtoLevel protoLevel) => PerformArtSwap();

    private static IEnumerable<ProtoArtSwapRule> Rules() =>
        WQProtoDatabase.GetTopLevelMultiscopeEntries<ProtoArtSwap>(TableId).SelectMany(static table => table.rules ?? []);

    /// <summary>What the old one has to remember goes over to the new one.</summary>
    private static void Swap(SceneObject old, string id, string prefab)
    {
        if (WQAssetManager.Load<SceneObject>(prefab) is not { } template || WQGameManager.Instance is not { } game)
            return;
        var members = game.SaveEntityMembers(old);
        var changed = WQEntitiesManager.CreateEntity(template, old.Position, 1f, id);
        (changed.Name, changed.Get<WQDataScript>()!.PrefabName) = (old.Name, prefab);
        if (members is not null)
            game.RestoreEntityMembers(changed, members);
        WQEntitiesManager.Instance!.RemoveEntity(old);
        WQEntitiesManager.Instance.MoveEntity(changed);
        old.Get<WQObstruction>()?.Remove();
        changed.Get<WQObstruction>()?.Add();
        WQEngineNotifications.RaiseEntityArtSwapped(old, changed);
        Destroy(old);
        HarvestDooberHelper.React(changed);
    }
}
