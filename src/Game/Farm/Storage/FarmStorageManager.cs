namespace Shopvane;

/// <summary>
/// What barn and silo hold, and what they may hold. The goods themselves are counted in the player's purse; the two tables follow
/// every change of it. Whoever gives goods asks <see cref="CheckForOverflow(IEnumerable{KeyValuePair{string, int}})"/> first.
/// </summary>
public partial class FarmStorageManager : SavedComponent
{
    public const string SILO_BLOB_KEY = "silo_inventory";
    public const string BARN_BLOB_KEY = "barn_inventory";
    public const string WATER_ID = "Water_01";

    private static readonly OrderedDictionary<string, int> Nothing = [];

    private OrderedDictionary<string, int>? _barnInventory, _siloInventory;

    /// <summary>Where goods are taken from first: usually the barn, as old goods of the silo may lie there.</summary>
    private FarmStorageType firstServed = FarmStorageType.Barn;

    public static FarmStorageManager? Instance { get; private set; }

    public static IReadOnlyDictionary<string, int> BarnItems => Barn;

    public static IReadOnlyDictionary<string, int> SiloItems => Silo;

    private static OrderedDictionary<string, int> Barn => Instance?._barnInventory ?? Nothing;

    private static OrderedDictionary<string, int> Silo => Instance?._siloInventory ?? Nothing;

    public override void Attached()
    {
        if (GetType() == typeof(FarmStorageManager))
            Instance = this;
    }

    public override void Awake()
    {
        WQEngineNotifications.GameDidLoad += OnGameLoaded;
        WQGameNotifications.FarmStorageChanged += OnStorageChange;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.GameDidLoad -= OnGameLoaded;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        WQGameNotifications.FarmStorageChanged -= OnStorageChange;
    }

    /// <summary>The goods of a storage; for all, everything in the player's purse.</summary>
    public static IEnumerable<KeyValuePair<string, int>> GetItems(FarmStorageType type) => type switch
    {
        FarmStorageType.Barn => Barn,
        FarmStorageType.Silo => Silo,
        _ => InventoryHelper.Currency?.Items ?? [],
    };

    public static int GetTotalItemsCount(FarmStorageType type) => GetTotalCount(GetItems(type));

    /// <summary>How many goods these are. A silo of a higher level takes wheat and apples without counting them.</summary>
    public static int GetTotalCount(IEnumerable<KeyValuePair<string, int>> items)
    {
        var total = 0;
        foreach (var (id, count) in items)
            if (!IsFreeOfRoom(id))
                total += count;
        return total;
    }

    /// <summary>How many the player has, with those that are still on their way to the counters.</summary>
    public static int GetItemCount(string itemName) =>
        InventoryHelper.CountOf(itemName) + (InventoryHelper.Doobers?.GetCount(itemName) ?? 0);

    public static int GetItemCount(FarmStorageType type, string itemName) => type switch
    {
        FarmStorageType.Barn => Barn.GetValueOrDefault(itemName),
        FarmStorageType.Silo => Silo.GetValueOrDefault(itemName),
        _ => InventoryHelper.CountOf(itemName),
    };

    public static int GetWaterCount() => GetItemCount(WATER_ID);

    public static int GetWaterLimit() => Record(WATER_ID)?.storageLimit ?? 0;

    public static bool IsFarmStorageItem(string itemName) => Record(itemName)?.showInStorage == true;

    public static bool IsBarnItem(string itemName) => Record(itemName)?.showInBarn == true;

    public static bool IsSiloItem(string itemName) => Record(itemName)?.showInSilo == true;

    /// <summary>Takes goods out of the storage where the player sees them. False when they are no longer there.</summary>
    public static bool TakeOut(FarmStorageType type, string itemName, int amount, string reason)
    {
        if (Instance is not { } manager || InventoryHelper.Currency is not { } purse)
            return false;
        if (amount < 1 || GetItemCount(type, itemName) < amount || purse.GetCount(itemName) < amount)
            return false;
        manager.firstServed = type;
        purse.Remove(itemName, amount, reason);
        manager.firstServed = FarmStorageType.Barn;
        return true;
    }

