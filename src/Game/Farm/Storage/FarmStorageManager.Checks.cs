namespace Shopvane;

/// <summary>Checks for room, before anything is given or taken.</summary>
public partial class FarmStorageManager
{
    public static StorageCheckResult CheckForOverflow(string item, int amount) => CheckForOverflow([KeyValuePair.Create(item, amount)]);

    /// <summary>Whether all of it fits in, along with what is still on its way.</summary>
    public static StorageCheckResult CheckForOverflow(IEnumerable<KeyValuePair<string, int>> itemsToAdd)
    {
        var result = new StorageCheckResult();
        var (barn, silo) = CopiesWithAllOnItsWay();
        var isStorageFull = false;
        foreach (var (item, amount) in itemsToAdd)
        {
            var limit = Record(item) is { } record && (record.showInStorage || item == WATER_ID) ? record.storageLimit : 0;
            var fitting = amount;
            if (limit > 0 && GetItemCount(item) + amount > limit)
            {
                fitting = limit - GetItemCount(item);
                result.itemOverflow.AddWith(item, amount - fitting);
            }
            // Water is kept in its can, not in barn or silo.
            if (item == WATER_ID || Add(item, fitting, barn, silo, allowMaxOverflow: false) is not (> 0 and var outside))
                continue;
            result.itemOverflow.AddWith(item, outside);
            isStorageFull = true;
        }
        if (isStorageFull)
            result.totalOverflow = GetTotalCount(silo) + GetTotalCount(barn) - CurrentItemLimit(FarmStorageType.Silo) - CurrentItemLimit(FarmStorageType.Barn);
        result.success = result.itemOverflow.Count == 0;
        return result;
    }

    /// <summary>The same check for crops from a friend's farm, which no limit of a single item holds back.</summary>
    public static StorageCheckResult CheckForOverflowForSteel(IEnumerable<KeyValuePair<string, int>> crops)
    {
        var result = new StorageCheckResult();
        var (barn, silo) = CopiesWithAllOnItsWay();
        foreach (var (item, amount) in crops)
            if (Add(item, amount, barn, silo, allowMaxOverflow: false) is > 0 and var outside)
                result.itemOverflow.AddWith(item, outside);
        result.success = result.itemOverflow.Count == 0;
        if (!result.success)
            result.totalOverflow = GetTotalCount(silo) - CurrentItemLimit(FarmStorageType.Silo);
        return result;
    }

    private static (OrderedDictionary<string, int> Barn, OrderedDictionary<string, int> Silo) CopiesWithAllOnItsWay()
    {
        var (barn, silo) = (new OrderedDictionary<string, int>(Barn), new OrderedDictionary<string, int>(Silo));
        foreach (var (item, count) in InventoryHelper.Doobers?.Items ?? [])
            Add(item, count, barn, silo, allowMaxOverflow: false);
        return (barn, silo);
    }
}
