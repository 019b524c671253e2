namespace Shopvane;

/// <summary>Something that yields goods again and again.</summary>
public interface IProtoHarvestable
{
    string? collectSound { get; set; }

    int fastFinishCost { get; set; }

    /// <summary>Seconds that one growth step takes.</summary>
    int growthTimeSeconds { get; set; }

    /// <summary>Items that one growth step yields.</summary>
    int harvestGrowthRate { get; set; }

    /// <summary>How many items can wait to be collected.</summary>
    int itemCap { get; set; }

    string? lootItem { get; set; }

    string? lootTableId { get; set; }
}
