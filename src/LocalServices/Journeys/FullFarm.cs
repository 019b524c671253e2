using System.Numerics;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Builds in a moment what takes a player months: nearly all land, with fields, workshops, animals and decorations side by side.</summary>
public static class FullFarm
{
    private const int Fields = 60, Workshops = 15, Others = 200;
    private const int LastPlotLevel = 28;

    /// <summary>In cells: the corner from which the farm fills up, and how far to look for room.</summary>
    private static readonly Vector3 Corner = new(-16f, 0f, -8f);

    private const int Room = 48;

    /// <param name="level">The player's level. Nothing is there that opens later.</param>
    public static void Build(int level = 40)
    {
        HUD.SetCurrency("level", level);
        WQLevelManager.Instance!.Normalize();
        var land = LandExpansionManager.Instance!;
        foreach (var plot in land.GetWildLand().Where(static plot => plot.unlockLevel is > 0 and <= LastPlotLevel).ToList())
            land.CompleteExpansionwithoutcheckCanExpand(plot.id);

        var mills = WQProtoDatabase.All<ProtoMill>().Where(static mill => mill.prefab is { Length: > 0 }).ToList();
        var crops = Open(mills.Where(static mill => mill.id.Contains("Crop")));
        var workshops = Open(WQProtoDatabase.All<ProtoWorkshop>().Where(static shop => shop.showInMarket));
        var others = Open([.. WQProtoDatabase.All<ProtoDecoration>(), .. mills.Where(static mill => !mill.id.Contains("Crop"))]);
        for (var i = 0; i < Others; i++)
        {
            Build(others[i % others.Count]);
            if (i * Fields / Others != (i + 1) * Fields / Others)
                Sow(Build(crops[i % crops.Count]), i);
            if (i * Workshops / Others != (i + 1) * Workshops / Others)
                Build(workshops[i % workshops.Count]);
        }

        List<string> Open(IEnumerable<ProtoData> records) =>
        [
            .. records.Where(record => record is IProtoPrefab { prefab.Length: > 0 } and IProtoMarketItem item && item.levelUnlock <= level)
                .Select(static record => record.id),
        ];
    }

    /// <summary>Puts something on the farm, by its record, as if it had been built there.</summary>
    public static SceneObject Place(string record, Vector3 place)
    {
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoData>(record) is not IProtoPrefab { prefab: { } look })
            throw new JourneyException($"{record} can't be placed");
        var thing = WQEntitiesManager.CreateEntity(Assets.Load<SceneObject>(look)!, place, 1f);
        thing.Name = look[(look.LastIndexOf('/') + 1)..];
        thing.Get<WQDataScript>()!.ProtoInstanceName = record;
        WQEntitiesManager.Instance!.MoveEntity(thing);
        return thing;
    }

    /// <summary>Puts something on the farm, by its record, at the first place with room for it.</summary>
    public static SceneObject Build(string record)
    {
        var thing = Place(record, Corner * WQObstructionManager.tileSize);
        var footprint = thing.Get<WQObstruction>()!;
        if (!WQObstructionManager.Instance!.FindOpenPlacementLocation(thing.Position, footprint, out var free, Room))
            throw new JourneyException($"There is no room for {record}");
        thing.Position = free;
        WQEntitiesManager.Instance!.MoveEntity(thing);
        footprint.Add();
        return thing;
    }

    /// <summary>Leaves every third field empty; of the others, half grow and half are ripe.</summary>
    private static void Sow(SceneObject field, int number)
    {
        if (number % 3 == 0 || field.Get<MillStage>() is not { } mill)
            return;
        mill.StartMill();
        if (number % 3 == 1)
            mill.OnPayToRush(0, 0, 1);
    }
}
