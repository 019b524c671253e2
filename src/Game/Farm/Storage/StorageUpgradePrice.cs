namespace Shopvane;

/// <summary>What a storage's next level takes from the player as things stand: goods, and gems for all that is missing.</summary>
/// <param name="Type">Barn or silo.</param>
/// <param name="Needs">The goods and coins that the level takes.</param>
/// <param name="NextLimit">How many goods fit in afterwards.</param>
/// <param name="Gems">The gems for all that is missing.</param>
/// <param name="GemsForCoins">The part of <paramref name="Gems"/> that pays for missing coins.</param>
public sealed record StorageUpgradePrice(FarmStorageType Type, IReadOnlyList<KeyValuePair<string, int>> Needs, int NextLimit, int Gems, int GemsForCoins)
{
    /// <summary>The price of the next level, or null if there is none.</summary>
    public static StorageUpgradePrice? Of(FarmStorageType type) => Of(type, FarmStorageManager.CurrentLevel(type));

    /// <summary>The price of the step from another level, or null if there is no next one.</summary>
    public static StorageUpgradePrice? Of(FarmStorageType type, int level)
    {
        if (level < 1
            || FarmStorageManager.GetStorageUpgradeData(type, level, isPay: false)?.upgradeCosts is not { } needs
            || FarmStorageManager.GetStorageUpgradeData(type, level + 1, isPay: false) is not { } next)
            return null;
        var (gems, forCoins) = (0, 0);
        foreach (var (item, need) in needs)
        {
            var missing = need - InventoryHelper.CountOf(item);
            if (missing <= 0)
                continue;
            if (item == InventoryHelper.SoftCurrency)
                forCoins = FarmStorageManager.GetCoinPrice(type, level, need);
            else
                gems += item == InventoryHelper.HardCurrency ? need : ItemManager.Instance!.GetItemCost(item, missing);
        }
        return new StorageUpgradePrice(type, needs, FarmStorageManager.ItemLimitAt(type, next.level), gems + forCoins, forCoins);
    }

    /// <summary>Takes the whole price, or nothing.</summary>
    public bool Pay(WQInventory purse)
    {
        if (purse.GetCount(InventoryHelper.HardCurrency) < Gems
            || !InventoryHelper.DeductRequirements(FarmStorageManager.LevelUpRequirements2(Type), purse, Type + "UpgradeDialog"))
            return false;
        if (GemsForCoins > 0)
            purse.Remove(InventoryHelper.HardCurrency, GemsForCoins, "BarnUpgradeBuyThroughCoins");
        return true;
    }
}
