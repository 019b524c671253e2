namespace Shopvane;

/// <summary>Whatever gives goods again and again.</summary>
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

    string? lootItem { get; set; }

    string? lootTableId { get; set; }
}
