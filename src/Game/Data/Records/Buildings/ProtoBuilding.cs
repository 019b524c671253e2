/*
 * Holds the settings of one building with construction stages but, unlike ProtoWorkshop, without
 * price or market fields. It has no logic of its own: values are stored under their ProtoMember
 * numbers, so a property must keep its number for existing data to stay readable.
 */
namespace Shopvane;

/// <summary>A building built in stages.</summary>
[ProtoDerivedFromData(218)]
public class ProtoBuilding : ProtoData, IProtoMultiStageBuilding, IProtoPrefab, IProtoOpenClosed
{
    [ProtoMember(2), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [ProtoMember(3), ProtoValidateNonNegativeInt32] public int constructionTimeSeconds { get; set; }
    [ProtoMember(4)] public int constructionAccelerationCashCost { get; set; }
    [ProtoMember(5)] public int constructionSteps { get; set; }
    [ProtoMember(6), RefersTo(typeof(ProtoLootTable))] public string? constructionLoot { get; set; }
    /// <summary>
    /// Stays null when the data lists no materials, so check before looping.
    /// </summary>
    [ProtoMember(7), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }
    [ProtoMember(8), ProtoValidateNonNegativeInt32] public int levelUnlock { get; set; }
    [ProtoMember(9), ProtoSkipOverrideCodeGen] public ProtoExpression? openExpression { get; set; }
}
