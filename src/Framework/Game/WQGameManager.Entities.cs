namespace Shopvane;

public partial class WQGameManager
{
    // The squared length below which a rotation counts as none.
    private const float LeastRotation = 0.001f;

    private readonly Dictionary<string, int> limitedEntities = [];
    private bool didHitBlobLoadLimit, missingEntities, entitiesLoaded;

    /// <summary>Returns the template of an object, and the name under which the object is saved.</summary>
    public delegate string GetPrefabDelegate(WQDataScript script, out string protoInstanceName);

    /// <summary>Raised when more objects of some kind were saved than may be loaded.</summary>
    public static event Action? DidHitBlobLoadLimit;

    /// <summary>Templates that are left out when the game is loaded.</summary>
    public List<string> ignorePrefabs = [];

    /// <summary>Raised on a visit, with the land that the friend has opened.</summary>
    public static event Action<OrderedMap>? LandExpansionVisitBlobRestore;

    public static void RaiseDidHitBlobLoadLimit() => DidHitBlobLoadLimit?.Invoke();

    public static string GetPrefabNameRuntime(WQDataScript script, out string protoInstanceName)
    {
        if (script.Data is IProtoPrefab { prefab: { Length: > 0 } prefab })
        {
            protoInstanceName = script.ProtoInstanceName;
            return prefab;
        }
        return protoInstanceName = script.PrefabName;
    }

    public static string GetGameObjectName(SceneObject go) => go.Path;

    /// <summary>Finds an object by its path from a root, even if it is inactive.</summary>
    public static SceneObject? FindEx(string path)
    {
        var parts = path.Split('/', 2, StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0)
            return null;
        var root = SceneObject.Roots.FirstOrDefault(r => r.Name == parts[0]);
        return root == null || parts.Length == 1 ? root : root.Find(parts[1].Trim('/'));
    }

    public static void WillSaveEntities(IEnumerable<SceneObject> set)
    {
        foreach (var entity in set)
            if (entity != null)
                WQEngineNotifications.RaiseEntityWillSave(entity);
    }

    /// <summary>The saved records of some objects by bin, without the data of their components.</summary>
    public static OrderedMap SaveEntities(IEnumerable<SceneObject> set, GetPrefabDelegate getPrefab)
    {
        var bins = new Dictionary<string, HashSet<SceneObject>>();
        foreach (var entity in set)
            WQEntitiesManager.SiftEntity(entity, bins);
        var groups = new OrderedMap();
        foreach (var (bin, entities) in bins)
            groups[bin] = RecordsOf(entities, getPrefab, null);
        return groups;
    }

    /// <summary>The data that an object's components save; null if it has no such components.</summary>
    public OrderedMap? SaveEntityMembers(SceneObject entity)
    {
        if (!registeredForUserBlob.TryGetValue(entity, out var participants))
            return null;
        var members = new OrderedMap();
        foreach (var participant in participants)
            if (participant.Save() is { } section)
                members[participant.Key] = section;
        return members;
    }

    public void RestoreEntityMembers(SceneObject entity, IDictionary members)
    {
        if (!registeredForUserBlob.TryGetValue(entity, out var participants))
            return;
        foreach (var participant in participants.ToArray())
            if (members.Contains(participant.Key))
                participant.Restore(members[participant.Key]);
    }

    /// <summary>Turns saved records into objects of the world, one in each step.</summary>
    public IEnumerable<string> AddEntities(string bin, List<object?> records)
    {
        if (VisitMode && bin == "static")
        {
            AddStaticEntitiesForVisit(records);
            yield break;
        }
        foreach (var value in records)
            if (value is OrderedMap record && AddEntity(bin, record))
                yield return "loading";
    }

    /// <summary>Only the land is taken from a friend's managers.</summary>
    private static void AddStaticEntitiesForVisit(List<object?> records)
    {
        foreach (var value in records)
            if ((value as OrderedMap)?.GetValueOrDefault("members") is OrderedMap members
                && members.GetValueOrDefault("LandExpansionManager") is OrderedMap land)
            {
                LandExpansionVisitBlobRestore?.Invoke(land);
                return;
            }
    }

    /// <summary>False for a record that was left out.</summary>
    private bool AddEntity(string bin, OrderedMap record)
    {
        WQEngineNotifications.RaiseEntityBeforeLoad(record);
        var entity = record.GetValueOrDefault("pin") is string id ? LoadEntity(bin, record, id)
            : record.GetValueOrDefault("gon") is string path && !VisitMode ? FindEx(path)
            : null;
        if (entity == null)
            return false;
        WQEngineNotifications.RaiseEntityWillLoad(entity);
        if (record.GetValueOrDefault("members") is OrderedMap members)
            RestoreEntityMembers(entity, members);
        if (gameDidLoad && record.ContainsKey("pin"))
            WQEngineNotifications.RaiseEntityDidLoad(entity);
        return true;
    }

