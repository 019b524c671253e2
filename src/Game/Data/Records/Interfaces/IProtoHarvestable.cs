namespace Shopvane;

/// <summary>Goods that grow by steps and wait to be collected.</summary>
public interface IProtoHarvestable
{
    string? collectSound { get; set; }

    int fastFinishCost { get; set; }

    /// <summary>Seconds of one step.</summary>
    int growthTimeSeconds { get; set; }

    /// <summary>Items of one step.</summary>
    int harvestGrowthRate { get; set; }

    /// <summary>Most items that wait.</summary>
    int itemCap { get; set; }

    /// <summary>Shown on the ready bubble; "TreasureChest_01" spawns a chest.</summary>
    string? lootItem { get; set; }

    string? lootTableId { get; set; }
}
