namespace Shopvane;

/// <summary>The levels of barn and silo: their room, and what the next level costs.</summary>
public partial class FarmStorageManager
{
    /// <summary>The table of gems that replace missing coins, by level.</summary>
    public TextAsset? storagePrices;

    private List<(string Id, int Gems)>? coinPrices;

    /// <summary>The level of a storage; -1 for both together, and for a silo that doesn't stand yet.</summary>
    public static int CurrentLevel(FarmStorageType type) => type switch
    {
        FarmStorageType.Barn => VaultManager.Instance?.Level ?? 1,
        FarmStorageType.Silo => SiloManager.Instance?.Level ?? -1,
        _ => -1,
    };

    /// <summary>How many goods fit in. For both together the room of VIP players doesn't count, as merchants only go by the farm itself.</summary>
    public static int CurrentItemLimit(FarmStorageType type)
    {
        return type == FarmStorageType.All ? Room(FarmStorageType.Barn) + Room(FarmStorageType.Silo) : ItemLimitAt(type, CurrentLevel(type));

        static int Room(FarmStorageType storage) => LevelOf(storage, CurrentLevel(storage))?.totalItems ?? 0;
    }

    /// <summary>The room at a level, with what VIP players get on top.</summary>
    public static int ItemLimitAt(FarmStorageType type, int level) =>
        (LevelOf(type, level)?.totalItems ?? 0) + (type == FarmStorageType.Barn ? IAPManager_New.CurVip.barn : 0);

    /// <summary>How full a storage is. Above 1 when more lies in it than fits, and infinite for one that doesn't stand.</summary>
    public static float FillRatio(FarmStorageType type) => GetTotalItemsCount(type) / (float)CurrentItemLimit(type);

    /// <summary>Whether it is time to enlarge a storage, or to throw something away.</summary>
    public static bool IsNearlyFull(FarmStorageType type) => FillRatio(type) >= (float)WQProtoDatabase.GetSetting("VaultDeletionCapacityRatioThreshold");

    /// <summary>A level with today's price for the step to the next one.</summary>
    /// <param name="type">Barn or silo.</param>
    /// <param name="level">The level, from 1.</param>
    /// <param name="isPay">Leaves out coins that the player hasn't got, as gems pay for them.</param>
    public static ProtoStorageLevel? GetStorageUpgradeData(FarmStorageType type, int level, bool isPay)
    {
        if (LevelOf(type, level) is not { } record)
            return null;
        var factor = ExperimentManager.GetExperimentVariant("shopm_CropSilo_UpgradePricing") switch
        {
            2 => 0.75f,
            3 => 0.65f,
            _ => 1f,
        };
        return new ProtoStorageLevel
        {
            id = record.id, level = record.level, type = record.type, totalItems = record.totalItems,
            upgradeCosts = record.upgradeCosts?.Select(cost => KeyValuePair.Create(cost.Key, Price(cost.Key, cost.Value))).ToArray(),
        };

        int Price(string item, int count)
        {
            if (item != InventoryHelper.SoftCurrency)
                return Math.Max(1, (int)(count * factor));
            return isPay && InventoryHelper.CountOf(item) < count ? 0 : count;
        }
    }

    /// <summary>What the next level costs; null when there is no level yet or no other one.</summary>
    public static KeyValuePair<string, int>[]? LevelUpRequirements(FarmStorageType type) =>
        GetStorageUpgradeData(type, CurrentLevel(type), isPay: false)?.upgradeCosts;

    /// <summary>What the next level costs when gems pay for the coins that are missing.</summary>
    public static KeyValuePair<string, int>[]? LevelUpRequirements2(FarmStorageType type) =>
        GetStorageUpgradeData(type, CurrentLevel(type), isPay: true)?.upgradeCosts;

    /// <summary>The gems that replace coins for the step from this level to the next. The list has the highest price; the usual one may be lower.</summary>
    public static int GetCoinPrice(FarmStorageType type, int level, int coins)
    {
        var usual = ItemManager.Instance!.GetItemCost(InventoryHelper.SoftCurrency, coins);
        if (Instance is not { } manager || manager.storagePrices.Alive() is not { } table)
            return usual;
        manager.coinPrices ??= [.. new XmlTable(table).Select("ArrayOfProtoStorageLevelOverridekey>0>ProtoStorageLevelOverridekey")
            .Select(static row => (row.Required("id"), row.Int("key")))];
        var prefix = type == FarmStorageType.Silo ? "siloLevel" : "vaultLevel";
        var prices = manager.coinPrices.FindAll(row => row.Id.StartsWith(prefix, StringComparison.Ordinal));
        return level >= 1 && level <= prices.Count ? Math.Min(usual, prices[level - 1].Gems) : usual;
    }

    public static bool CanPurchaseUpgrade(FarmStorageType type) =>
        LevelUpRequirements(type) is { } costs && InventoryHelper.Currency is { } purse && InventoryHelper.CheckItems(costs, purse);

    public static bool MaxLevelReached(FarmStorageType type) =>
        WQProtoDatabase.All<ProtoStorageLevel>().Count(record => record.type == type) == CurrentLevel(type);

    /// <summary>Raises a storage by one level. The caller has taken the payment.</summary>
    public static void Upgrade(FarmStorageType type)
    {
        if (type == FarmStorageType.Silo && SiloManager.Instance is { } silo)
            silo.Level++;
        else if (type == FarmStorageType.Barn && VaultManager.Instance is { } barn)
            barn.Level++;
    }

    private static ProtoStorageLevel? LevelOf(FarmStorageType type, int level)
    {
        foreach (var record in WQProtoDatabase.All<ProtoStorageLevel>())
            if (record.type == type && record.level == level)
                return record;
        return null;
    }
}
