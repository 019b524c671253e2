namespace Shopvane;

/// <summary>A building built in stages.</summary>
[ProtoDerivedFromData(218)]
public class ProtoBuilding : ProtoData, IProtoMultiStageBuilding, IProtoPrefab, IProtoOpenClosed
{
    [ProtoMember(2), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [ProtoMember(3), ProtoValidateNonNegativeInt32] public int constructionTimeSeconds { get; set; }

    /// <summary>Gems to finish the timed stage at once.</summary>
    [ProtoMember(4)] public int constructionAccelerationCashCost { get; set; }

    [ProtoMember(5)] public int constructionSteps { get; set; }

    /// <summary>Loot table that is rolled when the building is finished.</summary>
    [ProtoMember(6), RefersTo(typeof(ProtoLootTable))] public string? constructionLoot { get; set; }

    /// <summary>Materials of the first stage.</summary>
    [ProtoMember(7), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }

    /// <summary>The level from which the player can work on its stages.</summary>
    [ProtoMember(8), ProtoValidateNonNegativeInt32] public int levelUnlock { get; set; }

    /// <summary>The building looks open while this is true, and closed when there is none.</summary>
    [ProtoMember(9)] public ProtoExpression? openExpression { get; set; }
}
