namespace Shopvane;

/// <summary>What a larger barn or silo is built of: where each thing comes from, and its price in gems for players who can't wait.</summary>
public sealed class BarnUpgradeGuide : Component
{
    /// <summary>Its first child is the template of all cells.</summary>
    public Grid UpgradeRequirements;

    public static void Open(FarmStorageType type)
    {
        if (FarmStorageManager.LevelUpRequirements(type) is { } requirements)
            WQUIManager.Instance?.OpenCustomDialog<BarnUpgradeGuide>()?.Setup(requirements, type);
    }

    public void Setup(KeyValuePair<string, int>[] requirements, FarmStorageType type) =>
        UpgradeRequirements.Fill<StorageUpgradeRequirementCell, KeyValuePair<string, int>>(
            requirements.Where(static need => ItemManager.Instance?.GetItem(need.Key) is not null),
            (cell, need) => cell.Setup(ItemManager.Instance!.GetItem(need.Key)!, need.Value, type));
}
