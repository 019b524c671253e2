/*
 * Holds the settings of one workshop: its store entry, its construction, its looks and the visual
 * at its spawn point. Recipes are not listed here, so the record alone does not tell what the
 * building crafts. It shares the construction interface with ProtoBuilding and adds the market
 * side, so code written for IProtoMultiStageBuilding handles both without knowing which it has.
 */
namespace Shopvane;

/// <summary>A building that crafts goods, or opens a feature at its level.</summary>
[ProtoDerivedFromData(210)]
public class ProtoWorkshop : ProtoData, IProtoSpawner, IProtoMultiStageBuilding, IProtoMarketItem, IProtoPrefab, IProtoOpenClosed, IProtoItem
{
    [ProtoMember(5), RefersTo(typeof(AtlasSprite))] public string? marketIcon { get; set; }
    [ProtoMember(6), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? purchaseCosts { get; set; }
    /// <summary>
    /// Used by the construction stages through IProtoMultiStageBuilding, so raising it also delays
    /// work on the site. Marked as non-negative; 0 is allowed and is the default.
    /// </summary>
    [ProtoMember(12), ProtoValidateNonNegativeInt32] public int levelUnlock { get; set; }
    [ProtoMember(14)] public bool showInMarket { get; set; }
    [ProtoMember(15)] public int marketPriority { get; set; }
    [ProtoMember(16)] public int maxInstances { get; set; }
    [ProtoMember(17), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [ProtoMember(18)] public string? name { get; set; }
    [ProtoMember(19), RefersTo(typeof(AtlasSprite))] public string? icon { get; set; }
    [ProtoMember(20)] public string? description { get; set; }
    [ProtoMember(21), ProtoValidateNonNegativeInt32] public int constructionTimeSeconds { get; set; }
    [ProtoMember(22)] public int constructionAccelerationCashCost { get; set; }
    [ProtoMember(23)] public int constructionSteps { get; set; }
    [ProtoMember(24), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }
    [ProtoMember(30), RefersTo(typeof(ProtoLootTable))] public string? constructionLoot { get; set; }
    /// <summary>
    /// Has no RefersTo, unlike prefab, so the attribute does not tell where the name has to exist.
    /// </summary>
    [ProtoMember(31)] public string? spawnName { get; set; }
    [ProtoMember(32), ProtoSkipOverrideCodeGen] public ProtoExpression? visibleExpression { get; set; }
    [ProtoMember(33), ProtoSkipOverrideCodeGen] public ProtoExpression? buyableExpression { get; set; }
    [ProtoMember(34)] public string? groupName { get; set; }
    [ProtoMember(35)] public int groupLimit { get; set; }
    [ProtoMember(36), RefersTo(typeof(ProtoInventoryItem))] public string? buildItem { get; set; }
    [ProtoMember(37)] public int buildAmount { get; set; }
    [ProtoMember(38)] public int sellPrice { get; set; }
    [ProtoMember(39)] public bool suppressAvailabilityAlert { get; set; }
    [ProtoMember(40)] public int marketCategory { get; set; }
    /// <summary>
    /// Null when the data has no expression, which counts as closed. It affects only the look,
    /// while visibleExpression and buyableExpression are separate conditions.
    /// </summary>
    [ProtoMember(41), ProtoSkipOverrideCodeGen] public ProtoExpression? openExpression { get; set; }
    [ProtoMember(42)] public int blobLoadLimit { get; set; }
    [ProtoMember(43), ProtoSkipOverrideCodeGen] public ProtoExpression? limitedTimeExpression { get; set; }

    /// <summary>
    /// Without a number it is left out of the stored data, and the attribute keeps it out of the
    /// generated overrides.
    /// </summary>
    [ProtoSkipOverrideCodeGen] public bool isGranted { get; set; }
}
