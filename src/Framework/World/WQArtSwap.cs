namespace Shopvane;

/// <summary>Gives objects of the world another template once a condition in the design data holds, such as a level.</summary>
public class WQArtSwap : Component
{
    private const string TableId = "ArtSwapDataListInfo";

    /// <summary>Whether an object still has to change, because it couldn't yet.</summary>
    private bool isDue;

    /// <summary>The object that the player is moving. It only changes after it is put down.</summary>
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

    /// <summary>The template from which a record's objects are made now.</summary>
    /// <param name="protoId">The id of the record.</param>
    /// <param name="defaultPrefab">The record's own template.</param>
    public static string MapPrefab(string protoId, string defaultPrefab) =>
        Rules().LastOrDefault(rule => rule.id == protoId) is { disabled: false } rule && rule.condition.EvaluateOrDefault(true)
            ? rule.prefab ?? defaultPrefab
            : defaultPrefab;

    /// <summary>Replaces the objects that still have an old template.</summary>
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

    /// <summary>Replaces an object. The new one gets the saved data of the old one.</summary>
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
