using System.Text;

namespace Shopvane;

/// <summary>
/// Brings older farms up to date. They get the places to explore, once: on wild land where they belong, else on the nearest free ground. And what stands where
/// the farm has got a building since, such as the castle, moves out from behind it.
/// </summary>
public class PlacesOfOldFarms : Component
{
    private const string Done = "hasPlacesToExplore";

    /// <summary>Raised whenever the map gets more of them, so that farms which have the earlier ones get those, too.</summary>
    private const int Newest = 2;

    public override void Awake() => WQEntityChunkManager.LoadAddedEntitiesComplete += BringUpToDate;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= BringUpToDate;

    private static void BringUpToDate()
    {
        if (WQGameManager.VisitMode)
            return;
        MoveOutOfHiding();
        PutMissing();
    }

    /// <summary>Moves what could be neither seen nor tapped. It finds nothing on newer farms, as the player can't build there.</summary>
    private static void MoveOutOfHiding()
    {
        var all = WQEntitiesManager.Instance!.Owner.GetAllInChildren<WQObstruction>();
        // Signs take a single cell, and hide nothing.
        var hidden = all.Where(static one => one.sizeX > 1 && one.Get<WQDataScript>()?.Data == null).SelectMany(Ground).ToHashSet();
        foreach (var thing in all.Where(one => one.Get<WQDataScript>() is { Data: not null, ForceLeaveOnMap: false } && hidden.IsSupersetOf(Ground(one))))
        {
            var place = thing.Owner.Position;
            // Further back it might be hidden again.
            if (!WQObstructionManager.Instance!.FindNearestOpenLocation(place, thing, 0, free => free.Z <= place.Z, out var open))
                continue;
            thing.Remove();
            thing.Owner.Position = open;
            thing.Add();
            WQEntitiesManager.Instance.MoveEntity(thing.Owner);
        }

        static IEnumerable<int> Ground(WQObstruction one) => WQObstructionManager.CoveredObstructionCells(one.Owner.Position, one.sizeX, one.sizeZ);
    }

    private static void PutMissing()
    {
        if (InventoryHelper.GetFlag(Done) >= Newest)
            return;
        InventoryHelper.SetFlag(Done, Newest);
        foreach (var packed in WQProtoDatabase.All<ProtoMapZone>().First(static zone => zone.isEverything).content!.Values)
            foreach (var place in (Json.Read(Encoding.UTF8.GetString(Zip.Decompress(packed))) as List<object?> ?? []).OfType<OrderedMap>())
                Put(SavedValue.Read(place, "pin", ""), new Vector3(SavedValue.Read(place, "x", 0f), 0f, SavedValue.Read(place, "z", 0f)));
    }

    private static void Put(string id, Vector3 position)
    {
        var record = WQProtoDatabase.GetDataByTypeAndId<ProtoData>(id);
        var isWild = LandExpansionManager.IsWild(position);
        if (record is not (ProtoRuin or ProtoTreasureChest) || record is ProtoTreasureChest && !isWild
            || WQEntitiesManager.GetWorldEntitiesByProtoId(id).Any(one => Vector3.Distance(one.Position, position) < 1f || record is ProtoRuin)
            || WQAssetManager.Load<SceneObject>(((IProtoPrefab)record).prefab!) is not { } template)
            return;
        var room = template.Get<WQObstruction>()!;
        if (isWild)
            RemoveDebris(position, room);
        else if (WQObstructionManager.Instance!.FindNearestOpenLocation(position, room, 0, static _ => true, out var free))
            position = free;
        var entity = WQEntitiesManager.CreateEntity(template, position, 1f, id);
        entity.Name = template.Name;
        WQEntitiesManager.Instance!.MoveEntity(entity);
        WQEntitiesManager.AddObstructionForEntity(entity);
    }

    private static void RemoveDebris(Vector3 position, WQObstruction room)
    {
        var debris = WQProtoDatabase.All<ProtoObstacles>()
            .SelectMany(static kind => WQEntitiesManager.GetWorldEntitiesByProtoId(kind.id))
            .Where(one => IsWithin(one.Position - position, room));
        foreach (var one in debris.ToList())
            Destroy(one);
    }

    private static bool IsWithin(Vector3 way, WQObstruction room) =>
        MathF.Abs(way.X) < (room.sizeX + 1) * WQObstructionManager.tileSize / 2f && MathF.Abs(way.Z) < (room.sizeZ + 1) * WQObstructionManager.tileSize / 2f;
}
