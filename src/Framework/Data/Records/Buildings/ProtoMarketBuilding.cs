namespace Shopvane;

/// <summary>Something from the build store that has to be built first, with materials and then with time.</summary>
public abstract class ProtoMarketBuilding : ProtoMarketItem, IProtoMultiStageBuilding
{
    [ProtoValidateNonNegativeInt32] public int constructionTimeSeconds { get; set; }

    /// <summary>Gems to finish the timed stage at once.</summary>
    public int constructionAccelerationCashCost { get; set; }

    public int constructionSteps { get; set; }

    /// <summary>Loot table that is rolled when the building is finished.</summary>
    [RefersTo(typeof(ProtoLootTable))] public string? constructionLoot { get; set; }

    /// <summary>Materials of the first stage.</summary>
    [RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }
}
