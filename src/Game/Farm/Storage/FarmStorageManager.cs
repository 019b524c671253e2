namespace Shopvane;

/// <summary>
/// What the farm's storages hold and may hold, and the notices that tell of it. All goods lie in the player's purse; the barn and
/// the silo stand at their first level until they can be built.
/// </summary>
public class FarmStorageManager : Component
{
    public const string WATER_ID = "Water_01";

    private const int FirstLevel = 1;

    /// <summary>Below this part of the can the player hears also of water that was used.</summary>
    private const float LowWater = 0.25f;

    private WQToaster? notice;

    /// <summary>Changes show how full a storage is.</summary>
    [Runtime]
    public bool ToasterEnabled;

    public static FarmStorageManager? Instance { get; private set; }

    public override void Attached()
    {
        if (GetType() == typeof(FarmStorageManager))
            Instance = this;
    }

    public override void Awake() => WQEngineNotifications.GameDidLoad += OnGameLoaded;

    public override void OnDestroy()
    {
        WQEngineNotifications.GameDidLoad -= OnGameLoaded;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
    }

    public static int CurrentItemLimit(FarmStorageType type) =>
        WQProtoDatabase.All<ProtoStorageLevel>().FirstOrDefault(record => record.type == type && record.level == FirstLevel)?.totalItems ?? 0;

    public static int GetTotalItemsCount(FarmStorageType type) => GoodsOf(type).Sum(static item => InventoryHelper.CountOf(item.id));

    /// <summary>The goods that the player has of those in a storage.</summary>
    public static IEnumerable<ProtoInventoryItem> GetItems(FarmStorageType type) => GoodsOf(type).Where(static item => InventoryHelper.CountOf(item.id) > 0);

    /// <summary>Whether goods from a friend's farm fit in, with all that is still on its way.</summary>
    public static bool CheckForOverflowForSteel(string itemName, int amount)
    {
        if (ItemManager.Instance?.GetItem(itemName) is not { showInStorage: true } taken)
            return true;
        var type = StorageOf(taken);
        return GoodsOf(type).Sum(static item => GetItemCount(item.id)) + amount <= CurrentItemLimit(type);
    }

    /// <summary>With what is still on its way to the counters.</summary>
    public static int GetItemCount(string itemName) =>
        InventoryHelper.CountOf(itemName) + (InventoryHelper.Doobers?.GetCount(itemName) ?? 0);

    public static int GetWaterLimit() => ItemManager.Instance?.GetItem(WATER_ID)?.storageLimit ?? 0;

    private static IEnumerable<ProtoInventoryItem> GoodsOf(FarmStorageType type) =>
        WQProtoDatabase.All<ProtoInventoryItem>().Where(item => item.showInStorage && StorageOf(item) == type);

    private static FarmStorageType StorageOf(ProtoInventoryItem item) => item.showInSilo ? FarmStorageType.Silo : FarmStorageType.Barn;

    private void OnGameLoaded()
    {
        ToasterEnabled = true;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
    }

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName != "currency" || delta == 0)
            return;
        if (itemName == WATER_ID)
        {
            if (delta > 0 || amount <= (int)(GetWaterLimit() * LowWater))
                TellOfWater(amount - delta, amount);
        }
        else if (ItemManager.Instance?.GetItem(itemName) is { showInStorage: true } item)
        {
            WQGameNotifications.RaiseFarmStorageChanged(StorageOf(item), itemName, delta);
            if (delta > 0 && ToasterEnabled)
                TellOfGoods(StorageOf(item), delta);
        }
    }

    private void TellOfWater(int before, int now)
    {
        if (Shown<WaterToaster>() is { } water)
            water.UpdateTargetValue(now);
        else
            notice = ToasterHelper.ShowWaterToaster(before, now);
    }

    /// <summary>Goods often come one after another: they share a notice.</summary>
    private void TellOfGoods(FarmStorageType type, int delta)
    {
        var now = GetTotalItemsCount(type);
        if (Shown<CombinedStorageToaster>() is { } storage)
            storage.UpdateTweenValue(type, now - delta, now);
        else
            notice = ToasterHelper.ShowStorageToaster(type, now - delta, now);
    }

    /// <summary>The latest notice, if it is of this kind and has not left. It may still wait for its turn.</summary>
    private T? Shown<T>() where T : Component => notice.Alive() is { IsLeaving: false } last ? last.Get<T>() : null;
}
