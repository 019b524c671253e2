namespace Shopvane;

/// <summary>Rolls the loot of all features. The tables' positions and limits are saved with the player.</summary>
public partial class LootTableManager : Component, IUserBlobCallbacks2
{
    private readonly OrderedDictionary<string, LootTable> runtimeTables = [];

    /// <summary>Can change, add or replace what a roll or a preview gives.</summary>
    public delegate void ModifyResultsDelegate(ref Dictionary<string, int> results);

    public static event ModifyResultsDelegate? OnModifyResults;

    public static LootTableManager? Instance { get; private set; }

    public override void Attached()
    {
        if (GetType() == typeof(LootTableManager))
            Instance = this;
    }

    public override void Start()
    {
        foreach (var (id, record) in WQProtoDatabase.GetDataByType<ProtoLootTable>() ?? [])
            runtimeTables.Add(id, new LootTable(record));
        WQEngineNotifications.GameDidLoad += OnGameDidLoad;
    }

    public override void OnDestroy() => WQEngineNotifications.GameDidLoad -= OnGameDidLoad;

    /// <summary>Rolls a table once. Empty if there is no such table.</summary>
    public Dictionary<string, int> RollDoobers(string lootTableName, IEnumerable<string>? heroes, int multiple) =>
        CommonDooberFunc(lootTableName, multiple, table => table.DequeueRandomRoll(heroes));

    /// <summary>Tells what the next roll will give.</summary>
    public Dictionary<string, int> PeekDoobers(string lootTableName, IEnumerable<string>? heroes, int multiple) =>
        CommonDooberFunc(lootTableName, multiple, table => table.PeekRandomRoll(heroes));

    public BlobSaveDictionary GetBlobDataToSave()
    {
        var data = new BlobSaveDictionary();
        foreach (var (id, table) in runtimeTables)
        {
            var counts = new BlobSaveDictionary();
            foreach (var (item, count) in table.DooberCounts)
                counts.Add(item, count);
            var entry = new BlobSaveDictionary();
            entry.Add("rs", table.RandomSeed);
            entry.Add("uc", table.UseCount);
            entry.Add("dc", counts);
            data.Add(id, entry);
        }
        return data;
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        foreach (var (id, value) in membersAndValues)
        {
            if (value is not OrderedMap entry || !runtimeTables.TryGetValue(id, out var table))
                continue;
            table.RandomSeed = Math.Max(0, QXUtil.GetOrDefault(entry, "rs", 0));
            table.UseCount = Math.Clamp(QXUtil.GetOrDefault(entry, "uc", 0), 0, LootTable.SlotsPerQueue - 1);
            table.ClearDooberCounts();
            var counts = QXUtil.GetDictionary(entry, "dc") ?? [];
            foreach (var item in counts.Keys)
                table.SetDooberCount(table.FindDrop(item, filter: false), QXUtil.GetOrDefault(counts, item, 0));
        }
    }

    private void OnGameDidLoad()
    {
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
        foreach (var (id, table) in runtimeTables.ToArray())
            try
            {
                table.OnGameDidLoad();
            }
            catch (ArgumentException e)
            {
                // An item appears twice in the table. The other tables have to work all the same.
                Log.Exception(e, $"The loot table {id}");
                runtimeTables.Remove(id);
            }
    }

    private Dictionary<string, int> CommonDooberFunc(string lootTableName, int multiple, Func<LootTable, IEnumerable<KeyValuePair<string, int>>> sampler)
    {
        var results = new Dictionary<string, int>();
        if (!runtimeTables.TryGetValue(lootTableName, out var table))
            return results;
        foreach (var (item, amount) in sampler(table))
            if (amount > 0)
                results.AddWith(item, amount * multiple);
        OnModifyResults?.Invoke(ref results);
        return results;
    }
}
