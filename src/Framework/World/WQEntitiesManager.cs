namespace Shopvane;

/// <summary>
/// The root of the world, and the register of what is in it: by loading bin, by design record and by
/// market group. While the player visits a friend, a second one takes its place.
/// </summary>
[Order(-100)]
public sealed partial class WQEntitiesManager : Component
{
    private static readonly PerRun<List<WQEntityZone>> zones = new(() => []);

    private static WQEntitiesManager? mainInstance, visitInstance;

    private readonly Dictionary<string, HashSet<SceneObject>> chunks = [];
    private readonly Dictionary<SceneObject, string> revChunk = [];
    private readonly Dictionary<string, HashSet<SceneObject>> dataMap = [];
    private readonly Dictionary<string, GroupSet> groupSortedDataMap = [];
    private int entityCounter;

    public delegate void EntityVisitor(string id, IReadOnlyCollection<SceneObject> list);

    /// <summary>The manager whose world is shown.</summary>
    public static WQEntitiesManager? Instance { get; private set; }

    /// <summary>All objects of a market group, numbered in the order in which the groups came.</summary>
    private sealed class GroupSet
    {
        private static int _uniqueNumber;

        public readonly int groupNumber = ++_uniqueNumber;
        public HashSet<SceneObject> set = [];
    }

    public override void Awake()
    {
        if (mainInstance != null)
            return;
        mainInstance = Instance = this;
        WQEngineNotifications.EntityDidLoad += AddObstructionForEntity;
        WQEngineNotifications.GameDidLoad += AddObstructionForAllEntities;
        WQGameManager.VisitModeChanging += OnVisitModeChanging;
        visitInstance = Instantiate(this, null, PrepareForVisits);
    }

    public override void OnDestroy()
    {
        if (ReferenceEquals(this, mainInstance))
        {
            WQEngineNotifications.EntityDidLoad -= AddObstructionForEntity;
            WQEngineNotifications.GameDidLoad -= AddObstructionForAllEntities;
            WQGameManager.VisitModeChanging -= OnVisitModeChanging;
            Instance = mainInstance = null;
            zones.Value.Clear();
            if (visitInstance != null)
                DestroyNow(visitInstance.Owner);
        }
        else if (ReferenceEquals(this, visitInstance))
        {
            visitInstance = null;
            if (mainInstance != null)
                DestroyNow(mainInstance.Owner);
        }
    }

    /// <summary>Adds a copy of a template under the world's root. It can't be found, and isn't saved, until <see cref="MoveEntity"/> registers it.</summary>
    /// <param name="record">The id of the design record. The object's components already know it when they awake.</param>
    public static SceneObject CreateEntity(SceneObject template, Vector3 position, float scale, string? record = null) =>
        Place(Instantiate(template, Instance!.Owner, copy =>
        {
            if (record != null && copy.Get<WQDataScript>() is { } script)
                script.ProtoInstanceName = record;
        }), position, scale);

    public static SceneObject CreateEntityWithoutChangingParent(SceneObject template, Vector3 position, float scale) =>
        Place(Instantiate(template), position, scale);

    /// <summary>Makes an empty object for something that passes, such as a reward.</summary>
    public static SceneObject CreateGameObject(Vector3 gameCoord) => new("GameObject", Instance!.Owner) { LocalPosition = gameCoord };

    /// <summary>Registers an object in the bin of its position. Call it again after the object has moved.</summary>
    public void MoveEntity(SceneObject go)
    {
        if (revChunk.TryGetValue(go, out var old))
            chunks[old].Remove(go);
        else
            AddEntity(go);
        revChunk[go] = SiftEntity(go, chunks);
    }

    /// <summary>Takes an object out of the register, so that it is no longer saved. It may still be seen for a while.</summary>
    public void RemoveEntity(SceneObject go)
    {
        if (revChunk.Remove(go, out var bin))
            chunks[bin].Remove(go);
    }

    /// <summary>Adds an object to the set of its bin, and returns the bin.</summary>
    public static string SiftEntity(SceneObject go, Dictionary<string, HashSet<SceneObject>> dict)
    {
        var bin = WQLoadingCoords.GetLoadingBin(go);
        SetOf(dict, bin).Add(go);
        return bin;
    }

    /// <summary>Registers a bin, so that it is saved even if it is empty.</summary>
    public void Touch(string bin) => SetOf(chunks, bin);

    /// <summary>Visits every registered bin and its objects, including empty bins.</summary>
    public void VisitEntities(EntityVisitor visitor)
    {
        foreach (var (bin, set) in chunks.ToArray())
        {
            foreach (var gone in set.Where(static go => go == null).ToArray())
            {
                set.Remove(gone);
                revChunk.Remove(gone);
            }
            visitor(bin, set.ToArray());
        }
    }

