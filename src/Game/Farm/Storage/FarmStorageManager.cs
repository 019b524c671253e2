namespace Shopvane;

/// <summary>
/// What the farm's storages hold and may hold. All goods lie in the player's purse; the barn and the silo stand at their first
/// level until they can be built.
/// </summary>
public static class FarmStorageManager
{
    public const string WATER_ID = "Water_01";

    private const int FirstLevel = 1;

    public static int CurrentItemLimit(FarmStorageType type) =>
        (WQProtoDatabase.GetDataByType<ProtoStorageLevel>()?.Values ?? Enumerable.Empty<ProtoStorageLevel>())
            .FirstOrDefault(record => record.type == type && record.level == FirstLevel)?.totalItems ?? 0;

    public static int GetTotalItemsCount(FarmStorageType type) =>
        (WQProtoDatabase.GetDataByType<ProtoInventoryItem>()?.Values ?? Enumerable.Empty<ProtoInventoryItem>())
            .Where(item => item.showInStorage && item.showInSilo == (type == FarmStorageType.Silo))
            .Sum(item => InventoryHelper.Currency?.GetCount(item.id) ?? 0);

    /// <summary>With what is still on its way to the counters.</summary>
    public static int GetItemCount(string itemName) =>
        (InventoryHelper.Currency?.GetCount(itemName) ?? 0) + (InventoryHelper.Doobers?.GetCount(itemName) ?? 0);

    public static int GetWaterLimit() => ItemManager.Instance?.GetItem(WATER_ID)?.storageLimit ?? 0;
}