    protected override void Exchange(SavedFields fields)
    {
        _barnInventory = fields.Counts(BARN_BLOB_KEY, _barnInventory);
        _siloInventory = fields.Counts(SILO_BLOB_KEY, _siloInventory);
    }

    /// <summary>Sets up the tables. An old game has none, and all its goods lay in the barn.</summary>
    private void OnGameLoaded()
    {
        var isFirstTime = _barnInventory is null && _siloInventory is null;
        _barnInventory ??= [];
        _siloInventory ??= [];
        if (isFirstTime)
            foreach (var (item, count) in InventoryHelper.Currency?.Items ?? [])
                if (count > 0 && IsFarmStorageItem(item))
                    _barnInventory[item] = count;
        ToasterEnabled = true;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
    }

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName != "currency" || delta == 0)
            return;
        if (itemName == WATER_ID)
            TellOfWater(amount - delta, amount);
        else if (delta > 0)
            Store(itemName, delta, allowMaxOverflow);
        else
            Remove(itemName, -delta);
    }

    private static void Store(string itemName, int amount, bool allowMaxOverflow)
    {
        if (Record(itemName) is not { showInStorage: true } item)
            return;
        var before = Silo.GetValueOrDefault(itemName);
        Add(itemName, amount, Barn, Silo, allowMaxOverflow);
        WQGameManager.RequestSaveUserBlob();
        if (!item.showInSilo || Silo.GetValueOrDefault(itemName) > before)
            WQGameNotifications.RaiseFarmStorageChanged(item.showInSilo ? FarmStorageType.Silo : FarmStorageType.Barn, itemName, amount);
    }

    private void Remove(string itemName, int amount)
    {
        if (!IsFarmStorageItem(itemName))
            return;
        var isSiloFirst = firstServed == FarmStorageType.Silo;
        amount -= Take(isSiloFirst);
        Take(!isSiloFirst);
        WQGameManager.RequestSaveUserBlob();

        int Take(bool isSilo)
        {
            var table = isSilo ? Silo : Barn;
            var held = table.GetValueOrDefault(itemName);
            var taken = Math.Min(held, amount);
            if (taken == 0)
                return 0;
            if (taken == held)
                table.Remove(itemName);
            else
                table[itemName] = held - taken;
            WQGameNotifications.RaiseFarmStorageChanged(isSilo ? FarmStorageType.Silo : FarmStorageType.Barn, itemName, -taken);
            return taken;
        }
    }

    /// <summary>Puts goods into their table. The barn takes them even when it is full, the silo only when it may overflow.</summary>
    /// <returns>How many did not fit.</returns>
    private static int Add(string itemName, int amount, OrderedDictionary<string, int> barn, OrderedDictionary<string, int> silo, bool allowMaxOverflow)
    {
        if (amount < 1 || Record(itemName) is not { showInStorage: true } item)
            return 0;
        var (type, table) = item.showInSilo ? (FarmStorageType.Silo, silo) : (FarmStorageType.Barn, barn);
        var room = allowMaxOverflow && item.showInSilo || IsFreeOfRoom(itemName) ? int.MaxValue : Math.Max(0, CurrentItemLimit(type) - GetTotalCount(table));
        if (!item.showInSilo || amount <= room)
            table[itemName] = table.GetValueOrDefault(itemName) + amount;
        return Math.Max(0, amount - room);
    }

    private static bool IsFreeOfRoom(string itemName) => SiloManager.Instance is { Level: var level }
        && (level > 2 && itemName.Contains("Wheat_01", StringComparison.Ordinal) || level > 4 && itemName.Contains("Apple_01", StringComparison.Ordinal));

    private static ProtoInventoryItem? Record(string itemName) => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(itemName);
}
