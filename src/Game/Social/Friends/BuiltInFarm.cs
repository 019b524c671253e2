using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>Neighbours' farms that come with the game: the map zones "Farm_…", in the form of their owners' saved games.</summary>
public static class BuiltInFarm
{
    /// <summary>
    /// Lets a visitor pick once a day, even if a little earlier than the day before. Picking more often would pay more than the player's own farm
    /// and market.
    /// </summary>
    public const int SecondsToRipen = 18 * WQTime.HOUR;

    /// <summary>
    /// Crops up to this level are for every visitor. Later ones sell for so much that only players who can grow them may pick them: a few rich friends
    /// would bring more than all work at home.
    /// </summary>
    private const int EarlyCrops = 10;

    private const string Ripe = "0,1";
    private const int AnimalsEach = 6;

    public static bool Exists(string friendId) => Zone(friendId) is not null;

    /// <summary>The name of the <see cref="FarmPlan"/> by which the farm is laid out.</summary>
    public static string? Plan(string friendId) => Zone(friendId)?.sceneRootNode;

    /// <summary>The neighbour's saved game, compressed; null if there is none.</summary>
    public static byte[]? Pack(string friendId)
    {
        if (Read(friendId) is not { } farm)
            return null;
        var entities = new OrderedMap();
        // Land that isn't mentioned would be filled as on a new player's farm.
        foreach (var zone in WQProtoDatabase.All<ProtoMapZone>())
            foreach (var bin in zone.content?.Keys ?? Enumerable.Empty<string>())
                entities[bin] = new List<object?>();
        foreach (var (bin, things) in farm)
            entities[bin] = things;
        entities["static"] = new List<object?> { new OrderedMap { ["members"] = new OrderedMap { [nameof(ZaziZazuManager)] = SmallAnimals(friendId) } } };
        return Zip.Compress(Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { ["entities"] = entities })));
    }

    /// <summary>What a visitor may pick: seconds until it is ripe, and how much there is, by the field's key.</summary>
    public static OrderedMap Fields(string friendId)
    {
        var fields = new OrderedMap();
        var (picked, now) = (Picked(friendId), WQTime.CurrentUnix());
        foreach (var thing in Read(friendId)?.Values.SelectMany(static things => things).OfType<OrderedMap>() ?? [])
            if (CanPick($"{thing["pin"]}") && $"{thing["pin"]}|{thing["n"]}" is var key)
                fields[key] = now - picked.GetValueOrDefault(key) is >= 0 and < SecondsToRipen and var grown ? $"{SecondsToRipen - grown},0" : Ripe;
        return fields;
    }

    public static bool HasRipe(string friendId) => Fields(friendId).Values.Contains(Ripe);

    /// <summary>Picks a field. False if it isn't ripe.</summary>
    public static bool Pick(string friendId, string key)
    {
        if (Fields(friendId).GetValueOrDefault(key) is not Ripe)
            return false;
        var picked = Picked(friendId);
        picked[key] = WQTime.CurrentUnix();
        Remember(friendId, picked);
        return true;
    }

    /// <summary>Lets a field ripen at once, as a speed seed does.</summary>
    public static void Ripen(string friendId, string key)
    {
        var picked = Picked(friendId);
        if (picked.Remove(key))
            Remember(friendId, picked);
    }

    /// <summary>The kinds of small animals that live there.</summary>
    public static List<ZaziZazuAnimalsCategory> KindsOfSmallAnimals(string friendId)
    {
        var kinds = ZaziZazuManager.Instance?.zaziZazuAnimalsCategorys.FindAll(static kind => !kind.IsEgg) ?? [];
        var first = friendId.Sum(static digit => digit);
        return kinds.Count == 0 ? [] : [.. Enumerable.Range(0, AnimalsEach).Select(i => kinds[(first + i * 4) % kinds.Count])];
    }

    /// <summary>The owner's small animals, each one level higher than the last.</summary>
    private static OrderedMap SmallAnimals(string friendId)
    {
        var animals = new OrderedMap();
        foreach (var (i, kind) in KindsOfSmallAnimals(friendId).Index())
            animals[$"{i + 1}"] = new OrderedMap { ["id"] = i + 1, ["level"] = 3 + i, ["category"] = kind.id };
        return animals;
    }

    /// <summary>Whether the player may pick something there.</summary>
    private static bool CanPick(string record) =>
        WQProtoDatabase.GetDataByTypeAndId<ProtoMill>(record) is { prefab: { } look, lootItem: { } crop } && Assets.Load<MillStage>(look) != null
        && ItemManager.Instance?.GetItem(crop)?.levelUnlock <= Math.Max(EarlyCrops, WQLevelManager.CurLevel);

    private static ProtoMapZone? Zone(string friendId) => WQProtoDatabase.GetDataByTypeAndId<ProtoMapZone>("Farm_" + friendId);

    private static string PickedKey(string friendId) => "PickedAt_" + friendId;

    private static void Remember(string friendId, Dictionary<string, long> picked) =>
        Prefs.SetString(PickedKey(friendId), string.Join(';', picked.Select(static field => $"{field.Key}@{field.Value}")));

    /// <summary>When each field was picked last.</summary>
    private static Dictionary<string, long> Picked(string friendId) =>
        Prefs.GetString(PickedKey(friendId)).Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static field => field.Split('@'))
            .ToDictionary(static field => field[0], static field => long.Parse(field[1], CultureInfo.InvariantCulture));

    /// <summary>Reads the farm, part by part of its land. Each thing gets a name of its own, by which the server knows it.</summary>
    private static Dictionary<string, List<object?>>? Read(string friendId)
    {
        if (Zone(friendId)?.content is not { } content)
            return null;
        var count = 0;
        var farm = new Dictionary<string, List<object?>>();
        foreach (var (bin, packed) in content)
        {
            farm[bin] = Json.Read(Encoding.UTF8.GetString(Zip.Decompress(packed))) as List<object?> ?? [];
            foreach (var thing in farm[bin].OfType<OrderedMap>())
                thing["n"] = $"{thing["pin"]}-{++count}";
        }
        return farm;
    }
}
