namespace Shopvane;

/// <summary>What is built on a construction site once it is bought: materials first, then time.</summary>
public abstract class ProtoMarketBuilding : ProtoMarketItem, IProtoMultiStageBuilding
{
    [ProtoValidateNonNegativeInt32] public int constructionTimeSeconds { get; set; }

    /// <summary>Gems to finish the timed stage at once.</summary>
    public int constructionAccelerationCashCost { get; set; }

    public int constructionSteps { get; set; }

    /// <summary>Loot table rolled when the building stands.</summary>
    [RefersTo(typeof(ProtoLootTable))] public string? constructionLoot { get; set; }

    /// <summary>Materials of the first stage.</summary>
    [RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }
}