    public static IReadOnlyCollection<SceneObject> GetWorldEntitiesByProtoId(string protoId) =>
        Instance == null || !Instance.dataMap.TryGetValue(protoId, out var set) ? [] : Living(set);

    public static IReadOnlyCollection<SceneObject> GetWorldEntitiesByGroupName(string groupName) =>
        Instance == null || !Instance.groupSortedDataMap.TryGetValue(groupName, out var group) ? [] : Living(group.set);

    /// <summary>All things of this kind in the world. If each one costs more than the last, they have different records, and only share a group.</summary>
    public static IReadOnlyCollection<SceneObject> GetWorldEntitiesOfKind(IProtoMarketItem item) =>
        item.groupName is { Length: > 0 } group ? GetWorldEntitiesByGroupName(group) : GetWorldEntitiesByProtoId(((ProtoData)item).id);

    /// <summary>All objects in the world that belong to one category of the build store.</summary>
    public List<SceneObject> getEntitiesForGuidWork(int catgory) =>
        [
            .. dataMap.Where(kind => WQProtoDatabase.GetDataByTypeAndId<ProtoData>(kind.Key) is IProtoMarketItem item && (int)item.marketCategory == catgory)
                .SelectMany(static kind => kind.Value)
                .Where(static go => go != null),
        ];

    public void AddObstructionForAllEntities()
    {
        foreach (var obstruction in Owner.GetAllInChildren<WQObstruction>())
            obstruction.Add();
    }

    public static void AddObstructionForEntity(SceneObject go) => go.Get<WQObstruction>()?.Add();

    public void RemoveObstructionForAllEntities()
    {
        foreach (var obstruction in Owner.GetAllInChildren<WQObstruction>())
            obstruction.Remove();
    }

    public void AddZone(WQEntityZone newZone)
    {
        zones.Value.Add(newZone);
        TakeZone(newZone);
    }

    private static SceneObject Place(SceneObject entity, Vector3 position, float scale)
    {
        entity.LocalScale *= scale;
        entity.Position = position;
        return entity;
    }

    private void AddEntity(SceneObject go)
    {
        var script = go.Get<WQDataScript>();
        if (script == null || script.Data is not { } data)
            return;
        SetOf(dataMap, script.ProtoInstanceName).Add(go);
        if (data is not IProtoMarketItem { groupName: { Length: > 0 } name })
            return;
        if (!groupSortedDataMap.TryGetValue(name, out var group))
            groupSortedDataMap[name] = group = new GroupSet();
        if (group.set.Add(go))
            TurnALittle(go, group);
    }

    /// <summary>Turns the objects of a group: neighbours are straight and across by turns, and each is a few degrees off.</summary>
    private void TurnALittle(SceneObject go, GroupSet group)
    {
        var rotators = go.GetAllInChildren<WQEntityRotate>(includeInactive: true);
        if (rotators.Count == 0)
            return;
        var offset = 17 * ++entityCounter % 30;
        var degrees = (group.set.Count + group.groupNumber) % 2 != 0 ? offset - 15 : -85 - offset;
        var turn = Maths.FromEuler(new Vector3(0f, degrees, 0f));
        foreach (var rotator in rotators)
            rotator.Owner.LocalRotation = turn * rotator.Owner.LocalRotation;
    }

    private void TakeZone(WQEntityZone zone)
    {
        zone.Owner.SetParent(Owner, keepWorldPose: false);
        zone.Owner.LocalScale = Vector3.One;
        zone.Owner.LocalPosition = Vector3.Zero;
    }

    private static HashSet<SceneObject> SetOf(Dictionary<string, HashSet<SceneObject>> dict, string key)
    {
        if (!dict.TryGetValue(key, out var set))
            dict[key] = set = [];
        return set;
    }

    private static HashSet<SceneObject> Living(HashSet<SceneObject> set)
    {
        set.RemoveWhere(static go => go == null);
        return set;
    }

    [ProtoExpressionMethodTableSetup]
    private static void ProtoExpressionInit()
    {
        Register("getNumEntitiesOnWorldById", "'item_id'", "protoId", GetWorldEntitiesByProtoId);
        Register("getNumEntitiesOnWorldByGroupName", "'groupName'", "groupName", GetWorldEntitiesByGroupName);

        static void Register(string name, string hint, string argument, Func<string, IReadOnlyCollection<SceneObject>> find) =>
            ProtoExpression.RegisterFunction(name, hint, args =>
            {
                ProtoExpression.CheckArgCount(name, args, argument);
                return find((string)args[0]!).Count;
            });
    }
}