    private SceneObject? LoadEntity(string bin, OrderedMap record, string id)
    {
        var data = WQProtoDatabase.GetDataByTypeAndId<ProtoData>(id);
        var prefab = data is null ? id : WQArtSwap.MapPrefab(id, (data as IProtoPrefab)?.prefab ?? "");
        if (prefab.Length == 0 || ignorePrefabs.Contains(prefab.ToLowerInvariant()) || IsOneTooMany(id, data as IProtoMarketItem))
            return null;
        var entity = CreateEntity(record, prefab, data is null ? null : id);
        if (entity == null)
            KeepForLater(bin, record);
        else if (data is IProtoMarketItem)
            limitedEntities[id] = limitedEntities.GetValueOrDefault(id) + 1;
        return entity;
    }

    private bool IsOneTooMany(string id, IProtoMarketItem? item)
    {
        if (VisitMode || item is not { blobLoadLimit: > 0 } || limitedEntities.GetValueOrDefault(id) < item.blobLoadLimit
            || !SavedValue.Read(WQVRuntime.Current, "CheckBlobLoadLimits", false))
            return false;
        didHitBlobLoadLimit = true;
        return true;
    }

    /// <summary>Creates the object of a record; null when its template is missing or fails.</summary>
    private static SceneObject? CreateEntity(OrderedMap record, string prefab, string? protoInstanceName)
    {
        SceneObject? entity = null;
        try
        {
            var template = WQAssetManager.Load<SceneObject>(prefab);
            // A friend's save names the templates, and must not open windows or whole screens here.
            if (template == null || VisitMode && template.Get<WQDataScript>() == null)
                return null;
            entity = WQEntitiesManager.CreateEntity(template, Vector(record, "x", "y", "z"), 1f, protoInstanceName);
            if (entity.Get<WQDataScript>() is { } script)
                script.PrefabName = prefab;
            if (record.ContainsKey("rx"))
                entity.LocalEuler = Vector(record, "rx", "ry", "rz");
            entity.Name = record.GetValueOrDefault("n") as string ?? LastPart(prefab);
            WQEntitiesManager.Instance!.MoveEntity(entity);
            if (entity.Get<WQDataScript>() is { ForceLeaveOnMap: true })
                Destroy(entity);
            return entity;
        }
        catch (Exception e)
        {
            Log.Exception(e, $"The saved object {prefab}");
            Destroy(entity);
            return null;
        }
    }

    private void KeepForLater(string bin, OrderedMap record)
    {
        if (VisitMode)
            return;
        UnloadedEntities ??= [];
        if (!UnloadedEntities.TryGetValue(bin, out var lost))
            UnloadedEntities[bin] = lost = new List<object?>();
        (lost as List<object?>)?.Add(record);
        if (missingEntities)
            return;
        missingEntities = true;
        WQEngineNotifications.RaiseMissingEntityDuringLoad();
    }

    private void SaveGroup(string name, IEnumerable<SceneObject> entities, OrderedMap groups) =>
        groups[name] = RecordsOf(entities, GetPrefabNameRuntime, SaveEntityMembers);

    private static List<object?> RecordsOf(IEnumerable<SceneObject> entities, GetPrefabDelegate getPrefab, Func<SceneObject, OrderedMap?>? getMembers)
    {
        var records = new List<object?>();
        foreach (var entity in entities)
        {
            if (entity == null)
                continue;
            var record = Identify(entity, getPrefab);
            if (getMembers?.Invoke(entity) is { Count: > 0 } members)
                record["members"] = members;
            records.Add(record);
        }
        return records;
    }

    private static OrderedMap Identify(SceneObject entity, GetPrefabDelegate getPrefab)
    {
        var script = entity.Get<WQDataScript>();
        var (prefab, instanceName) = ("", "");
        if (script != null && !script.ForceLeaveOnMap)
            prefab = getPrefab(script, out instanceName);
        if (string.IsNullOrEmpty(instanceName))
            return new OrderedMap { ["gon"] = GetGameObjectName(entity) };
        var record = new OrderedMap { ["pin"] = instanceName };
        if (LastPart(prefab) != entity.Name)
            record["n"] = entity.Name;
        var position = entity.Position;
        (record["x"], record["y"], record["z"]) = (position.X, position.Y, position.Z);
        var rotation = entity.LocalEuler;
        if (rotation.LengthSquared() > LeastRotation)
            (record["rx"], record["ry"], record["rz"]) = (rotation.X, rotation.Y, rotation.Z);
        return record;
    }

    private void HandleLoadEntityComplete()
    {
        entitiesLoaded = true;
        periodicSave ??= StartRoutine(PeriodicallySaveUserBlob());
        if (!VisitMode && didHitBlobLoadLimit)
            RaiseDidHitBlobLoadLimit();
    }

    private static Vector3 Vector(OrderedMap record, string x, string y, string z) =>
        new(QXUtil.GetOrDefault(record, x, 0f), QXUtil.GetOrDefault(record, y, 0f), QXUtil.GetOrDefault(record, z, 0f));

    private static string LastPart(string path) => path[(path.LastIndexOf('/') + 1)..];
}
